/*
 * Offers to free an item from its bubble with a paid button and, when wanted and ready, an ad
 * button, beside a countdown. Init supplies the callbacks and must run before an item is shown.
 * Fill then subscribes to the item's timer events, and each tick refreshes the countdown and the
 * ad button. Hide, or the next Fill, unsubscribes again, so at most one item is attached at a
 * time.
 */
using Kestova.Ads;
using Kestova.Game.Audio;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The state for an item in a bubble, which gems or sometimes an ad can free before it bursts.</summary>
public sealed class InfoWindowStateBubble : InfoWindowState
{
    const string BUBBLE_TIMER_LOC = "ui_time_second";
    const string BUBBLE_DESCRIPTION_LOC = "ui_bubbled_item_description";
    const string DiscountPlacement = "unbubble_item";

    readonly Label countdown = new(Theme.Caption) { Icons = Theme.Icons, Touchable = false };
    readonly DiscountBadge discountBadge = new();
    readonly PricedButton unlockButton;
    readonly PricedButton adButton;
    /// <summary>
    /// Subscribed to the item in Fill and removed through this same field, so it must not be
    /// replaced while an item is attached.
    /// </summary>
    Action<Cell?>? onBubbleTimerEnd;
    Action<Item, bool>? bubbleUnlock;
    Func<int, bool>? needToShowBubbledDropsForRV;
    GameState? gameState;
    Item? itemWithBubble;
    bool isAdWanted;

    public InfoWindowStateBubble()
    {
        unlockButton = AddButton(Surfaces.Paid, TwoButtonsWidth);
        adButton = AddButton(Surfaces.Other, TwoButtonsWidth, 1);
        adButton.OnClick = OnPressUnlockBubbleByRv;
        unlockButton.Carry(discountBadge);
        Add(new Node("Countdown", Layout.At(0, 0, 150, 52).Move(14, 14)) { countdown });
    }

    public void Init(
        Action<Cell?> onBubbleTimerEnd,
        Action<Item, bool> bubbleUnlock,
        Func<int, bool> needToShowBubbledDropsForRV,
        GameState gameState)
    {
        this.onBubbleTimerEnd = onBubbleTimerEnd;
        this.bubbleUnlock = bubbleUnlock;
        this.needToShowBubbledDropsForRV = needToShowBubbledDropsForRV;
        this.gameState = gameState;
    }

    public override void Hide()
    {
        base.Hide();
        DetachItem();
    }

    private protected override void Fill(Item item)
    {
        DetachItem();
        itemWithBubble = item;
        SetTexts(item.GetLocTitle(), Text(BUBBLE_DESCRIPTION_LOC), InfoWindow.DESCRIPTION_WIDTH_TWO_BUTTONS);
        // Without a game state or a bubble config the cost falls back to 0.
        var cost = gameState?.GetBubbleConfig(item.GetItemCode())?.DCost.cost ?? 0;
        unlockButton.Caption = Caption(UNLOCK_BUTTON_HEADER_LOC);
        unlockButton.Price = $"{cost} <sprite=1>";
        unlockButton.OnClick = () =>
        {
            // Checked at the click, because the item's id can have changed since the panel was
            // filled.
            if (item.id != -1) bubbleUnlock?.Invoke(item, false);
        };
        discountBadge.TryToShow(DiscountPlacement);
        isAdWanted = needToShowBubbledDropsForRV?.Invoke(cost) is true;
        adButton.Caption = Caption(FREE_BUTTON_HEADER_LOC);
        adButton.Price = "<sprite name=\"🎬\">";
        // The tutorial branch returns before the timer events are subscribed, so no tick can bring
        // back the countdown or the ad button. Detaching later is harmless, as removing a handler
        // that was not added does nothing.
        if (FTUEBubbles.inProgress)
        {
            // The first bubble is free and doesn't expire.
            unlockButton.Price = Text(FREE_BUTTON_HEADER_LOC);
            countdown.Text = "";
            adButton.IsVisible = false;
            return;
        }

        if (isAdWanted && RewardedAd.IsUnlocked(AdsPlacement.GetBubbledItem)) MergeAnalytics.RVOffered(AdsPlacement.GetBubbledItem);
        item.onBubbleTimerUpdate += OnBubbleTimerUpdate;
        item.onBubbleTimerEnd += onBubbleTimerEnd;
        // Called once by hand, so that the countdown and the ad button are right before the first
        // tick.
        OnBubbleTimerUpdate(item.bubbleTimer);
    }

    void OnBubbleTimerUpdate(int seconds)
    {
        // The placeholder is replaced here, so 42 seconds put "<sprite=0>42" into the text.
        countdown.Text = Text(BUBBLE_TIMER_LOC).Replace("{0}", $"<sprite=0>{seconds}");
        adButton.IsVisible = isAdWanted && RewardedAd.IsReady(AdsPlacement.GetBubbledItem);
    }

    void OnPressUnlockBubbleByRv()
    {
        // The id is copied now, so that the callback can tell whether the object still stands for
        // the same item when the ad ends.
        if (itemWithBubble is not { id: not -1 and var id } item) return;
        SoundController.PlaySound(Tracks.Confirm);
        // The bubble is paused while the ad is pending; it is unpaused below if the ad was not
        // watched and the id still matches.
        item.BubblePaused();
        RewardedAd.Request(AdsPlacement.GetBubbledItem, isShown =>
        {
            if (item.id != id) DebugEx.LogException(LogModule.GameState, new InfoException("The bubble was gone before its ad had ended."));
            else if (isShown) bubbleUnlock?.Invoke(item, true);
            else item.BubbleUnpaused();
        });
    }

    void DetachItem()
    {
        if (itemWithBubble is null) return;
        itemWithBubble.onBubbleTimerUpdate -= OnBubbleTimerUpdate;
        itemWithBubble.onBubbleTimerEnd -= onBubbleTimerEnd;
        itemWithBubble = null;
    }
}
