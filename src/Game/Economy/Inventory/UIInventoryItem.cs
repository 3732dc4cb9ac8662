using Kestova.Game.Board;

namespace Kestova.Game.Economy;

/// <summary>What the inventory shows of an item that lies in it.</summary>
public sealed record UIInventoryItem(ItemData? ItemData, int ItemID)
{
    public const int NULL_ITEM_ID = -1;

    public bool HasItemData => ItemID >= 0;
}
