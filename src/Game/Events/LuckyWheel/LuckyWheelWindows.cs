using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Invites to the running wheel. If the player follows, the next window waits until the wheel's screen has closed.</summary>
public sealed class LuckyWheelWelcomePriorityWindow(LuckyWheelSave save, LuckyWheelScreenLogic screen)
    : QueuedWindow<LuckyWheelWelcomeView>(ModalWindows.lucky_wheel_welcome_popup, static () => new())
{
    bool lwStarted;

    public override bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        save.Data.state is LuckyWheelState.Active
        && save.GetEndTime() > Stage.Clock.UtcNow
        && GameScreensTranslator.IsInVillage;

    /// <summary>Closes the popup if it can. Returns true once it is gone.</summary>
    public bool Close()
    {
        View?.TryHide();
        return View is not ({ IsShown: true } or { AnimationInProgress: true });
    }

    protected override void Prepare(LuckyWheelWelcomeView view)
    {
        view.PlayClicked += () =>
        {
            if (!view.TryHide()) return;
            lwStarted = true;
            screen.ShowWindow();
        };
        view.onHide += () =>
        {
            if (!lwStarted) ReleaseQueue();
        };
        screen.onHide += () =>
        {
            lwStarted = false;
            ReleaseQueue();
        };
    }

    protected override void Open(LuckyWheelWelcomeView view)
    {
        lwStarted = false;
        view.Fill(save.Data, save.GetEndTime());
        view.Show();
    }
}

/// <summary>Pays out a wheel that has ended, and shows what that brought. It is done when the chests among that are open too.</summary>
/// <param name="onPopupHide">Is told whether the queue of windows had opened it.</param>
public sealed class LuckyWheelFinishPriorityWindow(LuckyWheelSave save, Func<List<ItemPack>> autoClaimLWRewards, Action<bool> onPopupHide)
    : QueuedWindow<LuckyWheelFinishView>(ModalWindows.lucky_wheel_finish_popup, static () => new())
{
    /// <summary>True from the payout until its rewards have landed and its chests are open.</summary>
    bool isPaidOut;
    bool hasChests;

    public override bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        save.Data.state is LuckyWheelState.FinishRewards && !isPaidOut && GameScreensTranslator.IsInVillage;

    protected override void Prepare(LuckyWheelFinishView view) => view.onHide += OpenChests;

    protected override void Open(LuckyWheelFinishView view)
    {
        var rewards = autoClaimLWRewards();
        isPaidOut = true;
        hasChests = rewards.Exists(static pack => pack.Kind is RewardType.RandomChest or RewardType.AlbumChest);
        view.Fill(rewards);
        view.Show();
    }

    void OpenChests()
    {
        if (!hasChests)
        {
            OnHide("");
            return;
        }

        Dispatcher.Subscribe(RandomChestRewardController.SIGNAL_ALL_CHESTS_OPENED, OnHide);
        Dispatcher.SendSignal(RandomChestRewardController.SIGNAL_REWARDS_PROCESSED);
    }

    void OnHide(string signal)
    {
        if (hasChests) Dispatcher.Unsubscribe(RandomChestRewardController.SIGNAL_ALL_CHESTS_OPENED, OnHide);
        isPaidOut = hasChests = false;
        onPopupHide(IsQueued);
        ReleaseQueue();
    }
}
