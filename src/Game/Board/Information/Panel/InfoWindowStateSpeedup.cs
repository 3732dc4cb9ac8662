/*
 * Shows the time left on an item's timer, with a button to skip it and, for some items, one to
 * shorten it by an ad. Fill attaches to the item, whose listeners report price changes and the end
 * of the timer, while Update refreshes the time text and a repeating check refreshes the ad
 * button. The waiting item and its price are the shared state from which cost, discount and ad
 * placement are derived. DetachItem clears both, on Hide, on the next Fill and when the timer
 * ends.
 */
using Kestova.Ads;
using Kestova.Game.Audio;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Board;

/// <summary>An item with a running timer. The player can pay to skip it or watch an ad to shorten it.</summary>
public sealed class InfoWindowStateSpeedup : InfoWindowState
{
    const string RV_SPEEDUP_EXCEPTIONS = "rv_speedup_exceptions";
    const string UI_CH_CONT_INFO_WINDOW_RECHARGING = "ui_ch_cont_info_window_recharging";
    const string SPEED_UP_DESCRIPTION_LOC = "ui_boost_window_description_rework";
    const string SKIP_BUTTON_HEADER_LOC = "ui_boost_window_button_skip";

    readonly PricedButton rechargeBtn;
    readonly PricedButton speedUpBtn;
    readonly DiscountBadge discountBadge = new();
    /// <summary>
    /// Sits on the ad button's node, so input can be blocked there without hiding the button.
    /// </summary>
    readonly Group adInput = new();
    Action? onSpeedUp, onItemRecharged;
    List<string> rvSpeedupExceptions = [];
    Item? waiting;
    Tween? adCheck;
    (int Cost, bool IsEnergy)? price;
    /// <summary>
    /// The whole seconds last written to the panel; Update compares against them to avoid building
    /// the same text in every frame.
    /// </summary>
    int shownSeconds;
    bool inFTUEState;

    public InfoWindowStateSpeedup()
    {
        rechargeBtn = AddButton(Surfaces.Paid, TwoButtonsWidth);
        speedUpBtn = AddButton(Surfaces.Other, TwoButtonsWidth, 1);
        speedUpBtn.Node.Add(adInput);
        rechargeBtn.OnClick = OnRechargeClicked;
        speedUpBtn.OnClick = OnSpeedUpBtnClicked;
        rechargeBtn.Carry(discountBadge);
    }

    /// <summary>Whether the panel is in this state.</summary>
    public bool shown => waiting is not null;

    /// <summary>For ads, a container that drops by itself counts as a chest.</summary>
    AdsPlacement Placement => waiting is ItemContainer and not ItemAutoSpawnContainer ? AdsPlacement.ContainerSpeedUp : AdsPlacement.ChestSpeedUp;

    /// <summary>Whose discount the price has; null for prices that never have one.</summary>
    string? DiscountPlacement => price is { IsEnergy: true } ? null : waiting switch
    {
        ItemContainer => SpeedUpPrice.ContainerPlacement,
        ItemFiniteContainer => SpeedUpPrice.ChestPlacement,
        _ => null,
    };

    static float BoostSeconds => (float)FlexValues.GetDouble("container_speedup_boost_seconds", 0);

    /// <summary>The seconds until the item is ready.</summary>
    float TimeLeft => waiting switch
    {
        ItemContainer container => container.rechargeTime,
        ItemFiniteContainer chest => chest.currentTimeToOpen,
        ItemChargeableContainer chargeable => chargeable.cooldownTimeLeft,
        _ => 0,
    };

    /// <summary>
    /// Zero during the tutorial, and also until the item has reported a price.
    /// </summary>
    int Cost => inFTUEState ? 0 : price?.Cost ?? 0;

    /// <param name="onSpeedUp">Called when the player has sped up a timer.</param>
    /// <param name="onItemRecharged">Called when the timer has ended.</param>
    public void Init(Action onSpeedUp, Action onItemRecharged)
    {
        (this.onSpeedUp, this.onItemRecharged) = (onSpeedUp, onItemRecharged);
        // If the setting is missing, the list in use stays, which is empty at first.
        rvSpeedupExceptions = FlexValues.GetObject<List<string>>(RV_SPEEDUP_EXCEPTIONS) ?? rvSpeedupExceptions;
    }

    /// <summary>Makes the speed-up free while its tutorial runs.</summary>
    public void SetFTUEState(bool isFtue)
    {
        inFTUEState = isFtue;
        // Cost depends on the flag, so the price has to be written again.
        ShowPrice();
    }

    public override void Hide()
    {
        base.Hide();
        DetachItem();
    }

    protected override void Update()
    {
        // Rounding up makes 12.3 seconds show as 13, and the text changes once the time left falls
        // to 12.
        if (waiting is not null && shownSeconds != (int)MathF.Ceiling(TimeLeft)) ShowTimeLeft(waiting);
    }

    private protected override void Fill(Item item)
    {
        // Must come before the new item is stored, because the listeners are removed from whatever
        // item is waiting.
        DetachItem();
        // Set before the price is shown and the listeners are called, since both read it to choose
        // discount, placement and time.
        waiting = item;
        rechargeBtn.Caption = Caption(SKIP_BUTTON_HEADER_LOC);
        speedUpBtn.Caption = Caption(FREE_BUTTON_HEADER_LOC);
        // Visible by default; the cases below hide the skip button for items that can't be
        // skipped. Input is enabled again in case an ad request had blocked it for the previous
        // item.
        rechargeBtn.IsVisible = adInput.Interactable = true;
        SetFTUEState(FTUESpeedUp.notCompleted && FTUESpeedUp.currentProgress > 0);
        switch (item)
        {
            case ItemFiniteContainer chest:
                chest.SetListenerOpenTimerUpdate(ItemTimerUpdate);
                chest.SetListenerOpenTimerEnd(ItemTimerEnd);
                // Asked for after the listeners are set, so that the price arrives at once rather
                // than with a later update.
                chest.CalculateAndSendOpenTimer();
                break;
            case ItemContainer container:
                // A negative cost means that the timer can't be skipped; 0 still shows the button,
                // as free.
                rechargeBtn.IsVisible = container.speedUpCost >= 0;
                container.SetListenerOnSpeedUpCost(RechargeCostChanged);
                container.CalculateAndSendSpeedupCost(container.rechargeTime);
                break;
            case ItemChargeableContainer chargeable:
                rechargeBtn.IsVisible = chargeable.skipPrice >= 0;
                chargeable.SetListenerOpenTimerUpdate(ItemTimerUpdate);
                chargeable.SetListenerOpenTimerEnd(ItemTimerEnd);
                chargeable.CalculateAndSendOpenTimer();
                break;
            default:
                DebugEx.LogException(LogModule.GameState, new InfoException("Called Speedup State, but item type is wrong!"));
                break;
        }

        // Has to follow the switch, because the text and its width depend on whether the skip
        // button is visible.
        ShowTimeLeft(item);

        // Ad availability can change while the panel is shown.
        UpdateRVButtonState();
        // Repeats every second until DetachItem stops it.
        adCheck = Motions.Every(1, UpdateRVButtonState).Of(Node);
    }

    void ShowTimeLeft(Item item)
    {
        shownSeconds = (int)MathF.Ceiling(TimeLeft);
        var left = TimeSpan.FromSeconds(shownSeconds).FormatDoubleToSingleSec();
        if (rechargeBtn.IsVisible) SetTexts(item.GetLocTitle(), Text(SPEED_UP_DESCRIPTION_LOC, left), InfoWindow.DESCRIPTION_WIDTH_TWO_BUTTONS);
        else SetTexts(item.GetLocTitle(), Text(UI_CH_CONT_INFO_WINDOW_RECHARGING, left), InfoWindow.DESCRIPTION_WIDTH_ONE_BUTTON);

        // An ad can't save more than is left.
        var saved = TimeSpan.FromSeconds(Math.Min(BoostSeconds, 60 * MathF.Ceiling(TimeLeft / 60)));
        // The time left is rounded up to whole minutes before the comparison: with 130 seconds
        // left, a boost of 600 shows as 180 seconds, and a boost of 60 as 60.
        speedUpBtn.Price = $"<sprite name=\"🎬\"> −{saved.FormatDynamicFromTripleExcludeZero()}";
    }

    /// <summary>Called in every frame, though the price seldom changes.</summary>
    void ItemTimerUpdate(int cost, bool isEnergy)
    {
        // The price is null after a detach, so the first report for an item always gets through.
        if (price == (cost, isEnergy)) return;
        price = (cost, isEnergy);
        ShowPrice();
        // The ad button compares the cost with a threshold that differs for energy, so a new price
        // can show or hide it.
        UpdateRVButtonState();
    }

    void ShowPrice()
    {
        // A cost below 1 is shown as the free caption instead of a number.
        rechargeBtn.Price = Cost >= 1 ? $"{Cost} <sprite={(price is { IsEnergy: true } ? 3 : 1)}>" : Text(FREE_BUTTON_HEADER_LOC);
        if (DiscountPlacement is { } placement) discountBadge.TryToShow(placement);
        else discountBadge.Hide();
    }

    void RechargeCostChanged(bool uncharged, int cost, bool isEnergy)
    {
        // While the container is uncharged this is a price update; otherwise the recharge has
        // ended, and the tutorial ends with it.
        if (uncharged)
        {
            ItemTimerUpdate(cost, isEnergy);
            return;
        }

        onItemRecharged?.Invoke();
        FTUESpeedUp.End();
    }

    void ItemTimerEnd()
    {
        // Detached before the callback: if that shows another item, detaching afterwards would
        // drop the new item's listeners.
        DetachItem();
        onItemRecharged?.Invoke();
    }

    void OnRechargeClicked()
    {
        switch (waiting)
        {
            // Covers both the tutorial and a price of 0. No payment result comes back on this
            // path, so onSpeedUp is called directly.
            case ItemContainer container when Cost == 0:
                container.RechargeForFree();
                onSpeedUp?.Invoke();
                break;
            case ItemContainer container:
                container.Recharge(NotifySpeedUp);
                break;
            case ItemFiniteContainer chest:
                chest.Recharge(NotifySpeedUp);
                break;
            case ItemChargeableContainer chargeable:
                chargeable.Recharge(NotifySpeedUp);
                break;
        }

        SoundController.PlaySound(Tracks.CurrencyChanged);
    }

    void NotifySpeedUp(bool isPaid)
    {
        // An unpaid attempt is not reported as a speed-up.
        if (isPaid) onSpeedUp?.Invoke();
    }

    /// <summary>No ad is offered for chargeable containers, whose cooldown it can't shorten.</summary>
    void UpdateRVButtonState() => speedUpBtn.IsVisible =
        waiting is ItemContainer or ItemFiniteContainer
        && !inFTUEState
        && RewardedAd.IsReady(Placement)
        && FlexValues.GetBool("container_speedup_rv_enabled", false)
        && !rvSpeedupExceptions.Contains(waiting.GetItemCode())
        && Cost > FlexValues.GetLong(price is { IsEnergy: true } ? "container_speedup_rv_threshold_energy" : "container_speedup_rv_threshold", 0);

    void OnSpeedUpBtnClicked()
    {
        if (waiting is not { } item) return;
        var id = item.id;
        SoundController.PlaySound(Tracks.EnergyBought);
        // Blocks a second request until the first has ended.
        adInput.Interactable = false;
        RewardedAd.Request(Placement, isWatched =>
        {
            adInput.Interactable = true;
            // The id was copied before the request; if it differs now, the object stands for
            // another item and gets no boost.
            if (isWatched && item.id == id) SpeedUp(item);
        });
    }

    void SpeedUp(Item item)
    {
        if (item is ItemContainer container) container.SpeedUp(BoostSeconds);
        if (item is ItemFiniteContainer chest) chest.SpeedUp(BoostSeconds);
        onSpeedUp?.Invoke();
    }

    /// <summary>
    /// Works without a waiting item too, as the casts then give null. Clearing the item also makes
    /// shown false and stops the work in Update.
    /// </summary>
    void DetachItem()
    {
        (waiting as ItemContainer)?.RemoveSpeedUpListener();
        (waiting as ItemFiniteContainer)?.RemoveListeners();
        (waiting as ItemChargeableContainer)?.RemoveListeners();
        adCheck?.Stop();
        (waiting, price) = (null, null);
    }
}
