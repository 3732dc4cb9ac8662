/*
 * Moves the player between the village and the board. Each way hides one screen and shows the
 * other from the callback, and marks the change as in progress before it starts. Play and GoHome
 * check the current screen first, so a second click during a change does nothing.
 */
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>How the player gets from one place to another.</summary>
public sealed partial class MainScene
{
    /// <summary>Goes to the board of the season that the player is in.</summary>
    /// <param name="onShown">Called when the board is there.</param>
    void Play(Action? onShown)
    {
        if (GameScreensTranslator.CurrentGameScreen is not GameScreen.mainMenu) return;
        GoToSeason(GameState.currentSeason, onShown);
    }

    void ChooseSeason(Season season, bool fromGamefield)
    {
        // From the village the menu has to be hidden, from the board the old field; in both cases
        // ShowSeason runs only when that is done.
        if (!fromGamefield)
        {
            GoToSeason(season, null);
            return;
        }

        GameScreensTranslator.SetCurrentGameScreen(GameScreen.openingGameplayInProgress);
        screens.HideGameplay(() => ShowSeason(season, null));
    }

    void GoToSeason(Season season, Action? onShown)
    {
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.openingGameplayInProgress);
        screens.HideMainMenu(() => ShowSeason(season, onShown));
    }

    void ShowSeason(Season season, Action? onShown)
    {
        gameplay.ShowSeason(season);
        screens.ShowGameplay(onShown);
    }

    void GoHome()
    {
        if (GameScreensTranslator.CurrentGameScreen is not GameScreen.gameplay) return;
        // The way home uses the same marker, because it is neither mainMenu nor gameplay and so
        // blocks both Play and GoHome.
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.openingGameplayInProgress);
        screens.HideGameplay(screens.ShowMainMenu);
    }

    void ShowSettings()
    {
        EventUiFirstUsedOutsideFtue.Send(EventUiFirstUsedOutsideFtue.UiId.settings_button);
        settings.Show();
    }

    /// <summary>A newcomer begins at the board.</summary>
    void OpenFirstField()
    {
        if (!FTUEFirstController.CanOpenGamefield()) return;
        Play(static () =>
        {
            // Checked when the board is shown, not when the way there begins, so the trigger goes
            // by the state at that moment.
            if (!FTUEFirstController.FTUEIsCompleted) ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.ReadyForFirstFtue);
        });
    }
}
