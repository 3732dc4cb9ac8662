using Kestova.Game.Values;

namespace Kestova.Game.Workshops;

/// <summary>The sets of values by which opponents play.</summary>
public sealed class WorkshopLeaderboardBotsConfig
{
    public LeaderboardBotsAdjustmentsConfig[] configs = [new()];

    public static WorkshopLeaderboardBotsConfig Read() =>
        FlexValues.GetObject<WorkshopLeaderboardBotsConfig>("workshop_leaderboard_bots_config", JsonUtil.SerializerMode.Fast) ?? new();

    /// <summary>A set that is missing or unusable is logged and replaced by the defaults.</summary>
    public LeaderboardBotsAdjustmentsConfig GetConfig(string id)
    {
        var config = Array.Find(configs, config => config.id == id);
        if (config is not null && config.IsUsable()) return config;

        Log.Error(config is null ? $"Bots Config Not found: {id}" : $"Bots Config {id} lacks levels or thresholds, or names impossible places");
        return new();
    }
}

public sealed class LeaderboardBotsAdjustmentsConfig
{
    public const int SkillLevels = 5, CompetitiveLevels = 3, Thresholds = 4;

    public string id = "bots_0";
    public WorkshopLeaderboardBotSkillLevel[] skillLevels = new WorkshopLeaderboardBotSkillLevel[SkillLevels];
    public WorkshopLeaderboardBotCompetitiveLevel[] competitiveLevels = new WorkshopLeaderboardBotCompetitiveLevel[CompetitiveLevels];

    /// <summary>A player who scores and passes this place pulls up the leaders: one fewer than the offset.</summary>
    public int activePlayerTop = 2, activePlayerTopOffset = 4;

    /// <summary>A player who scores and is behind the opponent at this index is waited for.</summary>
    public int activePlayerLow = 5;

    /// <summary>A player who rests ahead of this place pulls up as many leaders as the offset says.</summary>
    public int inactivePlayerTop = 3, inactivePlayerTopOffset = 4;
    public float stagnationMultiplier = 0.2f;

    /// <summary>At these ticks the leaders are raised to the target scores.</summary>
    public int[] thresholdTicks = [12, 24, 45, 62], thresholdTargetScore = [1000, 2500, 5500, 6500];
    public BotsAdjustmentGroup[] botsCount = [new(3, 2), new(2, 2), new(3, 2), new(2, 2)];

    /// <summary>At a late start, so many opponents behind the groups get the first divisor, and the rest the second.</summary>
    public int case2StartThirdStartAdjustmentGroup = 5;
    public float case2SecondGroupDivisor = 2, case2ThirdGroupDivisor = 4;

    public bool IsUsable() =>
        this is
        {
            skillLevels.Length: >= SkillLevels, competitiveLevels.Length: >= CompetitiveLevels,
            thresholdTicks.Length: >= Thresholds, thresholdTargetScore.Length: >= Thresholds, botsCount.Length: >= Thresholds,
            activePlayerTop: <= LeaderboardBotsPool.MAX_BOTS, inactivePlayerTop: <= LeaderboardBotsPool.MAX_BOTS,
            activePlayerLow: >= 0 and < LeaderboardBotsPool.MAX_BOTS, case2SecondGroupDivisor: > 0, case2ThirdGroupDivisor: > 0,
        };
}

/// <summary>Points for one tick; a maximum is never reached.</summary>
public struct WorkshopLeaderboardBotSkillLevel
{
    public int startScore, scoreRangeMin, scoreRangeMax, burstScoreRangeMin, burstScoreRangeMax;
}

/// <summary>Chances for one tick, in percent.</summary>
public struct WorkshopLeaderboardBotCompetitiveLevel
{
    public float scoreBurstProbability, scoreStagnationProbability;
}

/// <summary>How many leaders a threshold raises to its target, and how many behind them to the player.</summary>
public struct BotsAdjustmentGroup(int first, int second)
{
    public int first = first, second = second;
}
