using static Kestova.Game.Workshops.WorkshopLeaderboardSaveData;

namespace Kestova.Game.Workshops;

/// <summary>
/// The clock of the opponents: one tick an hour, whether the game is open or not. If it was closed over the end, they make a final
/// push of four ticks for each hour since.
/// </summary>
public static class WorkshopLeaderboardBotsScoreUpdater
{
    const double PUSH_UPDATE_FREQUENCY = 0.25;

    /// <summary>Without a limit, a day's absence would cost any winner the place.</summary>
    const double LongestPushHours = 3;

    /// <summary>More than any workshop has, so that a damaged date can't keep the game busy for ever.</summary>
    const int MaxTicks = 1000;

    /// <summary>Applies the ticks that are due, and returns whether the record has changed.</summary>
    public static bool Update(WorkshopLeaderboardSaveData record, DateTime now)
    {
        var (next, end, last) = (ParseDT(record.nextScoreUpdate), record.EndTime, ParseDT(record.lastScoreUpdate));

        // While the game is open, the leaderboard ends by itself, without a last tick.
        if (last >= end || now < (next < end ? next : end.AddHours(PUSH_UPDATE_FREQUENCY))) return false;

        var earliest = now.AddHours(-MaxTicks);
        last = last < earliest ? earliest : last > now ? now : last;
        var common = Math.Max(0, (int)((now < end ? now : end) - last).TotalHours);
        var push = (int)(Math.Clamp((now - end).TotalHours, 0, LongestPushHours) / PUSH_UPDATE_FREQUENCY);
        ApplyTicks(record, common + push);

        last = last.AddHours(common + push * PUSH_UPDATE_FREQUENCY);
        record.lastScoreUpdate = Write(last);
        record.nextScoreUpdate = Write(now < end && last.AddHours(1) < end ? last.AddHours(1) : end);
        return true;
    }

    static void ApplyTicks(WorkshopLeaderboardSaveData record, int count)
    {
        var (ticks, playerScore) = (new LeaderboardBotsTickScoreUpdate(record.opponents, record.botsConfig), record.GetClaimedAndFieldScore());
        for (var i = 0; i < count; i++)
        {
            LeaderboardBotsPool.AddBotsOfOneTick(record.opponents, record.botsConfig);
            ticks.CalculateBotsScore(++record.currentTick, playerScore, record.previousScoreForBotsUpdate);
        }

        record.previousScoreForBotsUpdate = record.currentScore;
    }
}
