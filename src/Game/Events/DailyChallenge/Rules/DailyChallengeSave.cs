namespace Kestova.Game.Events;

/// <summary>Holds the stored challenge, and tells what can be claimed in it.</summary>
public sealed class DailyChallengeSave
{
    public const string Key = "DailyChallengeSave_save";
    public const int VERSION = 2;

    /// <summary>Stands for the final chest among the indexes of goals.</summary>
    public const int MAIN_REWARD_IDX = -1;

    public DailyChallengeSaveData Data { get; set; } = LoadState();

    public bool IsActive => Data.state is DailyChallengeState.Active;

    public List<DailyChallengeGoals> Goals => Data.record.goals;

    public int ClaimedGoals => Math.Min(Data.claimedRewards.Count, Goals.Count);

    public bool allCurrencyCollected => Data.currency >= Goals[^1].currencyRequired;

    public bool allGoalsClaimed => ClaimedGoals == Goals.Count;

    public bool IsChestClaimed => Data.claimedRewards.Contains(MAIN_REWARD_IDX);

    /// <summary>The way to the next repeatable reward; null without one. A goal that takes nothing would pay for ever, and is none.</summary>
    public (int Current, int Target)? RepeatableProgress =>
        Data is { record.repeatableGoal.currencyRequired: > 0 and var step, currentRepeatableReward: not null }
            ? (Data.currency - Goals[^1].currencyRequired - step * Data.repeatableRewardIndex, step)
            : null;

    /// <summary>The goals that are reached and not claimed, and after them the chest if all goals are reached.</summary>
    public List<int> GetIndexesForClaim()
    {
        var indexes = Enumerable.Range(0, Goals.Count)
            .Where(index => Data.currency >= Goals[index].currencyRequired && !Data.claimedRewards.Contains(index)).ToList();
        if (!IsChestClaimed && indexes.Count + ClaimedGoals == Goals.Count) indexes.Add(MAIN_REWARD_IDX);
        return indexes;
    }

    public bool IsRepeatableGoalRewardAvailable() => RepeatableProgress is var (current, target) && current >= target;

    /// <summary>An end that can't be read lies in the past, so that the challenge is settled instead of running for ever.</summary>
    public DateTime GetEndTime()
    {
        if (InvariantDate.Read(Data.endDate) is { } end) return end;
        if (IsActive) Log.Error(new InfoException($"Saved date has error: {Data.endDate}"));
        return DateTime.MinValue;
    }

    public void SaveState()
    {
        DataStorage.SetObject(Key, Data, false);
        DataStorage.Save(false);
    }

    static DailyChallengeSaveData LoadState()
    {
        var data = DataStorage.GetObject<DailyChallengeSaveData>(Key, JsonUtil.SerializerMode.Fast, false);
        if (data is null) return new();
        if (data.version >= VERSION && data.record?.IsPlayable() is true) return data;
        DataStorage.DeleteKey(Key);
        return new() { tutorialPassed = data.tutorialPassed };
    }
}
