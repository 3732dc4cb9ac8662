using Kestova.Game.Config;

namespace Kestova.Game.Board;

/// <summary>A stable reference to a catalogue item, whose data a balance may replace.</summary>
public sealed class ItemObject(ItemData itemData)
{
    readonly ItemData itemData = itemData;

    public ItemData currentItemData { get; set; } = itemData;

    public bool isLocked => currentItemData.locked;

    public bool isBoxed => currentItemData.itemType is ItemType.boxed;

    /// <summary>The effective data: for a locked item, that of the item inside.</summary>
    public ItemData activeData => currentItemData.activeData;

    public void OverrideItemData(ItemData itemData) => currentItemData = itemData;

    public void ResetItemData() => currentItemData = itemData;

    public string GetItemCode() => currentItemData.itemCode;

    /// <summary>The code as fields write it: "Locked fr2", "Boxed fr2", or "fr2".</summary>
    public string GetItemCodeWithExtraParams() => currentItemData switch
    {
        { locked: true } => $"{ResourcesPack.ItemObjectExtraParam.Locked} {GetItemCode()}",
        { itemType: ItemType.boxed } => $"{ResourcesPack.ItemObjectExtraParam.Boxed} {GetItemCode()}",
        _ => GetItemCode(),
    };

    public ItemObject CloneAsLocked() => new(currentItemData.CloneAsLocked(this));

    public ItemObject CloneAsBoxed() => new(currentItemData.CloneAsBoxed(this));
}
