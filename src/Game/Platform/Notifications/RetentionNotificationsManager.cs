/*
 * Turns a remote schedule of days and hours into planned notifications. Init reads the schedule,
 * and each config update reads it again; both end in a full replanning, as do a change of language
 * and the player's return to the game. Replanning first cancels this class's id range, then
 * creates one notification per entry.
 */
using Kestova.Game.Content;
using Kestova.Game.Values;

namespace Kestova.Game.Platform;

/// <summary>Plans the reminders that come at fixed hours of the following days.</summary>
public static class RetentionNotificationsManager
{
    const string REMOTE_VALUE_KEY = "TimeBasedNotifications", OWNER = nameof(RetentionNotificationsManager);
    /// <summary>
    /// Ids 0 to 99 belong to this schedule; the conditional reminders use ids from 101 up, so
    /// neither cancels the other's.
    /// </summary>
    const int NOTIFICATIONS_LIMIT = 100, HOUR = 3600;

    static Notification[] notifications = [];

    public static void Init()
    {
        ReadSchedule();
        FlexValues.onUpdated += ReadSchedule;
        MergeLocalization.onLocaleChanged += RestartRetentionDayNotifications;
        Notifications.onResumed += RestartRetentionDayNotifications;
    }

    public static void CancelNotifications()
    {
        // Covers the whole range, since an earlier, longer schedule may have left ids beyond the
        // present list.
        for (var id = 0; id < NOTIFICATIONS_LIMIT; id++) Notifications.Cancel(id);
    }

    public static void RestartRetentionDayNotifications()
    {
        CancelNotifications();
        // The id is the entry's position, so an entry without a text leaves its id unused and the
        // others keep theirs.
        foreach (var (id, entry) in notifications.Take(NOTIFICATIONS_LIMIT).Index())
        {
            if (entry.DrawBody() is { } message) Notifications.Create(CalculateTime(entry.day, entry.hour), entry.GetTitle(), message, id, OWNER);
        }
    }

    /// <summary>The seconds until the hour next begins, and that many days more.</summary>
    public static int CalculateTime(int day, int hour)
    {
        var now = Stage.Current.Clock.Now;
        // At 14:20, hour 18 on day 0 gives 4 hours less 20 minutes, 13200 seconds. Hour 14 has
        // already begun, so it gives 24 hours less 20 minutes, 85200.
        var hours = hour - now.Hour + (hour > now.Hour ? 0 : 24);
        return (day * 24 + hours) * HOUR - now.Minute * 60;
    }

    public static void ResetAll() => notifications = [];

    /// <summary>A schedule that can't be read leaves the previous one in force.</summary>
    static void ReadSchedule()
    {
        notifications = FlexValues.GetObject<Notification[]>(REMOTE_VALUE_KEY, JsonUtil.SerializerMode.FastWithWrapper) ?? notifications;
        if (notifications.Length > NOTIFICATIONS_LIMIT) DebugEx.LogError(LogModule.Notifications, "Retention notifications is over limit!");
        RestartRetentionDayNotifications();
    }

    public sealed class Notification : NotificationTexts
    {
        public int day;
        public int hour;
    }
}
