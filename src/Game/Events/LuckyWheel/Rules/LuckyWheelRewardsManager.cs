using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>Pays spins, milestones and what is left at the end. Each reward reaches the disk together with what it has cost.</summary>
public sealed class LuckyWheelRewardsManager(LuckyWheelSave save)
{
    static readonly RewardOrigin origin = new(EnumCurrencySourceType.FortuneWheel, EnumCurrencySource.FortuneWheel)
    {
        tokenSource = EventTokenEarnData.CurrencySource.luckyWheel,
    };

    static EventTokenSystem Tokens => CurrencyManager.instance.eventTokenSystem;

    LuckyWheelSaveData Wheel => save.Data;

    LuckyWheelPoolsConfig.Pool CurrentPool => Wheel.rewardsPools.Find(Wheel.record.milestones[Wheel.currentMilestone].poolID) ?? new();

    /// <summary>Draws the slot of the next spin. Nothing is spent or stored yet.</summary>
    public int CalculateReward() => new LuckyWheelRewardsDistribution(CurrentPool).GetItemIdx(Wheel.rewards, Wheel.winLimitations);

    /// <summary>Pays the slot, spends the token and counts the spin. Returns whether that has refilled the wheel.</summary>
    public bool ClaimSpinReward(int rewardIdx, Node claimPosition)
    {
        ClaimRewardWithAnimation(Wheel.rewards[rewardIdx].itemPack, claimPosition, () =>
        {
            Tokens.SpendEventTokens(1);
            save.AddUsedSpin(rewardIdx);
        });
        var isRefilled = save.TryChangeMilestoneRewards();
        DebugLogLimits();
        return isRefilled;
    }

    /// <summary>Returns false for a milestone that isn't reached, or is claimed already.</summary>
    public bool ClaimProgressBarReward(int milestoneIndex, Node claimPosition)
    {
        if (!Wheel.Claimable.Contains(milestoneIndex)) return false;

        ClaimRewardWithAnimation(Wheel.record.milestones[milestoneIndex].reward, claimPosition, () => save.ClaimGoal(milestoneIndex));
        return true;
    }

    /// <summary>
    /// Turns the tokens into energy and pays the unclaimed milestones. The counters don't show it yet, and chests are only queued.
    /// </summary>
    public List<ItemPack> AutoClaimRewards()
    {
        var (energy, milestones) = (Tokens.currentAmount * Wheel.tokenConvertedRate, Wheel.Claimable);
        List<ItemPack> packs = [new(ItemPack.ENERGY, energy), .. milestones.Select(index => Wheel.record.milestones[index].reward)];
        RewardDistributor.Pay(packs, origin, MarkClaimed, silent: true);
        return packs.FindAll(static pack => pack is { x: > 0 });

        void MarkClaimed()
        {
            Tokens.ResetAmount();
            milestones.ForEach(save.ClaimGoal);
        }
    }

    /// <summary>Only currencies fly, since the rewards box can't be seen from the wheel.</summary>
    static void ClaimRewardWithAnimation(ItemPack itemPack, Node claimPosition, Action markClaimed)
    {
        if (itemPack.IsItCurrency()) RewardDistributor.GrantWithFlight([itemPack], origin, claimPosition, markClaimed);
        else RewardDistributor.Grant([itemPack], origin, markClaimed);
    }

    void DebugLogLimits()
    {
        var (pool, counted) = (CurrentPool, Wheel.winLimitations);
        var slots = Wheel.rewards.Select((slot, i) => $"\nreward[{i + 1}], {slot.itemPack.s}:{slot.itemPack.x},  quality: {slot.quality}, "
            + $"wins: {counted.WinsOf(i)}/winLimit: {pool.Of(slot.quality)?.maxWins ?? -1}");
        Log.Info($"LW Limits: Spins {counted.milestoneSpinAmount}{string.Concat(slots)}");
    }
}
