using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Screens;

namespace Kestova.Game.Progress;

/// <summary>Counting the player's items. An item's value is the number of base items merged into it.</summary>
public sealed partial class GameState
{
    /// <summary>How many of an item the player has for orders. On an activity's board, only that board's items count.</summary>
    public int CountInAllSavedData(ItemData item)
    {
        var count = CountInSavedData(gameStateSave.field, item);
        return GameplayInterfaceManager.state is GameplayInterfaceState.Main ? count + CountInSavedData(gameStateSave.Inventory, item) : count;
    }

    public static int CountInSavedData(List<ItemDataSave> savedData, ItemData item)
    {
        var isSuch = SavedAs(item);
        return savedData.Count(entry => isSuch(entry) && IsUsable(entry));
    }

    /// <summary>The items in the main fields' rewards box, converted to saved items.</summary>
    public List<ItemDataSave> GetRewardBoxItems() => getMainRewardsBoxData().items.ConvertAll(item => new ItemDataSave
    {
        chainName = item.chainName,
        order = item.order,
        itemType = KindOf(item.chainName, item.order),
    });

    /// <summary>The worth of a chain's items on the board. Containers count until they are empty.</summary>
    public int SjItemsValueOnField(string chainName)
    {
        var value = 0;
        foreach (var item in fieldItems)
        {
            if (item.chainName != chainName || !item.interactable || item is ItemFiniteContainer { hasCapacity: false }) continue;
            value += ValueOf(item.itemData.Order);
        }

        return value;
    }

    /// <summary>The worth of a chain's items on the season's board, in the inventory and in the rewards box.</summary>
    public int FlashSaleItemValueStored(string chainType) => GetSeasonHoldings(withRewardBox: true)
        .Where(entry => entry.chainName == chainType && IsUsable(entry)).SumUpToLimit(static entry => ValueOf(entry.order));

    /// <summary>Finds configured items; those that don't exist are logged and left out.</summary>
    public ItemData[] ConvertItemsFromConfig(ConfigItemID[]? items)
    {
        var found = new List<ItemData>();
        foreach (var item in items ?? [])
        {
            if (FindChain(item.GetChainName())?.GetItemAt(item.level - 1) is { } known) found.Add(known.currentItemData);
            else Log.Error($"There is no item {item.level} in the chain '{item.GetChainName()}'.");
        }

        return [.. found];
    }

    /// <summary>Tells whether a saved item is shown as this one. Those from above their chain's end are shown as its last one.</summary>
    static Predicate<ItemDataSave> SavedAs(ItemData item)
    {
        var (name, order) = (item.ChainName, item.Order);
        var isLast = ResourcesPack.instance.TryGetChain(name, out var chain) && order == chain.currentItems.Length - 1;
        return entry => entry.chainName == name && (entry.order == order || (isLast && entry.order > order));
    }

    static bool IsUsable(ItemDataSave entry) => entry.IsFree && entry.itemType is not ItemType.boxed;

    /// <summary>A damaged save may hold any order.</summary>
    static int ValueOf(int order) => order is >= 0 and < 31 ? 1 << order : 0;

    /// <summary>What the player has for the season's orders, also while the board of an activity is loaded.</summary>
    List<ItemDataSave> GetSeasonHoldings(bool withRewardBox)
    {
        var field = gameStateSave.questIdx == SeasonFieldId ? gameStateSave.field : new GameStateSave(SeasonFieldId).GetFieldData();
        return [.. Inventory, .. field, .. withRewardBox ? GetRewardBoxItems() : []];
    }

    ItemType KindOf(string chainName, int order)
    {
        var chain = FindChain(chainName);
        if (chain?.GetItemAt(order) is { } item) return item.currentItemData.itemType;
        DebugEx.LogException(LogModule.GameState, chain switch
        {
            null => $"Not found chain for item {chainName}",
            _ when order >= chain.currentItems.Length => $"Invalid item for chain {chainName} and order {order}",
            _ => $"Null item in chain {chainName} and order {order}",
        });
        return ItemType.simple;
    }
}
