using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>How items come and go.</summary>
public sealed partial class GameState
{
    /// <summary>Makes every item there is. None when there is nothing to make, or no cell for a new one.</summary>
    /// <param name="runtime">False while a field or the inventory is built.</param>
    /// <param name="container">The layer on which the item is drawn.</param>
    /// <param name="sourcePos">From where it flies in, in the world.</param>
    /// <param name="newObject">False for an item that is saved already, under <paramref name="id"/>.</param>
    /// <param name="episode">-1 for the current one.</param>
    public Item? AddItem(
        ItemData? itemData,
        bool isLocked,
        Cell? targetCell,
        bool runtime,
        Node container,
        Vector2? sourcePos = null,
        bool newObject = true,
        int id = -1,
        bool isFtue = false,
        bool isItBubble = false,
        int episode = -1,
        bool createdByMerge = false) => throw new NotImplementedException();

    /// <summary>Takes an item out of the game. Its cell is left to the caller.</summary>
    /// <param name="mergePos">Where it vanishes to; its own place when none is given.</param>
    public void RemoveItem(Item item, Vector2? mergePos = null, bool skipAnimation = false) => throw new NotImplementedException();

    /// <summary>Clears the board and leaves the save as it is.</summary>
    public void DestroyItemsFromField() => throw new NotImplementedException();

    public void ReturnToPoolFieldsItems() => DestroyItemsFromField();

    public Item? Unlock(Item item) => throw new NotImplementedException();

    public void Unboxing(Cell cell) => throw new NotImplementedException();

    /// <summary>Opens the boxes beside a cell.</summary>
    public void TryUnboxing(Cell mergedCell) => throw new NotImplementedException();

    /// <summary>Brings back an item that was sold.</summary>
    public Item? UndoItem(ItemDataSave dataSave, ItemData itemData, Cell cell) => throw new NotImplementedException();

    public ItemDataSave? RemoveItemDataWithCopy(Item item) => throw new NotImplementedException();

    public void DropRewardsItem(RewardItemData data, Cell cell, Vector2 sourceAnimationPosition) => throw new NotImplementedException();

    public int GetUnicID() => throw new NotImplementedException();

    /// <summary>False when the item isn't saved on this field.</summary>
    public bool ForceUpdateCoordinates(Item item) => throw new NotImplementedException();
}
