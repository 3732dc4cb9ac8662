using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>The tasks of a treasure hunt, in order. The last one leads to the grand prize.</summary>
public sealed record MTTasksConfig(string configID, IReadOnlyList<MTTask> tasks, string grandPrizeRandomChestId);

/// <summary>Only the last milestone counts.</summary>
public sealed record MTTask(IReadOnlyList<MTMilestone> milestones);

/// <summary>How many tickets it takes, and what the reward is drawn from.</summary>
public sealed record MTMilestone(int score, MTRewardPool pool);

public sealed record MTRewardPool(string name, IReadOnlyList<MTReward> rewards);

/// <param name="itemObject">Only for rewards that are items.</param>
/// <param name="availableSinceLevel">Players below this level don't get it.</param>
/// <param name="disableSinceLevel">Players from this level on don't get it; below 0 all do.</param>
public sealed record MTReward(ItemObject? itemObject, RewardType rewardType, int availableSinceLevel, int disableSinceLevel, int amount);
