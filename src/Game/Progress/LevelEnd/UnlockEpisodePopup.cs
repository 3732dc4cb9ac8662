using Kestova.Game.App;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>
/// Runs the end-of-level sequence: adds the level's pieces to the picture and, once that is complete, unlocks the next episode.
/// </summary>
public sealed class UnlockEpisodePopup(LevelCompleteCanvas canvas) : UIPopup
{
    Action switchTabToMain = static () => { };
    Action hidden = static () => { };
    bool continueIsShown;

    /// <summary>Raised to load an episode's picture asynchronously. Without a listener, only an already loaded picture is used.</summary>
    public event Action<RemoteSprite, Action<Sprite?>>? setupArt;

    protected override bool IsHideBlocked => !continueIsShown;

    /// <param name="switchTabToMain">Called while the popup covers the screen.</param>
    /// <param name="hidden">Called when the popup has closed.</param>
    public void Init(Action switchTabToMain, Action hidden) => (this.switchTabToMain, this.hidden) = (switchTabToMain, hidden);

    /// <param name="currentEpisode">The one whose level was completed.</param>
    /// <param name="nextEpisode">The one after it, if there is one.</param>
    /// <param name="doubleReward">Whether the player has doubled the level's rewards.</param>
    public void Show(Episodes currentEpisode, Episodes? nextEpisode, bool doubleReward = false)
    {
        if (currentEpisode.levels.FindLast(static level => level.Completed) is not { } level)
        {
            Log.Error($"There is nothing to celebrate in {currentEpisode}.");
            hidden();
            return;
        }

        if (!Show()) return;
        CurrencyBar.SetVisible(false);
        SoundController.PlaySound(Tracks.Fanfare);
        OpenedPopupTracker.PopupOpened(Node, transparentPopup: false);
        Run(Celebrate(level, currentEpisode, nextEpisode, doubleReward ? 2 : 1));
    }

    public override bool TryHide(Action? hiddenAction)
    {
        if (!base.TryHide(hiddenAction)) return false;
        continueIsShown = false;
        SoundController.PlaySound(Tracks.Confirm);
        canvas.Close().OnDone(() =>
        {
            CurrencyBar.SetVisible(true);
            OpenedPopupTracker.PopupHidden();
            hiddenAction?.Invoke();
            hidden();
        });
        return true;
    }

    /// <summary>The back key does nothing; the player leaves with the button at the end.</summary>
    public override bool HandleBack() => false;

    IEnumerator<Wait> Celebrate(Level level, Episodes current, Episodes? next, int copies)
    {
        var episode = current.Completed && next is { levels.Count: > 0 } ? next : null;
        LoadArt(next ?? current, episode is not null);
        canvas.ShowResults(current, level, copies);
        yield return Wait.Seconds(0.6f);

        Haptic.Play(Haptic.HapticType.Success);
        switchTabToMain();

        // Pictures and packs are due from a level on, which needn't be an episode's first.
        RemoteAssetStorage.SyncAndLoad();
        AssetDeliveryManager.main.Sync(checkNetwork: true, foregroundMode: false);
        yield return Wait.Seconds(0.5f);

        CurrencyBar.SetVisible(true);
        CurrencyBar.SetState(1, false);
        canvas.Pay(level, copies);
        yield return Wait.Seconds(0.8f);

        CurrencyBar.SetVisible(false);
        canvas.ShowPieces();
        yield return Wait.Seconds(0.45f);

        SoundController.PlaySound(Tracks.PuzzleComplete);
        yield return Wait.Seconds(episode is null ? 2 : 3);

        if (episode is not null)
        {
            Haptic.Play(Haptic.HapticType.Success);
            SoundController.PlaySound(Tracks.EpisodeRevealed);
            canvas.Enter(episode);
            yield return Wait.Seconds(1);
        }

        if (current.levels.IndexOf(level) == 0) ApplicationLoader.CheckGDPRAndATT();
        canvas.ShowContinue().OnDone(() => continueIsShown = true);
    }

    /// <param name="isWhole">Whether the picture is complete and will fill the screen.</param>
    void LoadArt(Episodes episode, bool isWhole)
    {
        if (episode.keyart is not { } art) return;
        if (setupArt is null) art.Load(Take);
        else setupArt(art, Take);

        void Take(Sprite? sprite)
        {
            if (sprite is not null) canvas.SetArt(sprite, isWhole);
        }
    }
}
