using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Albums;

public enum CollectionsItemState
{
    /// <summary>The player has never had the item.</summary>
    hidden,
    readyForClaim,
    claimed,
}

/// <summary>One entry of the collections: a level of a chain, and the reward for discovering it.</summary>
public sealed class CollectionsItemData(string claimChainName, int claimLevel, ItemPack rewardItemPack)
{
    public string claimChainName { get; } = claimChainName;

    /// <summary>From 1.</summary>
    public int claimLevel { get; } = claimLevel;

    public ItemPack rewardItemPack { get; } = rewardItemPack;

    public int Order => claimLevel - 1;

    /// <summary>Set by <see cref="CollectionsDataObject.Init"/>, which drops the entries that have none.</summary>
    public ItemObject itemObjectForClaim { get; internal set; } = null!;

    public CollectionsItemState state { get; internal set; }
}

/// <summary>A card: the entries of a few chains that belong together.</summary>
public sealed record CollectionsConfigItemsCategoryElement(
    string elementLocalizationKey, string elementIcon, string elementLockedIcon, List<CollectionsItemData> Items)
{
    public int ClaimedCount => Items.Count(static item => item.state is CollectionsItemState.claimed);

    public bool HasCTA => Items.Exists(static item => item.state is CollectionsItemState.readyForClaim);

    public bool IsStarted => Items.Exists(static item => item.state is not CollectionsItemState.hidden);

    public bool IsCompleted => IsStarted && ClaimedCount == Items.Count;

    /// <summary>Never 0 once anything is claimed.</summary>
    public int Percent => ClaimedCount == 0 ? 0 : Math.Max(1, (int)MathF.Round(100f * ClaimedCount / Items.Count));
}

public sealed record CollectionsConfigItemsCategory(string localizationKey, List<CollectionsConfigItemsCategoryElement> elements);
