/*
 * Connects the information panel below the field to the moves that don't involve dragging:
 * selling, undoing, unlocking and freeing from a bubble. ConnectInformation hands these methods to
 * infoWindow as callbacks, and the board's onCellSelected keeps the window on the current item.
 * Paid moves take effect only inside the SpendGems callback, once it reports success. Each move
 * then refreshes what depends on it, such as the goals or the idle timer of the merge hint.
 */
using System.Numerics;
using Kestova.Game.Activities;
using Kestova.Game.App;
using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.Board;

/// <summary>What the player can do with the selected item, besides moving it.</summary>
public sealed partial class GameplayScene
{
    const string UnlockNote = "ui_top_up_description_unlock_item";

    /// <summary>Seconds until the tickets fly from a bubble that was opened.</summary>
    const float BubbleDelay = 0.45f;

    readonly InfoPopupInit infoPopup = new();

    public InfoWindow infoWindow { get; } = new();

    static GemsSystem Gems => CurrencyManager.instance.gemsSystem;

    /// <summary>Sells an item; <see cref="Undo"/> brings it back.</summary>
    public void Sell(Item item)
    {
        // The hint goes first, because ClearSuggestedMerge resets a hinted item only while that
        // item still has its cell.
        board.ClearSuggestedMerge();
        undoManager.Save(item.Cell);
        board.UnselectCurrentItem();
        board.HideSelection(resetItem: true);
        goalsController.UpdateGoals(false);
        board.UpdateMergeHelper();
    }

    public void Undo()
    {
        // With nothing to restore, the selection, the goals and the hint timer stay as they are.
        if (undoManager.Restore() is not { } cell) return;
        board.SelectCell(cell);
        goalsController.UpdateGoals(false);
        board.UpdateMergeHelper();
        board.UnselectCurrentItem();
        cell.item?.Select(false, Vector2.Zero);
    }

    /// <summary>Takes the lock off an item, for gems.</summary>
    public void Unlock(Item item) => Gems.SpendGems(
        item.itemData.GetCostGems(),
        isPaid =>
        {
            // UnlockItem returns another Item in place of the locked one, or null. From here on
            // only unlocked is used, since item is the one that was replaced.
            if (!isPaid || board.UnlockItem(item) is not { } unlocked) return;
            Haptic.Play(Haptic.HapticType.Success);
            infoWindow.SetItem(unlocked);
            unlocked.Select(false, Vector2.Zero);
            board.UpdateMergeHelper();
        },
        MergeLocalization.GetLocalization(UnlockNote),
        new(EnumNotEnoughTrigger.not_enough_gems_unlock_item, EnumCurrencySink.GF_UnlockItem, EnumCurrencySink.Q_UnlockItem, EnumCurrencySink.W_UnlockItem));

    /// <summary>Opens the bubble around an item, for gems or for an ad that was watched.</summary>
    public void FreeFromBubble(Item item, bool forRv)
    {
        // A negative id or an item without a bubble rule ends the call before anything is paused
        // or spent.
        if (item.id < 0 || gameState.GetBubbleConfig(item.GetItemCode()) is not { } rule) return;
        if (forRv)
        {
            OpenBubble(item, "rv", gems: 0);
            return;
        }

        // The price may change while the player buys missing gems.
        var price = rule.DCost;
        // The bubble is paused until SpendGems answers. A refused payment sets it going again,
        // while a paid one removes the bubble in OpenBubble.
        item.BubblePaused();
        Gems.SpendGems(
            price,
            isPaid =>
            {
                if (isPaid) OpenBubble(item, "gems", price.cost);
                else item.BubbleUnpaused();
            },
            MergeLocalization.GetLocalization(UnlockNote),
            new(EnumNotEnoughTrigger.not_enough_gems_unbubble_item, EnumCurrencySink.GF_UnbubbleItem, EnumCurrencySink.Q_UnbubbleItem, EnumCurrencySink.W_UnbubbleItem));
    }

    /// <summary>
    /// Subscribes with +=, so a second call would make the handlers run twice.
    /// </summary>
    void ConnectInformation()
    {
        infoPopup.Init(receivedItemsController.WasItemReceived, gameState.GetSourceContainers, static (_, _, _) => false);
        infoWindow.Init(Undo, pack.bubblesConfig.NeedToShowBubbledDropsForRV, gameState, Sell, infoWindow.SetItem, Unlock, ShowWhatBubbleLeft, FreeFromBubble, infoPopup);
        infoWindow.onReset += undoManager.ReleaseSavedID;
        undoManager.OnItemChanged += infoWindow.OnUndoItemDataChanged;
        board.onCellSelected += infoWindow.SetItem;
    }

    void OpenBubble(Item item, string payment, int gems)
    {
        MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(MTPlayerActionType.BubbleBreak, 0, gems, 0, Stage.Screen.FromWorld(item.Node.WorldPosition), BubbleDelay));
        Haptic.Play(Haptic.HapticType.Success);
        item.SetActiveBubble(false, 0, null);
        gameState.RemoveBubbleByID(item.id);
        board.FakeSelect(item.Cell);
        goalsController.UpdateGoals(false);
        MergeAnalytics.BubbleDropDisappear(item.itemData, payment);
    }

    void ShowWhatBubbleLeft(Cell? cell)
    {
        // A missing or empty cell leaves nothing to show, so the selection is hidden instead.
        if (cell?.item is not { } item)
        {
            board.HideSelection(resetItem: false);
            return;
        }

        item.Select(false, Vector2.Zero);
        // A drag in progress is ended before the cell is selected below.
        if (board.dragging)
        {
            board.UnselectCurrentItem(item);
            board.BreakDrag();
        }

        board.FakeSelect(cell);
    }
}
