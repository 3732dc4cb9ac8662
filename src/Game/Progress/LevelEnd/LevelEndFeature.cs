using Kestova.Game.Audio;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Leads from the last order of a level over its celebration back to the village.</summary>
public sealed class LevelEndFeature : Feature
{
    const float QuietMusic = 0.3f;

    /// <summary>Raised with the episode that was played, when the level is paid and the next one is the current one.</summary>
    public event Action<Episodes>? Completed;

    /// <summary>Raised when the player has closed the celebration, before the windows that wait for a new level.</summary>
    public event Action? Closed;

    /// <summary>Raised right after those windows have been triggered.</summary>
    public event Action? WindowsTriggered;

    public void Init() => Scene.Gameplay.orders.levelCompleted += CompleteLevel;

    public void RegisterWindows()
    {
        var newEpisode = new NewEpisodePopupService(() => Scene.Navigation.Play(Scene.Gameplay.orders.ShowGoalsPopup), GameState.HasNextLevel);
        ModalWindowsPriorityManager.AddListener(AddPopup(newEpisode), ModalWindowsTriggerType.AppStart);
    }

    public void CompleteLevel(bool doubleReward)
    {
        if (GameState.CurrentEpisode is not { } episode) return;
        var next = Scene.Gameplay.orders.CompleteLevel(doubleReward);
        if (doubleReward) SoundController.PlaySound(Tracks.Confirm);
        SoundController.FadeOutMusic(QuietMusic);
        var canvas = LevelCompleteCanvas.Build();
        Scene.Popups.Add(canvas.Node);
        canvas.unlockEpisodePopup.Init(() => Scene.Tabs.SetTab(TabIds.Home), () => Close(canvas.Node));
        canvas.unlockEpisodePopup.setupArt += Scene.Menu.Background.LoadSpriteForPopup;
        canvas.unlockEpisodePopup.Show(episode, next, doubleReward);
        Completed.Raise(episode);
        Scene.Navigation.GoHome();
    }

    void Close(Node canvas)
    {
        canvas.Destroy();
        SoundController.FadeInMusic();
        Closed.Raise();
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.LevelComplete);
        WindowsTriggered.Raise();
    }
}
