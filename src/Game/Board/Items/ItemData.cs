using System.Text.Json.Serialization;

namespace Kestova.Game.Board;

/// <summary>Describes one item of the catalogue: its chain, its kind, what it holds, costs and looks like.</summary>
public sealed class ItemData
{
    [JsonIgnore] public ChainObject? chain;
    public string itemCode = "";
    public int order = -1;
    public bool locked;
    public ItemType itemType;
    public string title = "";
    public FieldGroup fieldGroup;

    /// <summary>The item's place in its chain, also for one that is locked or boxed.</summary>
    [JsonIgnore] public int Order => order;

    [JsonIgnore] public string ChainName => chain?.chainName ?? "";
}

/// <summary>Keeps the description of an item that is in force, which content and balance may replace.</summary>
public sealed class ItemObject(ItemData? itemData = null)
{
    public ItemData? currentItemData { get; set; } = itemData;

    public string GetItemCode() => currentItemData?.itemCode ?? "";
}
