/*
 * Joins the board, the undo manager and the gem payments to the panel, mostly through callbacks
 * handed over in Started. A sale saves its cell first, and the saved ID is kept until the panel
 * resets or enters a state other than undo. Unlocking an item or freeing it for gems continues in
 * the payment's callback, which changes the item only when it reports success.
 */
using Kestova.Game.Activities;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Connects the information panel to the board: shows the selected item and performs the panel's actions.</summary>
public sealed class BoardInformation(GameplayScene scene) : Component
{
    const string WhatGemsAreFor = "ui_top_up_description_unlock_item";

    readonly UndoManager undoManager = new(scene.gameState, scene.goalsController);

    /// <summary>Raised when the player has unlocked an item or freed it from its bubble.</summary>
    public event Action? ItemFreed;

    public InfoWindow Panel { get; } = new();

    /// <summary>Whoever builds the scene adds it to a layer in front of all views that open it.</summary>
    public InfoPopupInit Popup { get; } = new();

    /// <summary>What the buy buttons of the popup call.</summary>
    public BuyShopItem? BuyShopItem { get; set; }

    static GemsSystem Gems => CurrencyManager.instance.gemsSystem;

    /// <summary>Sells an item; <see cref="Undo"/> brings it back.</summary>
    public void Sell(Item item)
    {
        scene.board.ClearSuggestedMerge();
        // The cell is saved before the selection is cleared below, because Undo can bring back
        // only what the undo manager holds.
        undoManager.Save(item.Cell);
        scene.board.UnselectCurrentItem();
        scene.board.HideSelection(resetItem: true);
        scene.goalsController.UpdateGoals(false);
        scene.board.UpdateMergeHelper();
    }

    public void Undo()
    {
        // Does nothing when Restore returns no cell or a cell without an item.
        if (undoManager.Restore() is not { item: { } item } cell) return;
        scene.board.SelectCell(cell);
        scene.goalsController.UpdateGoals(false);
        scene.board.UpdateMergeHelper();
        scene.board.UnselectCurrentItem();
        item.Select(false, default);
    }

    protected override void Created() => scene.Information.Add(new Node("Panel", InfoWindow.Layout) { Panel });

    /// <summary>Runs once the rest of the scene has been created.</summary>
    protected override void Started()
    {
        // The last callback reads BuyShopItem at each purchase, so the property may be set after
        // this call. While it is null, the purchase counts as failed.
        Popup.Init(
            scene.receivedItemsController.WasItemReceived,
            scene.gameState.GetSourceContainers,
            (item, product, section) => BuyShopItem?.Invoke(item, product, section) is true);
        Panel.Init(
            Undo,
            scene.gameState.bubblesConfig.NeedToShowBubbledDropsForRV,
            scene.gameState,
            Sell,
            Panel.SetItem,
            UnlockItem,
            OnBubbleTimerEnd,
            BubbleUnlockItem,
            Popup);
        Panel.onReset += undoManager.ReleaseSavedID;
        Panel.onStateChanged += state =>
        {
            // The undo state itself must keep the ID, or the sale it offers to take back would be
            // released as soon as the state is entered.
            if (state is not InfoWindowStateUndo) undoManager.ReleaseSavedID();
        };
        undoManager.OnItemChanged += Panel.OnUndoItemDataChanged;
        scene.board.onCellSelected += Panel.SetItem;
        // Shown after the handlers are attached, so a state change raised from here on reaches
        // them.
        Panel.Show();
        scene.locks.Add(flags => Panel.SetInteractable(flags, !flags.HasFlag(LockUIFlags.InfoWindow)));
    }

    void UnlockItem(Item item) => Gems.SpendGems(
        item.activeData.GetCostGems(),
        isPaid =>
        {
            if (!isPaid) return;
            ItemFreed.Raise();
            Haptic.Play(Haptic.HapticType.Success);
            // Work continues with the item that the board returns, not with the one passed in. If
            // it is null, the panel is set to null and nothing is selected.
            var unlocked = scene.board.UnlockItem(item);
            Panel.SetItem(unlocked);
            unlocked?.Select(false, default);
            scene.board.UpdateMergeHelper();
        },
        MergeLocalization.GetLocalization(WhatGemsAreFor),
        new(EnumNotEnoughTrigger.not_enough_gems_unlock_item, EnumCurrencySink.GF_UnlockItem, EnumCurrencySink.Q_UnlockItem, EnumCurrencySink.W_UnlockItem));

    /// <summary>
    /// With forRv the item is freed at once and reported with 0 gems; otherwise the gems are spent
    /// first. An item whose id is -1 is ignored before either path starts.
    /// </summary>
    void BubbleUnlockItem(Item item, bool forRv)
    {
        if (item.id == -1) return;
        if (forRv)
        {
            Free(item, 0, "rv");
            return;
        }

        var cost = scene.gameState.GetBubbleConfig(item.GetItemCode())?.DCost ?? default;
        // The bubble is paused because the payment answers through a callback, and the bubble
        // should not run out meanwhile. Only a failed payment resumes it, since a successful one
        // removes the bubble in Free.
        item.BubblePaused();
        Gems.SpendGems(
            cost,
            isPaid =>
            {
                if (isPaid) Free(item, cost.cost, "hard");
                else item.BubbleUnpaused();
            },
            MergeLocalization.GetLocalization(WhatGemsAreFor),
            new(
                EnumNotEnoughTrigger.not_enough_gems_unbubble_item,
                EnumCurrencySink.GF_UnbubbleItem,
                EnumCurrencySink.Q_UnbubbleItem,
                EnumCurrencySink.W_UnbubbleItem));
    }

    /// <summary>
    /// Final step of both ways to free an item. It switches the bubble off on the item and also
    /// removes it from the game state by the item's id, so the two stay in step.
    /// </summary>
    void Free(Item item, int gems, string currency)
    {
        var position = Stage.Screen.FromWorld(item.Node.WorldPosition);
        MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(MTPlayerActionType.BubbleBreak, 0, gems, 0, position, 0.45f));
        ItemFreed.Raise();
        Haptic.Play(Haptic.HapticType.Success);
        item.SetActiveBubble(false, 0, null);
        scene.gameState.RemoveBubbleByID(item.id);
        scene.board.FakeSelect(item.Cell);
        scene.goalsController.UpdateGoals(false);
        MergeAnalytics.BubbleDropDisappear(item.itemData, currency);
    }

    /// <summary>Selects the item that the expired bubble left behind.</summary>
    void OnBubbleTimerEnd(Cell? cell)
    {
        // A null cell and a cell without an item are treated alike: the selection is hidden
        // without resetting the item.
        if (cell?.item is { } left)
        {
            left.Select(false, default);
            // A drag in progress is broken off before the cell is selected below, so the selection
            // ends on the item left behind.
            if (scene.board.dragging)
            {
                scene.board.UnselectCurrentItem(left);
                scene.board.BreakDrag();
            }

            scene.board.FakeSelect(cell);
        }
        else
        {
            scene.board.HideSelection(resetItem: false);
        }
    }
}
