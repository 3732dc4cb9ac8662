using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    IEnumerable<ItemObject> AllItems => runtimeItemObjects.Concat(customItemObjects);

    /// <summary>The plain item of that code, never a locked or boxed variant.</summary>
    public ItemObject? GetItemObjectByCode(string? itemCode) =>
        AllItems.FirstOrDefault(item => item is { isLocked: false, isBoxed: false } && item.GetItemCode() == itemCode);

    /// <summary>The item at that place of a chain, or its locked or boxed variant. A miss is logged.</summary>
    /// <param name="skipBoxed">False to get the item in its box.</param>
    public ItemObject? GetItemObject(string chainName, int order, bool locked, bool skipBoxed)
    {
        var found = AllItems.FirstOrDefault(item => item.isLocked == locked && item.isBoxed != skipBoxed
            && item.currentItemData.ChainName == chainName && item.currentItemData.Order == order);
        if (found is null) DebugEx.LogException(LogModule.Configs, new ResourcesException(chainName, order, locked, skipBoxed));
        return found;
    }

    public ItemData? GetItemData(string chainName, int order) => GetItemObject(chainName, order, locked: false, skipBoxed: true)?.currentItemData;

    /// <summary>Finds an item by its name in field files, such as "Locked fr2".</summary>
    public ItemObject? GetItemObjectByItemCodeWithExtraParams(string assetName) =>
        AllItems.FirstOrDefault(item => item.GetItemCodeWithExtraParams() == assetName);

    public bool HasItemObjectWithItemCodeWithExtraParams(string objectName) => GetItemObjectByItemCodeWithExtraParams(objectName) is not null;

    public ChainObject[] GetChainObjects() => runtimeChainObjects;

    public bool TryGetChain(string chainName, [NotNullWhen(true)] out ChainObject? chainObject)
    {
        chainObject = Array.Find(runtimeChainObjects, chain => chain.chainName == chainName);
        return chainObject is not null;
    }

    public string? GetChainNameByItemCode(string itemCode) => Place(itemCode).Chain?.chainName;

    /// <summary>The item's place in its chain, or -1.</summary>
    public int GetChainOrderByItemCode(string itemCode) => Place(itemCode).Order;

    public Sprite? GetClientImage(string clientName)
    {
        if (Array.Find(clients, client => client.Name == clientName) is { } found) return found;
        DebugEx.LogError(LogModule.Configs, $"[ResourcesPack] Client image not found: {clientName}");
        return iconUnknown;
    }

    (ChainObject? Chain, int Order) Place(string itemCode)
    {
        foreach (var chain in runtimeChainObjects)
        {
            var order = Array.FindIndex(chain.currentItems, item => item?.GetItemCode() == itemCode);
            if (order >= 0) return (chain, order);
        }

        return (null, -1);
    }

    /// <summary>Reports a requested item that doesn't exist.</summary>
    public sealed class ResourcesException(string chainName, int order, bool locked, bool skipBoxed)
        : Exception($"OBJECT NOT FOUND:  Chain IDX: {chainName} // ChainType: {chainName} // order: {order} // locked: {locked} // skipBoxed: {skipBoxed}");
}
