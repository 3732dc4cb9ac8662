using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Takes the player between the village, its tabs and the boards, and tells features about it.</summary>
public sealed class Navigation : Feature
{
    /// <summary>Raised with the number of a tab as soon as the player is on the way to it.</summary>
    public event Action<int>? TabShown;

    /// <summary>Raised when the player has arrived at a tab, before the windows that wait there.</summary>
    public event Action<int>? TabSelected;

    /// <summary>Raised when the player sets out from the village for the current season's board.</summary>
    public event Action? PlayPressed;

    public void Init()
    {
        Scene.Locks.Add(Scene.Tabs.SetInteractable);
        Scene.Locks.Add(Scene.Menu.Home.SetLockedState);
        Scene.Tabs.Init(SelectTab, tab => TabShown.Raise(tab));
        Scene.Gameplay.backButton.Init(GoHome);
    }

    /// <summary>Goes from the village to the board of the current season.</summary>
    /// <param name="onShown">Called when the board has arrived.</param>
    public void Play(Action? onShown = null)
    {
        if (!GameScreensTranslator.IsInVillage) return;
        OpenSeason(GameState.currentSeason, onShown);
        PlayPressed.Raise();
    }

    public void OpenSeason(Season season, Action? onShown = null) => OpenField(() => Scene.Gameplay.ShowSeason(season), onShown);

    /// <summary>Hides the village or the open board, lets <paramref name="load"/> put a field on the board, and shows it.</summary>
    public void OpenField(Action load, Action? onShown = null)
    {
        var from = GameScreensTranslator.CurrentGameScreen;
        if (from is GameScreen.openingGameplayInProgress) return;
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.openingGameplayInProgress);
        if (from is GameScreen.gameplay) Scene.Screens.HideGameplay(Show);
        else Scene.Screens.HideMainMenu(Show);

        void Show()
        {
            load();
            Scene.Screens.ShowGameplay(onShown);
        }
    }

    /// <summary>Leaves the open board for the village.</summary>
    public void GoHome()
    {
        if (GameScreensTranslator.CurrentGameScreen is not GameScreen.gameplay) return;
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.openingGameplayInProgress);
        Scene.Screens.HideGameplay(Scene.Screens.ShowMainMenu);
    }

    /// <summary>Closes all popups, for a way that leads from one of them to another screen. A board's popup can't be reached there.</summary>
    public void HidePopups() => FramedPopup.CloseAll(Scene.Popups.Parent!);

    /// <summary>Goes to a tab of the village, also from a board. That tab is in its place before the village can be seen.</summary>
    public void OpenTab(int tab)
    {
        GoHome();
        Scene.Tabs.SetTab(tab);
    }

    void SelectTab(int tab)
    {
        TabSelected.Raise(tab);
        Scene.Screens.CallTabWindows();
    }
}
