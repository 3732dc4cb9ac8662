using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Game.Workshops;

/// <summary>The leaderboards that workshops may carry: who the opponents are, and what each place pays.</summary>
public sealed class WorkshopLeaderboardConfig
{
    public const int Places = LeaderboardBotsPool.MAX_BOTS + 1;

    public Record[] records = [];

    public static WorkshopLeaderboardConfig Read() => FlexValues.GetObject<WorkshopLeaderboardConfig>("workshop_leaderboard_config") ?? new();

    /// <summary>One list for each place. A later entry replaces an earlier one; what names no place is skipped.</summary>
    public static List<WorkshopLeaderboardPersonalRewards> ParseRewards(Record record) =>
    [
        .. Enumerable.Range(1, Places).Select(rank => new WorkshopLeaderboardPersonalRewards
        {
            itemPacks = record.lRewards.LastOrDefault(entry => entry.Covers(rank))?.rewards ?? [],
        }),
    ];

    public sealed class Record
    {
        public string id = "", botId = "";
        public LeaderboardReward[] lRewards = [];
    }

    public sealed class LeaderboardReward
    {
        /// <summary>One place, or a range such as "4-10".</summary>
        public string positions = "";
        public List<ItemPack> rewards = [];

        public bool Covers(int rank) => Array.ConvertAll(positions.Split('-'), Parse) switch
        {
            [{ } only] => rank == Math.Max(only, 1),
            [{ } first, { } last] => rank >= first && rank <= last,
            _ => false,
        };

        static int? Parse(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}

public sealed class WorkshopLeaderboardPersonalRewards
{
    public List<ItemPack> itemPacks = [];
}

/// <summary>Which variant of a workshop gets which leaderboard.</summary>
public sealed class WorkshopLeaderboardScheduleConfig
{
    public bool isActive;
    public Entry[] entries = [];

    public static WorkshopLeaderboardScheduleConfig Read()
    {
        if (FlexValues.GetObject<WorkshopLeaderboardScheduleConfig>("workshop_leaderboard_schedule") is { } schedule) return schedule;

        Log.Error(new InfoException("LB schedule is null"));
        return new();
    }

    public Entry? Find(string variantId) => Array.Find(entries, entry => entry.wsId == variantId);

    public sealed class Entry
    {
        /// <summary>The id of a variant, not that of an appearance.</summary>
        public string wsId = "";
        public string lbId = "";
    }
}
