using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>What side jobs pay. Every episode has its own rewards; the last ones also hold for all later episodes.</summary>
public sealed class QuestsRewardPoolsConfig
{
    public List<QuestRewardPool> questCompletedRewardsPools { get; private set; } = [];

    public List<QuestRewards> questExpiredRewardsPool { get; private set; } = [];

    /// <summary>Rewards for a completed side job, from any of the pools.</summary>
    public List<Reward> GetCompleteRewards()
    {
        if (questCompletedRewardsPools.Count == 0) return [];
        var index = Stage.Current.RandomSource.Range(0, questCompletedRewardsPools.Count);
        return OfEpisode(questCompletedRewardsPools[index].questRewardsPool);
    }

    /// <summary>Rewards for a side job that wasn't completed in time.</summary>
    public List<Reward> GetExpiredRewards() => OfEpisode(questExpiredRewardsPool);

    public void SetValuesFromBalanceConfig(List<QuestRewardPool> questCompletedRewardsPools, List<QuestRewards> questExpiredRewardsPool) =>
        (this.questCompletedRewardsPools, this.questExpiredRewardsPool) = (questCompletedRewardsPools, questExpiredRewardsPool);

    static List<Reward> OfEpisode(List<QuestRewards> rewards) =>
        rewards.Count > 0 ? rewards[Math.Min(GameState.currentEpisodeIndex, rewards.Count - 1)].questRewardsForEpisode : [];
}

/// <summary>Rewards by episode.</summary>
public sealed record QuestRewardPool(List<QuestRewards> questRewardsPool);

public sealed record QuestRewards(List<Reward> questRewardsForEpisode);
