/*
 * Links a workshop activity to its leaderboard record and builds the save data that a new
 * leaderboard starts from. The schedule is read once, when the object is made, and leads from the
 * activity's variant to a leaderboard id; records and bot tuning are read again on each call.
 * Neither HasLeaderboard nor GetNewSaveData looks at IsActive, so that check is left to the
 * caller.
 */
using Kestova.Game.Activities;

namespace Kestova.Game.Workshops;

/// <summary>Knows which workshops carry a leaderboard, and makes its record.</summary>
public sealed class WorkshopLeaderboardSchedule
{
    readonly WorkshopLeaderboardScheduleConfig schedule = WorkshopLeaderboardScheduleConfig.Read();

    public bool IsActive => schedule.isActive;

    public bool HasLeaderboard(Activity activity) => activity.IsWorkshop && FindRecord(activity) is not null;

    /// <summary>Null for an activity without a leaderboard.</summary>
    public WorkshopLeaderboardSaveData? GetNewSaveData(Activity activity)
    {
        if (!activity.IsWorkshop || FindRecord(activity) is not { } record) return null;

        var now = Stage.Current.Clock.UtcNow;
        // Cuts the time to the full hour: at 14:37 the start is 14:00 and the next score update
        // 15:00.
        var start = now.Date.AddHours(now.Hour);
        // Counts from the trigger time, not from the start above; 2 h 50 min gives 2, as the cast
        // drops the fraction. The starting bots and currentTick take the same count, so they
        // agree.
        var ticksPassed = (int)(now - activity.TriggerTime).TotalHours;
        var tuning = WorkshopLeaderboardBotsConfig.Read().GetConfig(record.botId);
        return new()
        {
            rewards = WorkshopLeaderboardConfig.ParseRewards(record),
            wsVariant = activity.Variant,
            wsId = activity.UniqueId,
            lbId = record.id,
            instanceID = activity.instanceID,
            botsId = record.botId,
            state = WorkshopLeaderboardState.Active,
            startDate = WorkshopLeaderboardSaveData.Write(start),
            lastScoreUpdate = WorkshopLeaderboardSaveData.Write(start),
            nextScoreUpdate = WorkshopLeaderboardSaveData.Write(start.AddHours(1)),
            endDate = WorkshopLeaderboardSaveData.Write(activity.InProgressTime),
            opponents = LeaderboardBotsPool.GetStartBots(tuning, ticksPassed),
            currentTick = ticksPassed,
            titleKey = activity.wsData.nameTitle,
            botsConfig = tuning,
        };
    }

    WorkshopLeaderboardConfig.Record? FindRecord(Activity activity) => schedule.Find(activity.Variant) is { } entry
        ? Array.Find(WorkshopLeaderboardConfig.Read().records, record => record.id == entry.lbId)
        : null;
}
