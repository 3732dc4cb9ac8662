/*
 * Changes the shared list of opponents in place, one tick per call of CalculateBotsScore. The list
 * is sorted first, because places are read from positions; then either a threshold takes over the
 * tick, or the opponents are marked by how the player stands and scored by their marks.
 * ApplyStartScore does the catching up once for a workshop that is already running. Marks are
 * stored in the opponents and are renewed each tick, except Final_idle.
 */
using Adjustment = Kestova.Game.Workshops.LeaderboardScoreAdjustmentTypes;
using Bot = Kestova.Game.Workshops.WorkshopLeaderboardParticipantSaveData;

namespace Kestova.Game.Workshops;

/// <summary>
/// Moves all opponents by one tick. At four thresholds the leaders are raised to target scores; between them they keep close to the
/// player, so that the race stays open.
/// </summary>
public sealed class LeaderboardBotsTickScoreUpdate(List<Bot> bots, LeaderboardBotsAdjustmentsConfig config)
{
    /// <summary>
    /// The configured arrays may be longer, but entries after this index are not used.
    /// </summary>
    const int LastThreshold = LeaderboardBotsAdjustmentsConfig.Thresholds - 1;

    readonly LeaderboardBotsScoreModifications scoring = new(config);

    /// <param name="previousScore">The player's score when the opponents last moved.</param>
    public void CalculateBotsScore(int tick, int playerScore, int previousScore)
    {
        Sort();
        if (ThresholdAdjustments(tick, playerScore)) return;

        SetupScoreAdjustment(tick, playerScore, previousScore);
        foreach (var bot in bots) scoring.AdjustmentScoring(playerScore, bot);
    }

    /// <summary>Makes up for the hours that the workshop has run before the player started it.</summary>
    public void ApplyStartScore(int ticksPassed)
    {
        Sort();
        // Gives the last threshold already passed: with 12, 24, 45 and 62, 30 ticks give index 1
        // and 5 ticks give -1. The ticks must ascend, as counting stops at the first later one.
        var threshold = config.thresholdTicks.Take(LastThreshold + 1).TakeWhile(tick => tick <= ticksPassed).Count() - 1;
        if (threshold < 0)
        {
            for (var tick = 0; tick < ticksPassed; tick++) bots.ForEach(scoring.StagnationScoreUpdate);
            return;
        }

        // The player has no score yet, so the tick stands in as a small one.
        var rest = ApplyBotScoreAdjustment(threshold, playerScore: config.thresholdTicks[threshold]);
        // Against a player score of 0, no opponent with a score of 0 or more can start a burst.
        for (var tick = 0; tick < ticksPassed; tick++) rest.ForEach(bot => scoring.DefaultScoring(0, bot));
        foreach (var (index, bot) in rest.Index())
        {
            // The index counts from the first opponent behind the groups. With the default values
            // a score of 800 becomes 400 for the first five and 200 for the others.
            var divisor = index < config.case2StartThirdStartAdjustmentGroup ? config.case2SecondGroupDivisor : config.case2ThirdGroupDivisor;
            bot.score = (int)(bot.score / divisor);
        }
    }

    /// <summary>
    /// Ends any burst or cooldown and lifts the score to leastScore, but never lowers it.
    /// keepsFinal protects only the Final_idle mark; state and score change regardless.
    /// </summary>
    static void Mark(IEnumerable<Bot> chosen, Adjustment mark, bool keepsFinal, int leastScore = 0)
    {
        foreach (var bot in chosen)
        {
            (bot.state, bot.stateDuration, bot.score) = (LBBotsStates.Normal, 0, Math.Max(bot.score, leastScore));
            if (!keepsFinal || bot.adjustmentType is not Adjustment.Final_idle) bot.adjustmentType = mark;
        }
    }

    /// <summary>Equal scores keep their order.</summary>
    void Sort()
    {
        // Copied before the list is cleared, because the caller holds the same list and must see
        // the new order.
        Bot[] sorted = [.. bots.OrderByDescending(static bot => bot.score)];
        bots.Clear();
        bots.AddRange(sorted);
    }

    /// <summary>
    /// Ranks count from 1, and lower ones are read as 1. A rank beyond the number of opponents
    /// throws.
    /// </summary>
    int ScoreAt(int rank) => bots[Math.Max(rank, 1) - 1].score;

    /// <summary>Returns whether a threshold has taken over this tick.</summary>
    bool ThresholdAdjustments(int tick, int playerScore)
    {
        for (var threshold = 0; threshold <= LastThreshold; threshold++)
        {
            var target = config.thresholdTargetScore[threshold];
            // With a target of 1000 this holds if the leader has 900, or if the player has 800 and
            // the fourth opponent no more than that.
            var isTooEasy = ScoreAt(1) < target || (playerScore < target && ScoreAt(4) <= playerScore);
            // Only the exact tick counts; a threshold whose tick passes without a call is not made
            // up for here.
            if (tick != config.thresholdTicks[threshold] || !isTooEasy) continue;

            ApplyBotScoreAdjustment(threshold, playerScore).FindAll(static bot => bot.HasJoined).ForEach(scoring.StagnationScoreUpdate);
            if (threshold == LastThreshold && (target < playerScore || ScoreAt(5) < playerScore))
            {
                // From now on all opponents score slowly, since later ticks neither clear nor
                // replace this mark.
                bots.ForEach(static bot => bot.adjustmentType = Adjustment.Final_idle);
            }

            return true;
        }

        return false;
    }

    /// <summary>Raises and moves the threshold's two groups, and returns the opponents behind them.</summary>
    List<Bot> ApplyBotScoreAdjustment(int threshold, int playerScore)
    {
        var (target, groups) = (config.thresholdTargetScore[threshold], config.botsCount[threshold]);
        foreach (var (index, bot) in bots.Take(groups.first + groups.second).Index())
        {
            // For groups of 3 and 2, a target of 1000 and a player at 400, the first three get at
            // least 1000 and the next two at least 400. A player at or above the target causes no
            // raise, and the groups just score as usual.
            if (playerScore < target) bot.score = Math.Max(bot.score, index < groups.first ? target : playerScore);
            scoring.DefaultScoring(playerScore, bot);
        }

        return [.. bots.Skip(groups.first + groups.second)];
    }

    void SetupScoreAdjustment(int tick, int playerScore, int previousScore)
    {
        foreach (var bot in bots.Where(static bot => bot.adjustmentType is not Adjustment.Final_idle)) bot.adjustmentType = Adjustment.None;
        // After the last threshold opponents are no longer steered: they score as usual, or slowly
        // if marked Final_idle.
        if (tick > config.thresholdTicks[LastThreshold]) return;

        if (playerScore == previousScore) MarkForRestingPlayer(playerScore);
        else MarkForActivePlayer(playerScore);
    }

    void MarkForRestingPlayer(int playerScore)
    {
        // If the player is ahead, the leaders are lifted at least level and go on scoring as
        // usual; otherwise the whole field slows down.
        var isAhead = ScoreAt(config.inactivePlayerTop) < playerScore;
        if (isAhead) Mark(bots.Take(config.inactivePlayerTopOffset), Adjustment.Top, keepsFinal: false, playerScore);
        else Mark(bots, Adjustment.Low, keepsFinal: false);
    }

    void MarkForActivePlayer(int playerScore)
    {
        // The top is a rank counted from 1, whereas activePlayerLow below is an index, so 5 means
        // the sixth opponent. If neither case applies, the marks stay None and everyone scores as
        // usual.
        if (ScoreAt(config.activePlayerTop) < playerScore)
        {
            Mark(bots.Take(config.activePlayerTopOffset - 1), Adjustment.Top, keepsFinal: true, playerScore);
        }
        else if (bots[config.activePlayerLow].score >= playerScore)
        {
            // Only those ahead of the player slow down; the ones behind keep their usual pace.
            Mark(bots.Where(bot => bot.score > playerScore), Adjustment.Low, keepsFinal: true);
        }
    }
}
