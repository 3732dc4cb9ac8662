namespace Kestova.Game.Board;

/// <summary>A merge chain: two items of one level make one of the next.</summary>
public sealed class ChainObject(params ItemObject?[] items)
{
    const int MAX_CONTAINER_RANK = 4;

    readonly ItemObject?[] items = items;

    /// <summary>The chain's id in saves and content.</summary>
    public required string chainName { get; init; }

    public string title { get; init; } = "";

    public ChainType OldChainType => Enum.TryParse<ChainType>(chainName, out var type) ? type : default;

    public InfoPopupDescription infoPopupDescription { get; init; }

    public string infoPopupDescriptionLocKey { get; init; } = "";

    /// <summary>In merge order. An entry is null when the content names an unknown item.</summary>
    public ItemObject?[] currentItems { get; private set; } = items;

    /// <summary>Replaces the items and assigns them to this chain.</summary>
    public void Import(ItemObject?[] newItems)
    {
        currentItems = newItems;
        foreach (var item in newItems) item?.currentItemData.SetChain(this);
    }

    /// <summary>Restores the built-in items.</summary>
    public void Reset() => Import(items);

    public bool CanMerge(int order) => GetItemAt(order + 1) is not null;

    public ItemObject? GetItemAt(int index) => index >= 0 && index < currentItems.Length ? currentItems[index] : null;

    /// <summary>The item's place in this chain, or -1.</summary>
    public int GetItemIndex(ItemData itemData)
    {
        var code = itemData.activeData.itemCode;
        return Array.FindIndex(currentItems, item => item?.currentItemData.itemCode == code);
    }

    /// <summary>A container's rank within its chain, up to 4 for the last one; -1 if the item is not a container.</summary>
    public int GetContainerRank(ItemData itemData)
    {
        if (!IsContainer(itemData)) return -1;
        var containers = Containers();
        float rank = containers.FindIndex(container => container.Order == itemData.Order);
        var share = containers.Count > MAX_CONTAINER_RANK
            ? rank / containers.Count
            : (rank + MAX_CONTAINER_RANK + 1 - containers.Count) / (MAX_CONTAINER_RANK + 1);
        return (int)MathF.Ceiling(share * MAX_CONTAINER_RANK);
    }

    public bool CheckIsLowestTierContainer(ItemData itemData) =>
        IsContainer(itemData) && Containers() is [var lowest, ..] && lowest.Order == itemData.Order;

    public override string ToString() => chainName;

    List<ItemData> Containers() => [.. currentItems.OfType<ItemObject>().Select(static item => item.currentItemData).Where(IsContainer)];

    static bool IsContainer(ItemData item) => item.itemType is ItemType.container or ItemType.containerPredictable;
}

/// <summary>Whether the information popup explains a chain.</summary>
public enum InfoPopupDescription
{
    None,
    Descriptive,
}
