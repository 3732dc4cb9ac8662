/*
 * Declares the changes to what is saved for one field and for the inventory. Apart from
 * UpdateCoordinates, which takes the item itself, entries are addressed by item id, so callers
 * need no board view of the item to change its entry.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Progress;

public sealed partial class GameStateSave
{
    public void AddItem(int id, int order, bool isLocked, int gemsCost, ItemType itemType, string chainType, Int2 coordinates, bool isFtue, bool isItBubble, int stimulusChestEpisode) => throw new NotImplementedException();

    public void RemoveBubbleByID(int id) => throw new NotImplementedException();

    public bool UpdateCoordinates(Item item, Int2 coordinates) => throw new NotImplementedException();

    public void RemoveByID(int id) => throw new NotImplementedException();

    public void MoveToInventoryByID(int id, int pos, bool fromField) => throw new NotImplementedException();

    public void MoveFromInventoryByID(int id) => throw new NotImplementedException();

    /// <summary>
    /// The result may be null, and SetItemData accepts null, so it can be passed on there
    /// unchecked.
    /// </summary>
    public ItemDataSave? RemoveItemDataByID(int id) => throw new NotImplementedException();

    public void SetItemData(ItemDataSave? dataSave) => throw new NotImplementedException();

    public void Save() => throw new NotImplementedException();

    public void ResetSave() => throw new NotImplementedException();

    public void DeleteFieldSave() => throw new NotImplementedException();
}
