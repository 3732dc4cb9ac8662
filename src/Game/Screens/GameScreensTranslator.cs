using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Social;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Switches between the main menu and the board, and tracks which one is shown.</summary>
public sealed class GameScreensTranslator : Component
{
    static Func<bool>? checkOnMainTab;

    readonly FieldStopwatch fieldStopwatch = new(static () => GameState.CurrentLevel);

    /// <summary>Raised when a board has been shown.</summary>
    public static event Action? onFieldShow;

    /// <summary>Raised each time that the village is shown, including at start-up.</summary>
    public event Action? onShowMainMenu;

    /// <summary>Raised with true when the board starts to appear, and false when it starts to hide.</summary>
    public event Action<bool>? onGameplayScreenStateChanged;

    public static GameScreen CurrentGameScreen { get; private set; }

    /// <summary>Whether the village is shown, on any of its tabs and perhaps behind a popup.</summary>
    public static bool IsInVillage => CurrentGameScreen is GameScreen.mainMenu;

    public static bool IsMainTab => checkOnMainTab?.Invoke() ?? true;

    /// <summary>Whether the village is shown on its home tab, perhaps behind a popup.</summary>
    public static bool IsAtHome => IsInVillage && IsMainTab;

    public required TabsSelector tabsSelector { get; init; }

    /// <summary>Moves the village out of the way and back.</summary>
    public required PresenterBehaviour screensPresenter { get; init; }

    public required BackgroundController backgroundController { get; init; }

    public required GameplayScene gameplay { get; init; }

    public static void SetCurrentGameScreen(GameScreen screen) => CurrentGameScreen = screen;

    public static void ResetAll()
    {
        CurrentGameScreen = GameScreen.mainMenu;
        onFieldShow = null;
        checkOnMainTab = null;
    }

    public void Init()
    {
        checkOnMainTab = () => tabsSelector.CheckCurrentTabID(TabIds.Home);
        onShowMainMenu.Raise();
    }

    public void ShowMainMenu()
    {
        backgroundController.Hide();
        screensPresenter.Show(OnMainMenuShown);
    }

    public void HideMainMenu(Action? onHidden)
    {
        backgroundController.Show();
        screensPresenter.Hide(onHidden);
    }

    /// <summary>Shows the board with the field that it has loaded.</summary>
    public void ShowGameplay(Action? onShown)
    {
        gameplay.goalsController.UpdateGoals(false);
        tabsSelector.HideCurrentTab();
        fieldStopwatch.Start();
        backgroundController.PaintGray();
        EventLevelStart.Send(GameplayInterfaceManager.currentFieldGroup.Type == FieldGroup.FIELD_TYPE_SEASONS);
        gameplay.Open(() =>
        {
            gameplay.gameState.CheckForFtue();
            gameplay.goalsController.UpdateGoals(true);
            gameplay.board.UnselectCurrentItem();
            onShown?.Invoke();
            ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.EnterOnGameField);
            onFieldShow.Raise();
        });
        onGameplayScreenStateChanged.Raise(true);
    }

    public void HideGameplay(Action? onHidden)
    {
        RemoteSavesManager.Save();
        fieldStopwatch.Stop();
        tabsSelector.ShowCurrentTab();
        onGameplayScreenStateChanged.Raise(false);
        backgroundController.PaintWhite();
        gameplay.Close(onHidden);
    }

    /// <summary>Triggers the windows that wait for a page of the main menu.</summary>
    public void CallTabWindows()
    {
        if (tabsSelector.CheckCurrentTabID(TabIds.Home) && IsInVillage && !OpenedPopupTracker.anyPopupsOpened)
        {
            ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.EnteredHomeTab);
        }

        if (tabsSelector.CheckCurrentTabID(TabIds.Activities)) ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.ActivitiesDistributed);
    }

    void OnMainMenuShown()
    {
        GameplayInterfaceManager.SwitchToMain();
        SetCurrentGameScreen(GameScreen.mainMenu);
        onShowMainMenu.Raise();
        CallTabWindows();
    }
}

public enum GameScreen
{
    mainMenu,
    openingGameplayInProgress,
    gameplay,
}
