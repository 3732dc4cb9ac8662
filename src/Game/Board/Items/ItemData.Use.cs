using System.Text.Json.Serialization;

namespace Kestova.Game.Board;

public sealed partial class ItemData
{
    /// <summary>The item's place in its chain, also for one that is locked or boxed.</summary>
    [JsonIgnore]
    public int Order => itemType switch
    {
        < ItemType.simple or > ItemType.chargeContainerPredictable =>
            throw new ArgumentOutOfRangeException(nameof(itemType), itemType, $"'{itemCode}' is of no known kind."),
        ItemType.boxed when boxedItem is not null => boxedItem.currentItemData.order,
        _ when locked && lockedObject is not null => lockedObject.currentItemData.order,
        _ => order,
    };

    [JsonIgnore] public string ChainName => chain?.chainName ?? "";

    [JsonIgnore] public ChainType OldChainType => chain?.OldChainType ?? default;

    [JsonIgnore] public string code => itemCode;

    /// <summary>The effective data: for a locked item, that of the item inside.</summary>
    [JsonIgnore] public ItemData activeData => locked ? GetLockedData() ?? this : this;

    [JsonIgnore] public int ContainerRank => chain?.GetContainerRank(this) ?? -1;

    [JsonIgnore] public bool isLowestTierContainer => chain?.CheckIsLowestTierContainer(this) ?? false;

    public ItemData? GetLockedData()
    {
        if (!locked) DebugEx.LogException(LogModule.GameState, new InfoException("GetLockedData: Item is not locked!"));
        return lockedData ?? lockedObject?.currentItemData;
    }

    public void SetLockedData(ItemData? data) => lockedData = data;

    public void SetLockedObject(ItemObject? obj)
    {
        lockedObject = obj;
        lockedData = obj?.currentItemData;
    }

    public ItemObject? GetLockedObject() => lockedObject;

    public ItemObject? GetBoxedItem() => boxedItem;

    /// <summary>Assigns the chain and looks up this item's position in it.</summary>
    public void SetChain(ChainObject chain)
    {
        this.chain = chain;
        order = Array.FindIndex(chain.currentItems, item => item?.currentItemData == this);
    }

    /// <summary>Whether both are the same item, locked or not.</summary>
    public bool CompareChainAndOrder(ItemData other) => activeData.ChainName == other.activeData.ChainName && activeData.Order == other.activeData.Order;
}
