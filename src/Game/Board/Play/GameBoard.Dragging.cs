using System.Numerics;
using Kestova.Game.Audio;

namespace Kestova.Game.Board;

/// <summary>Picking up and dragging items.</summary>
public sealed partial class GameBoard
{
    /// <summary>No inventory slot.</summary>
    const int NoSlot = -1;

    /// <summary>The drag threshold, as a fraction of half the screen's width.</summary>
    const float DragThreshold = 0.01f;

    /// <summary>The item that is held, from press to release.</summary>
    Item? selectedItem;

    /// <summary>The inventory slot that the held item came from.</summary>
    int draggingItemInventoryPos = NoSlot;

    Routine? dragRoutine;
    Vector2 dragStart;
    Cell? litCell, pointedCell;

    /// <summary>The item being dragged, if any.</summary>
    public Item? draggedItem => dragging ? selectedItem : null;

    /// <summary>Whether the held item is being dragged.</summary>
    public bool dragging { get; private set; }

    static Pointer Pointer => Stage.Pointer;

    public void OnPointerDownToCell(Cell? cell)
    {
        if (inputLocked || selectedItem is not null) return;
        dragging = false;
        if (cell is not { selectable: true, item: { } item }) return;
        if (item != previousSelectedItem)
        {
            UnselectCurrentItem();
            SoundController.PlaySound(Tracks.ItemSelected);
            ShowInformation(item);
        }

        selectedItem = item;
        HighlightCell(cell);
        Stage.Tweens.StopAll(item.Node, finish: true);
        if (item.isLocked) return;
        StartDraggingProcess();
        ClearSuggestedMerge();
    }

    /// <summary>Stops the drag; the item stays held until the pointer is released.</summary>
    public void BreakDrag()
    {
        dragging = false;
        StopDragRoutine();
        HighlightCell(null);
    }

    void StartDraggingProcess()
    {
        StopDragRoutine();
        dragStart = Pointer.Position;
        dragRoutine = Run(Drag());
        selectedItem?.TryToHideBackgroundAnimation();
        boosterHighlighter.TryShow(constructor.cells, selectedItem);
    }

    void StopDragRoutine()
    {
        dragRoutine?.Stop();
        dragRoutine = null;
    }

    /// <summary>Runs before drawing, so that the item doesn't lag behind the pointer.</summary>
    IEnumerator<Wait> Drag()
    {
        pointedCell = litCell;
        while (Pointer.IsDown)
        {
            FollowPointer();
            yield return Wait.NextFrame;
        }

        BreakDrag();
    }

    void FollowPointer()
    {
        if (!dragging && ExceedsDragThreshold()) Lift();
        if (!dragging || selectedItem is not { } item) return;
        item.Node.WorldPosition = Stage.Screen.ToWorld(Pointer.Position);
        PointAt(Pointer.Over?.GetAbove<Cell>(), item);
    }

    /// <summary>The distance is in canvas units and the limit in pixels, which allows for less precise touches on small screens.</summary>
    bool ExceedsDragThreshold() =>
        Vector2.Distance(dragStart, Pointer.Position) / (Node.GetAbove<Canvas>()?.Factor ?? 1) > DragThreshold * Stage.Screen.Size.X / 2;

    void Lift()
    {
        dragging = true;
        HideSelection(resetItem: false);
        selectedItem?.Pop(true);
    }

    /// <summary>Highlights the cell under the pointer if the item can be dropped there.</summary>
    void PointAt(Cell? cell, Item item)
    {
        if (pointedCell == cell) return;
        pointedCell = cell;
        var canDrop = cell?.item is not { } other
            || other == item
            || other.interactable
            || MergeSuggestionHelper.CanMerge(item.itemData, other.itemData);
        HighlightCell(canDrop ? cell : null);
    }

    void HighlightCell(Cell? cell)
    {
        if (litCell == cell) return;
        if (litCell is not null) litCell.IsLit = false;
        litCell = cell;
        if (cell is not null) cell.IsLit = true;
    }

    /// <summary>Cancels a press when the board goes away; a held item would block all further picking.</summary>
    void ReleaseImmediately()
    {
        if (selectedItem is { isAlive: true } item && dragging)
        {
            LeaveInventory(item);
            if (item.Cell is null) PlaceItemToInventory(item, draggingItemInventoryPos, alreadyCreated: false);
            else item.Pop(false);
        }

        BreakDrag();
        ClearHeldItem();
    }

    void ClearHeldItem()
    {
        selectedItem?.TryToStartBackgroundAnimation();
        selectedItem = null;
        draggingItemInventoryPos = NoSlot;
        boosterHighlighter.Hide();
    }
}
