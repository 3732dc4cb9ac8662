using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Moving items between the board and the inventory.</summary>
public sealed partial class GameBoard
{
    /// <summary>Raised when an item moves to an inventory slot without going through the inventory bar.</summary>
    public event Action<Item, int>? moveToInventory;

    /// <summary>Moves an inventory item to the board, either as the dragged item or onto the first free cell.</summary>
    /// <param name="dragInvPos">The slot that it is dragged from; -1 after a tap.</param>
    /// <param name="initialPos">The world position that it flies in from.</param>
    public CreateItemResult CreateFromInventory(UIInventoryItem iItem, int dragInvPos, Vector2 initialPos)
    {
        var freeCell = FindFreeCell();
        var isWrongField = !BelongsHere(iItem);
        if (isWrongField || (dragInvPos == NoSlot && freeCell is null) || gameState.GetItemFromInventory(iItem) is not { } item)
        {
            SoundController.PlaySound(Tracks.Refused);
            return new(false, isWrongField ? AlertType.wrongField : AlertType.boardFull);
        }

        SoundController.PlaySound(Tracks.ItemPlaced);
        (item as ItemFiniteContainer)?.TryToHideClock();
        if (dragInvPos == NoSlot) return PlaceFromInventory(item, freeCell!, initialPos);

        selectedItem = item;
        dragging = true;
        draggingItemInventoryPos = dragInvPos;
        StartDraggingProcess();
        return new(true);
    }

    /// <summary>Sends an item of the board into the inventory.</summary>
    /// <param name="alreadyCreated">The inventory shows it there already.</param>
    public void PlaceItemToInventory(Item item, int pos, bool alreadyCreated)
    {
        Stage.Tweens.StopAll(item.Node);
        item.Node.Scale = default;
        item.Cell?.SetItem(null);
        item.SetCell(null, false);
        gameState.ItemToInventory(item, pos);
        onCellSelected?.Invoke(null);
        selectedItem?.Unselect();
        if (!alreadyCreated) moveToInventory?.Invoke(item, pos);
        HideSelection(resetItem: false);
        item.ReturnToPool();
        SoundController.PlaySound(Tracks.ItemPlaced);
        FTUEFirstController.TryCallAfterMoveItemToInventory();
    }

    public void MoveItemInsideInventory(int itemID, int index) => gameState.MoveItemInsideInventory(itemID, index);

    /// <summary>An item dragged out of the inventory stays saved there until it is dropped, since it has no cell meanwhile.</summary>
    void LeaveInventory(Item item)
    {
        if (item.Cell is null) gameState.ItemFromInventory(item);
    }

    CreateItemResult PlaceFromInventory(Item item, Cell cell, Vector2 initialPos)
    {
        LeaveInventory(item);
        gameState.TryMerge(cell, item);
        SelectCell(cell);
        Stage.Tweens.StopAll(item.Node, finish: true);
        if (!gameState.ForceUpdateCoordinates(item)) return new(false, AlertType.boardFull);
        item.StartSpawnFx(initialPos);
        item.TryToStartBackgroundAnimation();
        return new(true);
    }

    /// <summary>Common items may go anywhere, all others only onto their own field.</summary>
    bool BelongsHere(UIInventoryItem stored)
    {
        if (stored.ItemData is not { } item) return false;
        var group = item.ChainName == nameof(ChainType.stimulusChest) && gameState.GetInventoryItemSave(stored.ItemID) is { } save
            ? ItemStimulusChest.ConvertEpisodeToFieldType(save.stimulusChestEpisode)
            : item.fieldGroup;
        return group.Type == FieldGroup.FIELD_TYPE_COMMON || group == CurrentLevelObject?.fieldGroup;
    }

    Cell? FindFreeCell()
    {
        foreach (var cell in constructor.cells)
        {
            if (cell is { isEmpty: true }) return cell;
        }

        return null;
    }
}
