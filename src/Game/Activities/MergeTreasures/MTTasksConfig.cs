using System.Globalization;
using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>The tasks of a treasure hunt, in order. The last one leads to the grand prize.</summary>
public sealed record MTTasksConfig(string configID, IReadOnlyList<MTTask> tasks, string grandPrizeRandomChestId)
{
    public MTReward GetTaskReward(string instanceActivityID, int taskIndex, int startLevel) =>
        tasks[taskIndex].Milestone.GetReward(instanceActivityID, taskIndex, startLevel);

    /// <summary>Whether the grand prize is won.</summary>
    public bool CheckCompleted(int taskIndex, int score) => taskIndex >= tasks.Count - 1 && score >= tasks[^1].MaxScore;
}

/// <summary>Only the last milestone counts.</summary>
public sealed record MTTask(IReadOnlyList<MTMilestone> milestones)
{
    public MTMilestone Milestone => milestones[^1];
    public int MaxScore => Milestone.score;
}

/// <summary>The tickets that a milestone needs, and the pool that its reward is drawn from.</summary>
public sealed record MTMilestone(int score, MTRewardPool pool)
{
    /// <summary>The same arguments always draw the same reward, so it is never stored. An empty draw has the amount 0.</summary>
    public MTReward GetReward(string instanceActivityID, int taskIndex, int startLevel)
    {
        var offered = pool.rewards.Where(reward => reward.IsOfferedAt(startLevel)).ToList();
        if (offered.Count == 0) return new(new(ItemPack.COINS, 0), -1, -1);
        if (!int.TryParse(instanceActivityID, CultureInfo.InvariantCulture, out var instance))
        {
            Log.Error("Merge Treasures : can't convert instanceActivityID to Int");
        }

        return offered[new RandomSource(unchecked((uint)(taskIndex + instance))).Range(0, offered.Count)];
    }
}

public sealed record MTRewardPool(string name, IReadOnlyList<MTReward> rewards)
{
    public static MTRewardPool From(string name, IEnumerable<RemoteMTReward> entries) =>
        new(name, [.. entries.Select(static entry => new MTReward(entry.reward, entry.levelFrom, entry.levelTo))]);
}

/// <param name="availableSinceLevel">Players below this level don't get it.</param>
/// <param name="disableSinceLevel">Players from this level on don't get it; below 0 all do.</param>
public sealed record MTReward(ItemPack Pack, int availableSinceLevel, int disableSinceLevel)
{
    public RewardType rewardType => Pack.Kind;
    public int amount => Pack.x;

    public bool IsOfferedAt(int level) => level >= availableSinceLevel && (disableSinceLevel < 0 || level < disableSinceLevel);
}
