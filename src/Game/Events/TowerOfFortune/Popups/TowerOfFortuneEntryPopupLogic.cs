/*
 * Runs the tower's entry popup as one window of a queue. ShowPopup asks for the window, Prepare
 * wires the view's two buttons, and a press on play either pays for a new run or goes on with the
 * saved one. The queue is released when the popup hides, unless it has led into the tower; then
 * OnToFHidden has to release it.
 */
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Events;

/// <summary>Lets a run begin for a free entry or for gems, or goes on with the stored one.</summary>
public sealed class TowerOfFortuneEntryPopupLogic(TowerOfFortuneManager tower)
    : QueuedWindow<TowerOfFortuneEntryPopupView>(ModalWindows.TowerOfFortuneEntryPopup, () => new(tower))
{
    const string REMOTE_TOF_ENTRY_PRICE = "tof_entry_price";

    /// <summary>The popup has led into the tower, so the next window waits until that is left.</summary>
    bool tofStarted;

    public bool AnimationInProgress => creationInProgress || View is { AnimationInProgress: true };

    /// <summary>
    /// Read once, when this object is made, so the view and the payment use the same price.
    /// </summary>
    public int startPrice { get; } = (int)FlexValues.GetLong(REMOTE_TOF_ENTRY_PRICE);

    public void ShowPopup(string? source)
    {
        // Kept in the state because the reports of both a start and a refusal read it from there.
        tower.state.startSource = source;
        ShowWindow(ModalWindowsTriggerType.None);
    }

    /// <summary>Lets the next window come, now that the tower is left.</summary>
    public void OnToFHidden()
    {
        tofStarted = false;
        ReleaseQueue();
    }

    public override bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        tower.Available && GameScreensTranslator.IsAtHome;

    protected override void Open(TowerOfFortuneEntryPopupView view) => view.Show();

    protected override void Prepare(TowerOfFortuneEntryPopupView view)
    {
        (view.OnPlay, view.OnDecline) = (TryToStart, Decline);
        view.onHide += () =>
        {
            if (!tofStarted) ReleaseQueue();
        };
    }

    void TryToStart()
    {
        if (!tower.HaveSavedState) PayAndStart();
        // PayAndStart returns nothing, so the saved state tells whether a run has begun. Without
        // one the popup stays open.
        if (!tower.HaveSavedState) return;
        // This has to be set before the view hides, since the onHide handler reads it to decide
        // whether the queue may move on.
        tofStarted = true;
        View!.TryHide();
        tower.ShowScreen();
    }

    void PayAndStart()
    {
        if (tower.FreeEntries.Count > 0)
        {
            tower.FreeEntries.Use();
            Start(new(ShopCurrencyType.free, startPrice, multiplier: 0));
            return;
        }
        var sink = new CurrencySinkDataContainer(
            EnumNotEnoughTrigger.not_enough_gems_tof_restart, EnumCurrencySink.HP_StartEarly, EnumCurrencySinkType.HotPlates);
        CurrencyManager.instance.gemsSystem.SpendGems(startPrice, isPaid =>
        {
            if (isPaid) Start(new(ShopCurrencyType.gems, startPrice));
            else Report(startPrice, started: false);
        }, "Tower Of Fortune Entry Popup", sink);
    }

    void Start(ShopPaymentType payment)
    {
        tower.StartRun(payment.GetValue());
        MergeAnalytics.ShopItemPurchase(ShopSection.hot_plates, payment);
        Report(payment.GetValue(), started: true);
    }

    bool Decline()
    {
        if (!View!.TryHide()) return false;
        // Reported only once the popup could hide. A saved run gives the price that was paid for
        // it, a waiting free entry gives 0, and otherwise it is the price in gems.
        Report(tower.HaveSavedState ? tower.state.startPrice : tower.FreeEntries.Count > 0 ? 0 : startPrice, started: false);
        return true;
    }

    void Report(int price, bool started) => AnalyticsHub.Report(() => new EventHotplatesPopup(tower.state.startSource, price, started));
}
