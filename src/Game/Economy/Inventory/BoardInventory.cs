/*
 * Wires the scene's board, inventory strip and inventory popup together through callbacks and
 * events. Started makes the connections once; afterwards an item dropped on the strip goes through
 * Store, one tapped in the popup through PutOnBoard, and one dragged out of the strip through
 * DropOnBoard. Update keeps the strip's gap in step with the item being dragged on the board.
 */
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Connects the board and the inventory, so that items can move between them.</summary>
public sealed class BoardInventory(GameplayScene scene) : Component
{
    /// <summary>The time that a dropped item takes to reach its slot.</summary>
    const float ArrivalTime = 0.5f;

    GameBoard Board => scene.board;

    InventorySmall Strip => scene.inventorySmall;

    InventoryPopup Popup => scene.inventoryPopup;

    protected override void Created() => Node.Add(Popup);

    /// <summary>Runs once the rest of the scene has been created.</summary>
    protected override void Started()
    {
        Popup.Init(PutOnBoard, Strip.MoveItem);
        Popup.slots.Grown += Strip.ShowCapacity;
        Popup.onHide += scene.gameState.FtueStorageCheck;
        Strip.Init(Board.CreateFromInventory, Popup.Show);
        // Popup.Init must have run by now: it clamps the saved capacity to the configured range,
        // and SetInventory draws that many places.
        Strip.SetInventory(scene.gameState.InitInventory());
        Strip.inventoryMoved += Board.MoveItemInsideInventory;
        Strip.itemDropped += DropOnBoard;
        Board.moveToInventory += Strip.AddItem;
        Board.tryAddForSmallInventory = Store;
        scene.gameState.InventoryUpdated = Strip.RemoveGoalsItems;
        scene.goalsController.onGoalsUpdated += Strip.UpdateItemsState;
        scene.locks.Add(LockUIFlags.InventorySmall, SetLocked);
    }

    protected override void Update() => Strip.ShowGap(Board.draggedItem);

    void SetLocked(bool isLocked)
    {
        Strip.SetInteractable(!isLocked);
        InventorySmallWindow.SetBlock(isLocked);
    }

    bool Store(Item item)
    {
        if (Strip.TryAddItem(item, out var index))
        {
            // TryAddItem has already inserted the tile at this index, which alreadyCreated tells
            // the board.
            Board.PlaceItemToInventory(item, index, alreadyCreated: true);
            return true;
        }

        SoundController.PlaySound(Tracks.Refused);
        return false;
    }

    CreateItemResult PutOnBoard(UIInventoryItem item)
    {
        var result = Board.CreateFromInventory(item, -1, default);
        // The popup's grid removes only its own tile, so the strip's tile for the same item goes
        // here; a refused item stays in both.
        if (result.wasCreated) Strip.RemoveItem(item.ItemID);
        return result;
    }

    void DropOnBoard(Cell? cell)
    {
        Board.PointerUp(cell);
        Motions.After(ArrivalTime, scene.gameState.FtueStorageCheck).Of(Node);
    }
}
