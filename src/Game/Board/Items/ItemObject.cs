using Kestova.Game.Config;

namespace Kestova.Game.Board;

/// <summary>
/// One item of the catalogue. It outlives its description, which a balance may replace for a while, so whoever means the
/// item keeps hold of this.
/// </summary>
public sealed class ItemObject(ItemData itemData)
{
    readonly ItemData itemData = itemData;

    public ItemData currentItemData { get; set; } = itemData;

    public bool isLocked => currentItemData.locked;

    public bool isBoxed => currentItemData.itemType is ItemType.boxed;

    /// <summary>The description of what counts: for a locked item, that behind the lock.</summary>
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
