using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>How items move between the field and the inventory.</summary>
public sealed partial class GameState
{
    public void ItemToInventory(Item item, int place) => throw new NotImplementedException();

    public void ItemFromInventory(Item item) => throw new NotImplementedException();

    public void MoveItemInsideInventory(int itemID, int place) => throw new NotImplementedException();

    /// <summary>Makes the board's view of a stored item, which stands on no cell yet.</summary>
    public Item? GetItemFromInventory(UIInventoryItem inventoryView) => throw new NotImplementedException();

    public ItemDataSave? GetInventoryItemSave(int id) => throw new NotImplementedException();
}
