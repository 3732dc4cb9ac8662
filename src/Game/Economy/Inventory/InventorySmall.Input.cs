using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The strip's input: a tap or an upward pull takes an item out, any other drag scrolls.</summary>
public sealed partial class InventorySmall : IClicked, IDragged
{
    /// <summary>The minimum length of a drag that pulls an item out, and the fraction of it that must point upwards.</summary>
    const float Pull = 7, Steep = 0.7f;

    /// <summary>The item that the drag began on.</summary>
    InventoryTile? carried;

    /// <summary>Whether the dragged item has left the strip and is now dragged on the board.</summary>
    bool isTakenOut;

    /// <summary>Limits the refusal to once per press.</summary>
    bool wasRefused;

    IDragged Scrolling => scroll;

    void IClicked.Click(PointerEvent pointer)
    {
        wasRefused = false;
        if (ItemAt(pointer.Position) is { } item) TakeOut(item, isDragging: false);
    }

    void IDragged.BeginDrag(PointerEvent pointer)
    {
        isTakenOut = wasRefused = false;
        carried = ItemAt(Stage.Pointer.Origin);
        if (!TryPull(pointer)) Scrolling.BeginDrag(pointer);
    }

    void IDragged.Drag(PointerEvent pointer)
    {
        if (!isTakenOut && !TryPull(pointer)) Scrolling.Drag(pointer);
    }

    void IDragged.EndDrag(PointerEvent pointer)
    {
        Scrolling.EndDrag(pointer);
        if (isTakenOut) itemDropped.Raise(pointer.Over?.GetAbove<Cell>());
    }

    /// <summary>Measures a slow pull as a whole, and a pull after scrolling from where it began.</summary>
    bool TryPull(PointerEvent pointer)
    {
        if (carried is null || (!IsUpwards(pointer.Delta) && !IsUpwards(pointer.Position - Stage.Pointer.Origin))) return false;
        isTakenOut = TakeOut(carried, isDragging: true);
        if (isTakenOut) Scrolling.EndDrag(pointer);
        return isTakenOut;
    }

    bool TakeOut(InventoryTile tile, bool isDragging)
    {
        // A press that began just before the bag opened must not take an item that the bag shows.
        if (OpenedPopupTracker.anyPopupsOpened) return false;
        if (createFromInventory is null || (isDragging && wasRefused)) return false;
        var result = createFromInventory(tile.InventoryItem, isDragging ? items.IndexOf(tile) : NoSlot, tile.Node.WorldPosition);
        if (result.wasCreated)
        {
            tile.Node.Destroy();
            RemoveTile(tile);
            return true;
        }

        wasRefused = true;
        tile.Refuse();
        UIPoppingAlert.ShowMessage(Stage.Pointer.Position, result.alertType);
        return false;
    }

    InventoryTile? ItemAt(Vector2 point) => IndexAt(point) is >= 0 and var index ? items.ElementAtOrDefault((int)index) : null;

    static bool IsUpwards(Vector2 offset) => offset.Y > Pull && offset.Y > Steep * offset.Length();
}
