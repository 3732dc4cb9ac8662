namespace Kestova.Game.Events;

/// <summary>Counts experience and claims in the stored challenge.</summary>
public sealed class DailyChallengeProgressManager(DailyChallengeSave save)
{
    public bool hasRewardsForClaim => save.IsActive && (save.GetIndexesForClaim().Count > 0 || CanClaimRepeatable);

    /// <summary>The repeatable goal opens when all others are claimed.</summary>
    public bool CanClaimRepeatable => save is { IsActive: true, allGoalsClaimed: true } && save.IsRepeatableGoalRewardAvailable();

    /// <summary>The chest waits until all goals are claimed.</summary>
    public bool CanClaim(int index) =>
        save.IsActive && save.GetIndexesForClaim().Contains(index) && (index is not DailyChallengeSave.MAIN_REWARD_IDX || save.allGoalsClaimed);

    public void AddCurrency(int amount)
    {
        save.Data.currency += amount;
        save.SaveState();
    }

    public void Claim(int index)
    {
        save.Data.claimedRewards.Add(index);
        save.SaveState();
    }

    public void ClaimRepeatable()
    {
        save.Data.repeatableRewardIndex++;
        UpdateRepeatableReward();
    }

    /// <summary>Chooses the next repeatable reward. When the list is used up and there is no pool, the goal is over.</summary>
    public void UpdateRepeatableReward()
    {
        var (goal, claimed) = (save.Data.record.repeatableGoal, save.Data.repeatableRewardIndex);
        save.Data.currentRepeatableReward = goal?.rewardsPredefined?.ElementAtOrDefault(claimed)
            ?? (goal?.rewardsPool is [_, ..] pool ? pool[Stage.Current.RandomSource.Range(0, pool.Count)] : null);
        save.SaveState();
    }
}
