using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>
/// The side job and workshop rewards of one balance: several sets for winners, one per occurrence, and one set for other players.
/// </summary>
public sealed record ActivitiesRewardsContainer(string rewardsID, IReadOnlyList<ListItemPack> winRewards, IReadOnlyList<ListItemPack> loseRewards)
{
    public ActivitiesRewardsContainer(string rewardsID, RemoteActivitiesRewards rewards)
        : this(rewardsID, [.. rewards.winRewards.Select(SetOf)], [SetOf(rewards.loseRewards)]) { }

    /// <summary>One list of rewards for each episode.</summary>
    static ListItemPack SetOf(ItemPack[][] episodes) =>
        new() { nestedList = [.. episodes.Select(static items => new ItemsList { items = [.. items] })] };
}

/// <summary>The remote format of side job and workshop rewards: the winners' by set and episode, the others' by episode.</summary>
public sealed class RemoteActivitiesRewards
{
    public ItemPack[][][] winRewards = [];
    public ItemPack[][] loseRewards = [];
}
