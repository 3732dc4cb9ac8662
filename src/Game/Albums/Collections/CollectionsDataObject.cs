using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Albums;

/// <summary>The item collections. Only the claims are stored; what can be claimed follows from the items that the player has had.</summary>
public sealed class CollectionsDataObject(IReadOnlyList<CollectionsConfigItemsCategory> categories)
{
    const string Key = "CollectionsItemsRewardsConfig.claimedCollectionsItems", OldKey = "ProfileStorage_claimed_collections_items";

    ItemsHashSet claimedItems = [];

    /// <summary>Raised when an entry has become claimable or was claimed.</summary>
    public event Action? Changed;

    public IReadOnlyList<CollectionsConfigItemsCategory> GetCategories() => categories;

    public IEnumerable<CollectionsItemData> GetItems() => Cards.SelectMany(static card => card.Items);

    IEnumerable<CollectionsConfigItemsCategoryElement> Cards => categories.SelectMany(static category => category.elements);

    /// <summary>Links the entries to their items. One without an item is logged and left out.</summary>
    public void Init(IEnumerable<ItemObject> allItemObjects, Func<string, int, bool> wasItemReceived)
    {
        claimedItems = DataStorage.GetObject<ItemsHashSet>(Key, JsonUtil.SerializerMode.Default, false) ?? LoadOldForm();
        var items = allItemObjects
            .Where(static item => item.currentItemData is { locked: false, itemType: not (ItemType.rewardsBox or ItemType.boxed) })
            .ToLookup(static item => (item.currentItemData.ChainName, item.currentItemData.Order));

        foreach (var entry in GetItems())
        {
            if (items[(entry.claimChainName, entry.Order)].FirstOrDefault() is { } item) entry.itemObjectForClaim = item;
            else Log.Error(new InfoException($"[CollectionsInitialization] Something wrong with chain: {entry.claimChainName}"));
            if (wasItemReceived(entry.claimChainName, entry.Order)) Open(entry);
        }

        foreach (var card in Cards) card.Items.RemoveAll(static entry => entry.itemObjectForClaim is null);
    }

    public bool HaveNotClaimedItems() => Cards.Any(static card => card.HasCTA);

    /// <summary>Call it when the player has an item for the first time.</summary>
    public void ChangeItemStateToOpen(string chainType, int order)
    {
        foreach (var entry in Find(chainType, order)) Open(entry);
        Changed.Raise();
    }

    /// <summary>Pays the entry's reward, which flies from the node. Returns false if it can't be claimed.</summary>
    public bool ClaimItem(CollectionsItemData entry, Node from)
    {
        if (entry.state is not CollectionsItemState.readyForClaim) return false;
        RewardDistributor.GrantWithFlight([entry.rewardItemPack], new(EnumCurrencySourceType.Collections, EnumCurrencySource.Collections), from, () =>
        {
            claimedItems.Add(entry.claimChainName, entry.Order);
            DataStorage.SetObject(Key, claimedItems, false);
            foreach (var same in Find(entry.claimChainName, entry.Order)) same.state = CollectionsItemState.claimed;
        });

        var top = GetItems().Last(other => other.claimChainName == entry.claimChainName);
        AnalyticsHub.Report(() => new EventCollectionClaimed(entry.itemObjectForClaim.GetItemCode(), top.state is CollectionsItemState.claimed));
        EventTabCollectionExit.SaveClaimingItemsRewards();
        Changed.Raise();
        return true;
    }

    /// <summary>A chain may stand on several cards.</summary>
    IEnumerable<CollectionsItemData> Find(string chain, int order) => GetItems().Where(entry => entry.claimChainName == chain && entry.Order == order);

    void Open(CollectionsItemData entry) =>
        entry.state = claimedItems.Contains(entry.claimChainName, entry.Order) ? CollectionsItemState.claimed : CollectionsItemState.readyForClaim;

    /// <summary>Older games kept the claims by name.</summary>
    static ItemsHashSet LoadOldForm()
    {
        if (DataStorage.GetObject<ClaimedCollectionsItems>(OldKey, JsonUtil.SerializerMode.Fast, deviceSpecific: false) is not { } old) return [];

        var claims = new ItemsHashSet();
        foreach (var item in old.configItemIDs)
        {
            item.Parse();
            claims.Add(item.chain, item.order);
        }

        DataStorage.DeleteKey(OldKey);
        DataStorage.SetObject(Key, claims, false);
        DataStorage.Save(false);
        return claims;
    }

    sealed class ClaimedCollectionsItems
    {
        public ConfigItemID[] configItemIDs = [];
    }
}
