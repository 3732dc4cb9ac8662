using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>Stored as its number.</summary>
public enum DailyChallengeState
{
    None,
    Active,
    End,
}

/// <summary>The running or the last challenge, as it is stored.</summary>
public sealed class DailyChallengeSaveData : ISerializableToJson
{
    /// <summary>Far more than a day brings. A greater amount is damaged, and would pay all that there is.</summary>
    const int MaxCurrency = 100_000;

    public int version;
    public DailyChallengeState state;

    /// <summary>In universal time, as <see cref="startDate"/> is.</summary>
    public string endDate = "";
    public int levelFrom, levelTo;
    public string startDate = "";

    /// <summary>The experience earned while it has run.</summary>
    public int currency;
    public bool tutorialPassed;

    /// <summary>How many challenges have started so far.</summary>
    public int attempt;

    /// <summary>The player has opened the final chest.</summary>
    public bool manualEnd;

    /// <summary>Kept here, so that a change of the configuration doesn't touch a running challenge.</summary>
    public DailyChallengeConfig.Record record = new();

    /// <summary>The indexes of the claimed goals, and <see cref="DailyChallengeSave.MAIN_REWARD_IDX"/> for the chest.</summary>
    public List<int> claimedRewards = [];
    public string variant = "";
    public int energySpent;
    public int activeTime;

    /// <summary>Its popup hasn't been shown yet.</summary>
    public bool firstShowAfterDistribution;

    /// <summary>How many repeatable rewards have been claimed.</summary>
    public int repeatableRewardIndex;
    public ItemPack? currentRepeatableReward;

    public JsonUtil.SerializerMode mode => JsonUtil.SerializerMode.Fast;

    public void PostDeserialize()
    {
        claimedRewards ??= [];
        if (currency is < 0 or > MaxCurrency) currency = 0;
        if (currentRepeatableReward is not { s.Length: > 0 }) currentRepeatableReward = null;
    }
}
