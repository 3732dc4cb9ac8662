using System.Globalization;
using System.Text.Json.Serialization;
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Workshops;

/// <summary>The leaderboard of one appearance of a workshop. It keeps its rewards and its tuning, so later changes don't reach it.</summary>
public sealed class WorkshopLeaderboardSaveData
{
    /// <summary>One entry for each place.</summary>
    public List<WorkshopLeaderboardPersonalRewards> rewards = [];
    public bool popupWasOpened;
    public string wsVariant = "";

    /// <summary>The appearance's unique id.</summary>
    public string wsId = "";
    public string lbId = "", instanceID = "", botsId = "";
    public WorkshopLeaderboardState state;
    public string endDate = "", startDate = "";

    /// <summary>The player's points when the opponents last moved.</summary>
    public int previousScoreForBotsUpdate;
    public int currentScore;
    public List<WorkshopLeaderboardParticipantSaveData> opponents = [];
    public string lastScoreUpdate = "", nextScoreUpdate = "";

    /// <summary>The last tick that was applied, in hours from the workshop's start.</summary>
    public int currentTick;
    public string titleKey = "";
    public LeaderboardBotsAdjustmentsConfig botsConfig = new();

    [JsonIgnore] public DateTime EndTime => ParseDT(endDate);

    /// <summary>Whether the opponents can go on, which a damaged record may prevent.</summary>
    [JsonIgnore]
    public bool IsPlayable => botsConfig.IsUsable() && opponents.Count == LeaderboardBotsPool.MAX_BOTS && opponents.TrueForAll(static opponent => opponent is
    {
        skillLevel: >= 0 and < LeaderboardBotsAdjustmentsConfig.SkillLevels,
        competitiveLevel: >= 0 and < LeaderboardBotsAdjustmentsConfig.CompetitiveLevels,
    });

    /// <summary>From 1. A tie goes to the player.</summary>
    [JsonIgnore] public int PlayerRank => 1 + opponents.Count(opponent => opponent.scoreWithState > currentScore);

    public static string Write(DateTime time) => time.ToString(CultureInfo.InvariantCulture);

    /// <summary>What can't be read counts as now.</summary>
    public static DateTime ParseDT(string text) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out var time)
        ? DateTime.SpecifyKind(time, DateTimeKind.Utc)
        : Stage.Current.Clock.UtcNow;

    public List<ItemPack> GetRewards(int rank) => (rewards.ElementAtOrDefault(rank - 1)?.itemPacks ?? []).ToList().TryRemoveTokensRewards();

    public List<WorkshopLeaderboardParticipantSaveData> GetSortedParticipants(string playerName) =>
    [
        .. opponents.Prepend(new() { name = playerName, score = currentScore, isPlayer = true, state = LBBotsStates.Normal })
            .OrderByDescending(static participant => participant.scoreWithState),
    ];

    /// <summary>The player's points as the opponents see them: hoarding them on the board hides nothing.</summary>
    public int GetClaimedAndFieldScore() => currentScore + GameFieldLoader.ReadSave(instanceID).Sum(PointsOf);

    static int PointsOf(ItemDataSave saved) =>
        ResourcesPack.instance.TryGetChain(saved.chainName ?? "", out var chain)
        && chain.GetItemAt(saved.order)?.currentItemData is { consumableType: ConsumableType.workshopExperience } item
            ? item.consumableValue
            : 0;
}

/// <summary>Saves hold the numbers.</summary>
public enum WorkshopLeaderboardState
{
    None,
    Empty,
    Active,
    End,
}
