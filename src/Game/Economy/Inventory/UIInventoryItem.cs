using Kestova.Game.Board;

namespace Kestova.Game.Economy;

/// <summary>A stored item as used by the inventory's views. An instance without an item is an empty slot.</summary>
public sealed class UIInventoryItem(Item? item = null)
{
    public const int NULL_ITEM_ID = -1;

    readonly bool isFilled = item is ItemChargeableContainer container && container.IsFilled();

    public ItemData? ItemData { get; } = item?.itemData;

    public int ItemID { get; } = item?.id ?? NULL_ITEM_ID;

    public bool IsMaxLevel { get; } = item is { isMaxLevel: true };

    /// <summary>Whether an order asks for it.</summary>
    public bool goalsCheckmarkIsActive { get; set; } = item is { goalsChecked: true };

    public bool HasItemData => ItemID >= 0;

    /// <summary>Passes the item's sprite to the callback, at once or when it is loaded.</summary>
    public void GetSprite(Action<Sprite?> applySprite)
    {
        if (isFilled) ItemData?.GetChargedSprite(applySprite);
        else ItemData?.GetSprite(applySprite);
    }
}
