/*
 * Creates the opponents as one list in which they all wait, then joins them in random groups by
 * giving each a skill level, its start score and the normal state. GetStartBots joins a first
 * group and one more for each passed tick before it works out the scores, which depend on the
 * skill levels. AddBotsOfOneTick continues on the same list.
 */
using Bot = Kestova.Game.Workshops.WorkshopLeaderboardParticipantSaveData;

namespace Kestova.Game.Workshops;

/// <summary>Makes the opponents of a leaderboard, and lets them join a few at a time.</summary>
public static class LeaderboardBotsPool
{
    public const int MAX_BOTS = 29;

    const int MAX_HIGHT_LVL_BOTS = 5, FirstHighLevel = 3, LowLevels = 2;

    static RandomSource RandomSource => Stage.Current.RandomSource;

    /// <param name="ticksPassed">The hours for which the workshop has been running, which the opponents make up for.</param>
    public static List<Bot> GetStartBots(LeaderboardBotsAdjustmentsConfig config, int ticksPassed)
    {
        List<Bot> bots =
        [
            .. WorkshopLeaderboardBotsNames.Read().GetNames(MAX_BOTS).Select(static name =>
                new Bot { name = name, competitiveLevel = RandomSource.Range(0, LeaderboardBotsAdjustmentsConfig.CompetitiveLevels) }),
        ];
        // The upper bound is excluded: 10 to 15 join at once and 2 to 5 per tick. After 5 ticks at
        // least 20 of 29 have joined.
        TryAddNewBots(bots, RandomSource.Range(10, 16), config);
        for (var tick = 0; tick < ticksPassed; tick++) AddBotsOfOneTick(bots, config);
        new LeaderboardBotsTickScoreUpdate(bots, config).ApplyStartScore(ticksPassed);
        return bots;
    }

    public static void AddBotsOfOneTick(List<Bot> bots, LeaderboardBotsAdjustmentsConfig config) =>
        TryAddNewBots(bots, RandomSource.Range(2, 6), config);

    static void TryAddNewBots(List<Bot> bots, int newBotsAmount, LeaderboardBotsAdjustmentsConfig config)
    {
        foreach (var bot in bots.Where(static bot => !bot.HasJoined).Take(newBotsAmount))
        {
            var skill = RandomSource.Range(0, LeaderboardBotsAdjustmentsConfig.SkillLevels);
            // The count is taken anew for each opponent, so those joined earlier in this loop use
            // up the five high places too. Otherwise the level is drawn again as 0 or 1.
            var isHigh = skill >= FirstHighLevel && bots.Count(static other => other.skillLevel >= FirstHighLevel) < MAX_HIGHT_LVL_BOTS;
            bot.skillLevel = isHigh ? skill : RandomSource.Range(0, LowLevels);
            (bot.score, bot.state) = (config.skillLevels[bot.skillLevel].startScore, LBBotsStates.Normal);
        }
    }
}
