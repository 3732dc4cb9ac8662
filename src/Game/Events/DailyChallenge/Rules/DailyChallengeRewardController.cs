using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Pays the challenge's rewards, each in the same write as its claim.</summary>
public sealed class DailyChallengeRewardController(DailyChallengeSave save, DailyChallengeProgressManager progress)
{
    /// <summary>More than anybody earns in a day, so that a damaged number can't pay for ever.</summary>
    const int MaxRepeatableRewards = 100;

    public void ClaimGoal(int index, Node from) =>
        ClaimRewardWithAnimation(save.Goals[index].reward, from, EnumCurrencySource.DCTask, () => progress.Claim(index));

    public void ClaimRepeatable(Node from) =>
        ClaimRewardWithAnimation(save.Data.currentRepeatableReward!, from, EnumCurrencySource.DCRepeatableTask, progress.ClaimRepeatable);

    /// <summary>Opens the final chest on the chest screen.</summary>
    public void ClaimChest() => RewardDistributor.Grant(
        [new(save.Data.record.randomChestId, 1)],
        OriginOf(EnumCurrencySource.DCTask),
        () => progress.Claim(DailyChallengeSave.MAIN_REWARD_IDX));

    /// <summary>Pays all that is reached, without a screen. Nothing marks the goals, so the challenge must end in the same frame.</summary>
    public void AutoClaimRewards()
    {
        foreach (var index in save.GetIndexesForClaim())
        {
            var isChest = index is DailyChallengeSave.MAIN_REWARD_IDX;
            var rewards = isChest ? RandomChestRewardsCalculator.DrawContents(save.Data.record.randomChestId) : [save.Goals[index].reward];
            RewardDistributor.Grant(rewards, OriginOf(isChest ? EnumCurrencySource.DCFinalChest : EnumCurrencySource.DCTask));
        }

        for (var left = MaxRepeatableRewards; left > 0 && save.IsRepeatableGoalRewardAvailable(); left--)
        {
            RewardDistributor.Grant(
                [save.Data.currentRepeatableReward!], OriginOf(EnumCurrencySource.DCRepeatableTask), progress.ClaimRepeatable);
        }
    }

    void ClaimRewardWithAnimation(ItemPack pack, Node from, EnumCurrencySource source, Action markClaimed)
    {
        RewardDistributor.GrantWithFlight([pack], OriginOf(source), from, markClaimed);
        var hasNoTarget = pack.Kind is RewardType.EventToken || (pack.Kind is RewardType.Item && RewardsBox.FlyToBox is null);
        if (hasNoTarget) pack.GetRewardSprite(sprite => FlyingItem.Fly(sprite, from));
    }

    RewardOrigin OriginOf(EnumCurrencySource source) => new(EnumCurrencySourceType.DailyChallenge, source)
    {
        activityVariant = save.Data.variant,
        tokenSource = EventTokenEarnData.CurrencySource.dailyChallenge,
    };
}
