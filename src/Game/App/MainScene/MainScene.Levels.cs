/*
 * Shows the completed level over the board, moves the progress on and sends the player home.
 * CompleteLevel prepares the popup, and GoOn, its callback, removes the canvas, brings the music
 * back and triggers the windows for LevelComplete.
 */
using Kestova.Game.Audio;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>The end of a level, and the way to the next one.</summary>
public sealed partial class MainScene
{
    const float QuietMusic = 0.3f;

    void CompleteLevel(bool doubleReward)
    {
        // Read before the orders complete the level, since the current episode can be another one
        // afterwards. The popup needs the old one, the background below the new one.
        if (GameState.CurrentEpisode is not { } episode) return;
        if (doubleReward) SoundController.PlaySound(Tracks.ID15);
        SoundController.FadeOutMusic(QuietMusic);
        var canvas = LevelCompleteCanvas.Build();
        popups.Add(canvas.Node);
        canvas.unlockEpisodePopup.Init(() => menu.Selector.SetTab(GameScreensTranslator.HomeTab), () => GoOn(canvas.Node));

        var next = gameplay.orders.CompleteLevel(doubleReward);
        canvas.unlockEpisodePopup.Show(episode, next);
        if (episode.Completed) seasons.UpdateSeasons();
        InitChallengesTimer();
        menu.Background.SetupEpisodeArt(GameState.CurrentEpisode?.keyart);
        GoHome();
    }

    static void GoOn(Node canvas)
    {
        canvas.Destroy();
        SoundController.FadeInMusic();
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.LevelComplete);
    }
}
