using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>Holds the wheel's record, and stores it after each change.</summary>
public sealed class LuckyWheelSave
{
    public const string SAVE = "luckyWheelSave_save";
    const string NoVariant = "unknown";

    /// <summary>Of the record that was loaded or set last, for the reports of currencies.</summary>
    public static string variant { get; private set; } = NoVariant;

    public LuckyWheelSaveData Data { get; private set; } = new();

    public static void ResetAll() => variant = NoVariant;

    /// <summary>A record that no wheel can be built from is logged, and counts as none.</summary>
    public void LoadState()
    {
        if (DataStorage.GetObject<LuckyWheelSaveData>(SAVE, JsonUtil.SerializerMode.Fast, false) is not { state: > LuckyWheelState.None } stored)
        {
            return;
        }

        if (IsWhole(stored)) SetSaveData(stored);
        else Log.Error("The saved lucky wheel is damaged. The next wheel takes its place, and the tokens are kept for it.");
    }

    public void SaveState()
    {
        DataStorage.SetObject(SAVE, Data, false);
        DataStorage.Save(false);
    }

    /// <summary>Replaces the record without storing it.</summary>
    public void SetSaveData(LuckyWheelSaveData record) => (Data, variant) = (record, record.variant);

    public void SetState(LuckyWheelState state) => Change(() => Data.state = state);

    public void SetTutorialPassed() => Change(() => Data.tutorialPassed = true);

    public void SetFreeTokenDistributed() => Change(() => Data.freeTokenDistributed = true);

    public void SetFalseFirstDistribution() => Change(() => Data.firstShowAfterDistribution = false);

    public void SetActiveTime(int seconds) => Change(() => Data.activeTime = seconds);

    public void ClaimGoal(int milestoneIndex) => Change(() => Data.claimedRewards.Add(milestoneIndex));

    public void AddEventTokenEarnData(int amount, EventTokenEarnData.CurrencySource source) =>
        Change(() => Data.currencyEarnData.AddCurrency(amount, source));

    public void AddSpentEventTokens(int amount) => Change(() => Data.eventTokensSpent += amount);

    public void AddUsedSpin(int rewardIdx)
    {
        Data.winLimitations.IncreaseRewardCounter(rewardIdx);
        Data.usedSpins++;
        SaveState();
    }

    /// <summary>A wheel whose end can't be read is over, since it would otherwise never end.</summary>
    public DateTime GetEndTime()
    {
        if (InvariantDate.Read(Data.endDate) is { } end) return end;

        Log.Error(new InfoException($"Saved date has error: {Data.endDate}"));
        return DateTime.MinValue;
    }

    /// <summary>Refills the slots if the last spin has reached a milestone. Without a pool for that, they keep their rewards.</summary>
    public bool TryChangeMilestoneRewards()
    {
        var milestones = Data.record.milestones;
        var reached = milestones.FindIndex(milestone => milestone.spins == Data.usedSpins);
        if (reached < 0) return false;

        Data.currentMilestone = Math.Min(reached + 1, milestones.Count - 1);
        if (Data.rewardsPools.Find(milestones[Data.currentMilestone].poolID) is { } pool)
        {
            Data.rewards = new LuckyWheelRewardsDistribution(pool).SelectItems();
        }

        Data.winLimitations = new(Data.rewards);
        SaveState();
        return true;
    }

    static bool IsWhole(LuckyWheelSaveData stored) =>
        stored is { rewards.Count: LuckyWheelRewardsDistribution.Slots, record.milestones: { } milestones, currentMilestone: >= 0 }
            and { rewardsPools: not null, claimedRewards: not null, currencyEarnData: not null, winLimitations.wins: not null }
        && stored.currentMilestone < milestones.Count;

    void Change(Action change)
    {
        change();
        SaveState();
    }
}
