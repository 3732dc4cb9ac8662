/*
 * Decides where the held item ends up when the pointer is released or the application pauses. Both
 * ways lead through OnPointerUp, which stops the drag, lets Drop choose between field, inventory
 * and the item's old place, and then clears the held item in CompleteDrag. An item without a cell
 * came from the inventory and goes back to draggingItemInventoryPos if nothing else takes it, so
 * that slot must stay set until Drop has finished.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Economy;

namespace Kestova.Game.Board;

/// <summary>Dropping the held item.</summary>
public sealed partial class GameBoard
{
    /// <summary>Offers a dropped item to the inventory bar; returns whether the bar accepted it.</summary>
    public Func<Item, bool>? tryAddForSmallInventory { get; set; }

    public void PointerUp(Cell? cell) => OnPointerUp(cell, pauseBreak: false);

    public void OnApplicationPaused() => OnPointerUp(null, pauseBreak: true);

    void OnPointerUp(Cell? cell, bool pauseBreak)
    {
        // A quick drag can end before the next frame.
        if (dragRoutine is not null) FollowPointer();
        StopDragRoutine();
        HighlightCell(null);
        if (selectedItem is not { } item) return;
        // While input is locked, a dragged item only returns to its cell or slot; it can't merge
        // or swap.
        if (inputLocked)
        {
            ReleaseImmediately();
            return;
        }

        // A cell that has been destroyed in the meantime counts as a release outside the field.
        if (cell is { Exists: false }) cell = null;
        if (item.isAlive) Drop(item, cell, pauseBreak);
        CompleteDrag();
    }

    void Drop(Item item, Cell? cell, bool pauseBreak)
    {
        // An item from the inventory is still saved there, so it must leave before a branch below
        // stores it in a cell or slot.
        LeaveInventory(item);
        if (dragging)
        {
            if (cell is not null) DropOnField(item, cell);
            else DropOutside(item);
        }
        else if (item.Cell is not { } home)
        {
            // BreakDrag can end the drag while an inventory item is still held. With no cell to
            // return to, the item takes an empty cell under the pointer or else its old slot; a
            // pause leaves only the slot.
            if (!pauseBreak && cell is { isEmpty: true }) DropOnField(item, cell);
            else PlaceItemToInventory(item, draggingItemInventoryPos, alreadyCreated: false);
        }
        else if (cell is null)
        {
            DropOutside(item);
        }
        else if (cell.coordinates.DistanceTo(home.coordinates) <= 2)
        {
            // Without a drag, a release at a distance of up to 2 still counts as a tap on the
            // item's own cell.
            SelectCell(home);
            item.Select(true, item.GetPosition() - home.Node.Position);
        }
        else
        {
            PutBack(item);
        }
    }

    void DropOutside(Item item)
    {
        // The order matters: PutBack runs only for an item that has a cell and was released away
        // from the inventory window, and its success ends the drop.
        if (item.Cell is null || InventorySmallWindow.MouseInsideWindowCheck() || !PutBack(item)) DropOnInventory(item);
    }

    void DropOnField(Item item, Cell target)
    {
        if (gameState.TryMerge(target, item))
        {
            ClearSuggestedMerge();
            SelectCell(target);
            target.item?.Select(false, Vector2.Zero);
        }
        else if (item.Cell is null)
        {
            ReturnOrSwap(item, target);
        }
        else
        {
            // PutBack selects the home cell, so the target's item has to be selected afterwards to
            // win.
            if (!PutBack(item)) Report("Can't place back item to the field. Field");
            SelectRejectingTarget(item, target);
        }
    }

    /// <summary>Selects the item that refused the drop, or nothing if it is boxed.</summary>
    void SelectRejectingTarget(Item item, Cell target)
    {
        // With an empty target or the item's own cell, the selection that PutBack made stays.
        if (target.item is not { } other || other == item) return;
        if (target.selectable)
        {
            SelectCell(target);
            other.Select(!dragging, Vector2.Zero);
            return;
        }

        item.Unselect();
        HideSelection(resetItem: true);
        onCellSelected?.Invoke(null);
    }

    /// <summary>Swaps an item from the inventory with the target cell's item if that can be stored; otherwise returns it.</summary>
    void ReturnOrSwap(Item item, Cell target)
    {
        // An empty target fails this pattern too, so the item then returns to its slot.
        if (target.item is not { interactable: true, isItBubble: false, chainName: not "rewardsBox" } other
            || other is ItemFiniteContainer { openInProgress: true })
        {
            PlaceItemToInventory(item, draggingItemInventoryPos, alreadyCreated: false);
            return;
        }

        ClearSuggestedMerge();
        // The other item must go first, because PlaceItemToInventory empties its cell and would
        // otherwise wipe out the newly placed item. It takes the slot that the dragged item came
        // from: dragged from slot 3, the two trade places through slot 3.
        PlaceItemToInventory(other, draggingItemInventoryPos, alreadyCreated: false);
        item.SetCell(target, false);
        target.SetItem(item);
        item.AnimatePlacing(target, null);
        if (gameState.ForceUpdateCoordinates(item)) SelectCell(target);
    }

    void DropOnInventory(Item item)
    {
        // Without a handler the item counts as refused.
        var isTaken = tryAddForSmallInventory?.Invoke(item) ?? false;
        if (isTaken) return;
        if (item.Cell is null)
        {
            Report("Can't place item from inventory to inventory");
            PlaceItemToInventory(item, draggingItemInventoryPos, alreadyCreated: false);
            return;
        }

        if (!PutBack(item)) Report("Can't place back item to the field. Inventory");
        (item as ItemFiniteContainer)?.TryShowOpeningHint();
    }

    /// <summary>Slides the item back to its cell.</summary>
    bool PutBack(Item item)
    {
        // Dragging moves only the item's node, so Cell still names the place it was lifted from.
        if (item.Cell is not { } home)
        {
            Report("But item back: Can't place to null cell on the field");
            return false;
        }

        item.AnimatePlacing(home, null);
        SelectCell(home);
        SoundController.PlaySound(Tracks.ItemPlaced);
        return true;
    }

    void CompleteDrag()
    {
        dragging = false;
        ClearHeldItem();
        UpdateMergeHelper();
    }

    static void Report(string message) => DebugEx.LogException(LogModule.GameState, new StrException(message));
}
