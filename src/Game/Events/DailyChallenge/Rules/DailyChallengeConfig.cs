using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>The variants of the daily challenge. The schedule names which one runs on which day.</summary>
public sealed class DailyChallengeConfig
{
    public List<Record> records = [];

    /// <summary>A record that can't be played is logged and counts as missing.</summary>
    public Record? Find(string id)
    {
        var record = records.Find(record => record.id == id);
        if (record is null || record.IsPlayable()) return record;
        Log.Error($"The daily challenge '{id}' has no goals, or one without a reward, so it doesn't start.");
        return null;
    }

    public sealed class Record
    {
        public string id = "";

        /// <summary>In ascending order.</summary>
        public List<DailyChallengeGoals> goals = [];
        public DailyChallengeRepeatableGoal? repeatableGoal;

        /// <summary>The chest for reaching all goals.</summary>
        public string randomChestId = "";

        public bool IsPlayable() => goals is [_, ..] && goals.TrueForAll(static goal => goal.reward.s.Length > 0);
    }
}

public sealed class DailyChallengeGoals : ICheckedRecord
{
    /// <summary>The experience that it takes, counted from the start of the challenge.</summary>
    public int currencyRequired;
    public ItemPack reward = new();

    public string? FindFault() => currencyRequired < 1 ? "takes no experience" : null;
}

/// <summary>Pays again and again for experience beyond the last goal.</summary>
public sealed class DailyChallengeRepeatableGoal
{
    public int currencyRequired;

    /// <summary>The first rewards, in this order. The later ones are drawn from the pool.</summary>
    public List<ItemPack>? rewardsPredefined = [];
    public List<ItemPack>? rewardsPool = [];
}
