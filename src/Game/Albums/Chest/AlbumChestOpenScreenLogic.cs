using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>Shows opened album chests one after the other, each when nothing is in its way. The photos are the player's already.</summary>
public sealed class AlbumChestOpenScreenLogic(AlbumsController albums, ChestClaimPopup chestScreen, Action openAlbumsTab)
    : PopupInstantiateAsync<AlbumChestOpenScreen>(static () => new AlbumChestOpenScreen())
{
    /// <summary>When the rewards have flown to their counters, the chest around them has closed, or an earlier run has left some.</summary>
    static readonly string[] occasions =
    [
        RandomChestRewardController.SIGNAL_REWARDS_PROCESSED,
        RandomChestRewardController.SIGNAL_IAP_REWARDS_CLOSED,
        RandomChestRewardController.SIGNAL_APPLICATION_STARTED,
    ];

    readonly Queue<(AlbumChestOpenScreenData Data, Action? Hidden)> waiting = [], afterMerge = [];
    readonly Queue<AlbumChestOpenScreenData> afterRewards = [];
    Routine? turns;

    /// <summary>Whether an opening waits for the next merge.</summary>
    public bool ReadyToShow => afterMerge.Count > 0;

    bool IsScreenFree => !chestScreen.IsShown && !FTUEManager.hasActiveFtue && !InterruptiveOverlay.isActive && !Stage.Pointer.IsDown;

    public void Show(AlbumChestOpenScreenData data, Action? hidden = null)
    {
        if (!ModalWindowsPriorityManager.AppStartTriggerReceived)
        {
            Run(ShowAfterStart(data, hidden));
            return;
        }

        waiting.Enqueue((data, hidden));
        if (turns is not { IsRunning: true }) turns = Run(ShowInTurn());
    }

    /// <summary>Holds an opening back until the rewards that it came with have been seen, as random chests are.</summary>
    public void ShowAfterRewards(AlbumChestOpenScreenData data) => afterRewards.Enqueue(data);

    /// <summary>Holds an opening back until <see cref="ShowPrepared"/>.</summary>
    public void PrepareToShow(AlbumChestOpenScreenData data, Action? hidden) => afterMerge.Enqueue((data, hidden));

    /// <param name="allHidden">Called when the last of them has been seen.</param>
    public void ShowPrepared(Action allHidden)
    {
        while (afterMerge.TryDequeue(out var next)) Show(next.Data, afterMerge.Count > 0 ? next.Hidden : next.Hidden + allHidden);
    }

    protected override void Created() => Array.ForEach(occasions, signal => Dispatcher.Subscribe(signal, ShowHeldBack));

    protected override void Destroyed() => Array.ForEach(occasions, signal => Dispatcher.Unsubscribe(signal, ShowHeldBack));

    void ShowHeldBack(string signal)
    {
        while (afterRewards.TryDequeue(out var next)) Show(next);
    }

    /// <summary>What comes before the game has started doesn't cover the windows that open at the start.</summary>
    IEnumerator<Wait> ShowAfterStart(AlbumChestOpenScreenData data, Action? hidden)
    {
        yield return Wait.Until(static () => ModalWindowsPriorityManager.AppStartTriggerReceived
            && ModalWindowsPriorityManager.CurrentWindow is null && !OpenedPopupTracker.anyPopupsOpened);
        Show(data, hidden);
    }

    IEnumerator<Wait> ShowInTurn()
    {
        while (waiting.Count > 0)
        {
            // A free screen is taken at once, before a random chest of the same reward takes it.
            while (!IsScreenFree) yield return Wait.NextFrame;
            chestScreen.ArePhotosShown = true;
            try
            {
                var (data, hidden) = waiting.Dequeue();
                bool? wantsAlbums = null;
                GetView(screen => screen.Open(data, albums.isActiveState ? albums.HasUnclaimedRewards() : null, choice => wantsAlbums = choice));
                yield return Wait.Until(() => wantsAlbums is not null);

                if (wantsAlbums is true) openAlbumsTab();
                Log.Guard(hidden, this);
            }
            finally
            {
                // Ending it opens the next chest, which a scene that is being destroyed must not do.
                if (Node.IsLive) chestScreen.ArePhotosShown = waiting.Count > 0 && IsScreenFree;
            }
        }
    }
}
