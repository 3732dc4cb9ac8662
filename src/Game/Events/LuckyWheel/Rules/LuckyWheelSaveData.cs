using System.Text.Json.Serialization;
using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>Saves hold the numbers.</summary>
public enum LuckyWheelState
{
    None,
    Active,

    /// <summary>The time is up, and the finish popup hasn't closed yet.</summary>
    FinishRewards,
    End,
}

/// <summary>The current or the last wheel. It has its own copy of the configuration, so remote changes don't touch it.</summary>
public sealed class LuckyWheelSaveData : ISerializableToJson
{
    public List<LuckyWheelRewardsDistribution.RewardItem> rewards = [];
    public LuckyWheelState state;
    public string endDate = "";

    /// <summary>The planned length; 0 in saves of earlier versions.</summary>
    public float durationH;

    public string lastFreeTokenDate = "";
    public bool freeTokenDistributed;
    public int levelFrom;
    public string startDate = "";
    public int usedSpins;
    public bool tutorialPassed;

    /// <summary>How many wheels the player has had, this one included.</summary>
    public int attempt;

    public bool manualEnd;
    public LuckyWheelConfig.Record record = new();
    public LuckyWheelPoolsConfig rewardsPools = new();

    /// <summary>The indices of the claimed milestones.</summary>
    public List<int> claimedRewards = [];

    public string variant = "";

    /// <summary>The seconds played while it ran.</summary>
    public int activeTime;

    /// <summary>True until its screen has been opened.</summary>
    public bool firstShowAfterDistribution;

    public int tokenConvertedRate;
    public EventTokenEarnData currencyEarnData = new();
    public int eventTokensSpent;
    public WinLimitations winLimitations = new();

    /// <summary>The milestone whose pool fills the wheel.</summary>
    public int currentMilestone;

    public JsonUtil.SerializerMode mode => JsonUtil.SerializerMode.Fast;

    [JsonIgnore] public string id => record.id;

    [JsonIgnore] public int ReachedMilestones => record.milestones.TakeWhile(milestone => milestone.spins <= usedSpins).Count();

    /// <summary>Null when all are reached.</summary>
    [JsonIgnore] public LuckyWheelConfig.Milestone? NextMilestone => record.milestones.ElementAtOrDefault(ReachedMilestones);

    /// <summary>The indices of the milestones that are reached and not claimed.</summary>
    [JsonIgnore] public List<int> Claimable => [.. Enumerable.Range(0, ReachedMilestones).Except(claimedRewards)];

    public (int spinsLeft, bool isLastMilestone) GetSpinsData() =>
        (record.milestones[currentMilestone].spins - usedSpins, currentMilestone >= record.milestones.Count - 1);
}

/// <summary>The spins and each slot's wins since the last refill.</summary>
public sealed class WinLimitations
{
    public int milestoneSpinAmount;
    public List<RewardLimit> wins = [];

    public WinLimitations() { }

    public WinLimitations(IEnumerable<LuckyWheelRewardsDistribution.RewardItem> slots) =>
        wins = [.. slots.Select(static slot => new RewardLimit { quality = slot.quality })];

    public void IncreaseRewardCounter(int rewardIdx)
    {
        milestoneSpinAmount++;
        if (wins.Count > 0) wins[Math.Clamp(rewardIdx, 0, wins.Count - 1)].amount++;
    }

    public int WinsOf(int rewardIdx) => wins.ElementAtOrDefault(rewardIdx)?.amount ?? 0;

    public sealed class RewardLimit
    {
        public int amount;
        public LuckyWheelPoolsConfig.QualityType quality;
    }
}
