/*
 * Adds one tick's points to an opponent, drawn from the ranges of its skill level and the chances
 * of its competitive level. AdjustmentScoring picks the way by the opponent's mark, and
 * DefaultScoring also runs the cycle of normal, burst and cooldown. That cycle is stored in the
 * opponent, so it carries over between instances of this class.
 */
using Adjustment = Kestova.Game.Workshops.LeaderboardScoreAdjustmentTypes;
using Bot = Kestova.Game.Workshops.WorkshopLeaderboardParticipantSaveData;

namespace Kestova.Game.Workshops;

/// <summary>Moves one opponent by one tick.</summary>
public sealed class LeaderboardBotsScoreModifications(LeaderboardBotsAdjustmentsConfig config)
{
    const int BurstTicks = 2;

    static RandomSource RandomSource => Stage.Current.RandomSource;

    /// <summary>Scores as the opponent's mark says.</summary>
    public void AdjustmentScoring(int playerScore, Bot bot)
    {
        // The Middle mark makes an opponent stand still for the tick.
        if (!bot.HasJoined || bot.adjustmentType is Adjustment.Middle) return;

        if (bot.adjustmentType is Adjustment.None or Adjustment.Top) DefaultScoring(playerScore, bot);
        else StagnationScoreUpdate(bot);
    }

    /// <summary>An opponent behind the player may burst for two ticks; any other tick may be a slow one.</summary>
    public void DefaultScoring(int playerScore, Bot bot)
    {
        if (!bot.HasJoined) return;

        var (skill, temper) = (config.skillLevels[bot.skillLevel], config.competitiveLevels[bot.competitiveLevel]);
        DecrementBotStateCounter(bot);
        if (bot.state is LBBotsStates.Normal && bot.score < playerScore && Roll(temper.scoreBurstProbability))
        {
            (bot.state, bot.stateDuration) = (LBBotsStates.Burst, BurstTicks);
        }

        bot.score += bot.state is LBBotsStates.Burst ? Draw(skill.burstScoreRangeMin, skill.burstScoreRangeMax)
            : Roll(temper.scoreStagnationProbability) ? Draw(Slow(skill.scoreRangeMin), Slow(skill.scoreRangeMax))
            : Draw(skill.scoreRangeMin, skill.scoreRangeMax);
    }

    public void StagnationScoreUpdate(Bot bot)
    {
        var skill = config.skillLevels[bot.skillLevel];
        // The draw comes first and is then cut: at a multiplier of 0.2, 17 points become 3.
        bot.score += Slow(Draw(skill.scoreRangeMin, skill.scoreRangeMax));
    }

    static void DecrementBotStateCounter(Bot bot)
    {
        // Runs before the tick is scored. A burst begun with 2 scores in that tick and the next,
        // then drops to 0 and becomes a cooldown of 2 or 3 ticks, during which no new burst can
        // start.
        if (bot.state is LBBotsStates.Normal || --bot.stateDuration > 0) return;

        (bot.state, bot.stateDuration) = bot.state is LBBotsStates.Burst ? (LBBotsStates.Cooldown, RandomSource.Range(2, 4)) : (LBBotsStates.Normal, 0);
    }

    /// <summary>
    /// Draws 0 to 100, so a chance of 0 never succeeds and one of 30 succeeds on 0 to 29.
    /// </summary>
    static bool Roll(float percent) => percent > RandomSource.Range(0, 101);

    /// <summary>
    /// An end below the minimum is raised to it, so Range never gets reversed bounds.
    /// </summary>
    static int Draw(int min, int end) => RandomSource.Range(min, Math.Max(min, end));

    int Slow(int points) => (int)(points * config.stagnationMultiplier);
}
