/*
 * Mirrors the runtime challenge pools and reward tiers as plain data, nested from season to pool
 * to pair to item. Items are code strings here, whereas the runtime types hold resolved item
 * objects.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>A season's challenges in their file format, with items given by code.</summary>
public sealed class SeasonChallengesConfigEntry
{
    /// <summary>
    /// A list that the data leaves out stays null rather than empty, so readers must allow for
    /// both.
    /// </summary>
    public SeasonChallengesPool[]? mainPools;
    public SeasonChallengesPool? fillerPool;
    public string[]? rewards1;
    public string[]? rewards2;
    public SeasonChallengesReward[]? rewardsPattern;
}

public sealed class SeasonChallengesPool
{
    public SeasonChallengesPoolPair[]? elements;
}

public sealed class SeasonChallengesPoolPair
{
    public SeasonChallengesGoal[]? items;
}

public sealed class SeasonChallengesGoal
{
    public string itemCode = "";
    public int amount;
    public int eCost;
}

public sealed class SeasonChallengesReward : ICheckedRecord
{
    public int eCost;
    public int expValue;
    public string[]? rewardItems;

    public string? FindFault() => Amounts.FindFault(expValue, "experience");
}
