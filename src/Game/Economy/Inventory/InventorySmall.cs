using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Game.Economy;

/// <summary>The inventory strip below the board, with a button for the full inventory. Items can be dragged in and out.</summary>
public sealed partial class InventorySmall : Component
{
    /// <summary>No slot.</summary>
    const int NoSlot = -1;

    readonly List<InventoryTile> items = [];
    Func<UIInventoryItem, int, Vector2, CreateItemResult>? createFromInventory;
    Action<Func<UIInventoryItem[]>>? openInventoryPopup;

    /// <summary>Raised when an item has moved to another slot.</summary>
    public event Action<int, int>? inventoryMoved;

    /// <summary>Raised when an item dragged out of the strip is released, with the cell under it or null.</summary>
    public event Action<Cell?>? itemDropped;

    /// <summary>The tiles, from left to right.</summary>
    public IReadOnlyList<InventoryTile> Items => items;

    /// <param name="createFromInventory">Puts an item on the board: asked with its place here, or -1 after a tap, and where it lies in the world.</param>
    /// <param name="openInventoryPopup">Shows the whole inventory.</param>
    public void Init(Func<UIInventoryItem, int, Vector2, CreateItemResult> createFromInventory, Action<Func<UIInventoryItem[]>> openInventoryPopup) =>
        (this.createFromInventory, this.openInventoryPopup) = (createFromInventory, openInventoryPopup);

    /// <summary>Replaces the shown items. Their board views aren't needed afterwards.</summary>
    public void SetInventory(Item[] stored)
    {
        foreach (var tile in items) tile.Node.Destroy();
        items.Clear();
        foreach (var item in stored)
        {
            var tile = Insert(item, items.Count);
            tile.Node.Position = PositionOf(items.Count - 1);
            item.ReturnToPool();
        }

        Arrange();
    }

    /// <summary>Shows an item that the board has put into the inventory.</summary>
    public void AddItem(Item item, int index)
    {
        var tile = Insert(item, Math.Clamp(index, 0, items.Count));
        tile.Node.WorldPosition = item.Node.WorldPosition;
        Arrange();
    }

    /// <summary>Stores an item dropped on the strip, if it may be stored and there is room.</summary>
    /// <param name="index">The item's slot; -1 if it was refused.</param>
    public bool TryAddItem(Item? releasedItem, out int index)
    {
        index = NoSlot;
        if (!CanTake(releasedItem)) return false;
        index = IndexUnderPointer;
        gap = NoSlot;
        AddItem(releasedItem, index);
        Reveal(index);
        return true;
    }

    public void MoveItem(UIInventoryItem item, int index)
    {
        if (Find(item.ItemID) is not { } tile)
        {
            DebugEx.LogException(LogModule.GameState, new InfoException("InventorySmallWindow. Can't move item, that not exists in the inventory"));
            return;
        }

        items.Remove(tile);
        items.Insert(Math.Min(index, items.Count), tile);
        Arrange();
        inventoryMoved.Raise(item.ItemID, index);
    }

    public void RemoveItem(int itemId)
    {
        if (Find(itemId) is { } tile) Remove(tile);
    }

    /// <summary>Removes the tiles of items that an order has consumed.</summary>
    public void RemoveGoalsItems(List<ItemDataSave> dataSaves)
    {
        foreach (var tile in items.FindAll(tile => !dataSaves.Exists(save => save.id == tile.InventoryItem.ItemID))) Remove(tile);
        foreach (var save in dataSaves)
        {
            if (Find(save.id) is not null) continue;
            Log.Error(new InfoException(
                $"Item id: {save.id} itemType {save.itemType} chainType {save.chainName} order {save.order} "
                + $"coordinates {save.coordinates} NOT FOUND!"));
        }
    }

    /// <summary>Marks what an order asks for. Only the seasons' orders take from the inventory.</summary>
    public void UpdateItemsState(List<Goal> goalsToUpdate)
    {
        if (GameplayInterfaceManager.state is not GameplayInterfaceState.Main) return;
        foreach (var tile in items)
        {
            if (tile.InventoryItem.ItemData is { } item) tile.SetWanted(goalsToUpdate.Exists(goal => goal.Wants(item)));
        }
    }

    bool CanTake([NotNullWhen(true)] Item? item) =>
        item is { isInited: true, isLocked: false, isItBubble: false, chainName: not nameof(ChainType.rewardsBox) }
            and not ItemFiniteContainer { openInProgress: true }
        && Node.Active && !InventorySmallWindow.block && items.Count < InventorySlots.Capacity;

    InventoryTile Insert(Item item, int index)
    {
        var tile = InventoryTile.Build(new(item), Side, new(0, 0.5f));
        items.Insert(index, tile);
        content.Add(tile.Node);
        return tile;
    }

    void Remove(InventoryTile tile)
    {
        tile.Leave();
        RemoveTile(tile);
    }

    void RemoveTile(InventoryTile tile)
    {
        items.Remove(tile);
        Arrange();
    }

    InventoryTile? Find(int id) => items.Find(tile => tile.InventoryItem.ItemID == id);
}
