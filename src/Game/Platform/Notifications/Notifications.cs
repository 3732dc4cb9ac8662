namespace Kestova.Game.Platform;

/// <summary>
/// Keeps the planned reminders, and hands them to the desktop while the game is paused: nobody needs one for what they can see.
/// </summary>
public static class Notifications
{
    /// <summary>What is due sooner would only greet a player who is just leaving.</summary>
    static readonly TimeSpan shortestDelay = TimeSpan.FromSeconds(2);

    static readonly Dictionary<int, string> ownersDictionary = [];
    static readonly Dictionary<int, (DateTime Due, string Title, string Message)> pending = [];

    /// <summary>Raised when the player's return has cancelled everything, so that the owners plan anew.</summary>
    public static event Action? onResumed;

    static NotificationScheduler Scheduler => Stage.Current.Application.Notifications;

    public static void Init()
    {
        Scheduler.CancelAll();
        Scheduler.Clicked -= ReportLaunch;
        Scheduler.Clicked += ReportLaunch;
        EngineEventsHelper.onApplicationPaused.Add(HandOver);
        EngineEventsHelper.onApplicationUnpaused.Add(Resume);
    }

    /// <summary>Plans a notification in place of one with the same id.</summary>
    public static void Create(int seconds, string title, string message, int index, string owner)
    {
        SetOwner(index, owner);
        pending[index] = (Stage.Current.Clock.UtcNow.AddSeconds(seconds), title, message);
    }

    public static void Cancel(int index)
    {
        pending.Remove(index);
        Scheduler.Cancel(index);
    }

    public static void CancelAll()
    {
        pending.Clear();
        Scheduler.CancelAll();
    }

    public static void SetOwner(int index, string owner)
    {
        if (ownersDictionary.TryAdd(index, owner) || ownersDictionary[index] == owner) return;

        DebugEx.LogException(LogModule.Notifications, $"Wrong notification id for: {owner}");
    }

    public static string GetShortOwnerNameById(int id) => ownersDictionary.GetValueOrDefault(id, "Unknown")
        .Replace(nameof(ConditionalNotification), "", StringComparison.Ordinal)
        .Replace(nameof(RetentionNotificationsManager), "Timed", StringComparison.Ordinal);

    public static void ResetAll()
    {
        ownersDictionary.Clear();
        pending.Clear();
        onResumed = null;
    }

    static void HandOver()
    {
        if (InterruptiveOverlay.lastPauseWasOverlay) return;

        var now = Stage.Current.Clock.UtcNow;
        foreach (var (id, (due, title, message)) in pending)
        {
            if (due - now >= shortestDelay) Scheduler.Schedule(id, due - now, title, message);
        }
    }

    static void Resume()
    {
        if (InterruptiveOverlay.lastPauseWasOverlay) return;

        CancelAll();
        onResumed.Raise();
    }

    static void ReportLaunch(int id) =>
        AnalyticsHub.SendEvent(new AnalyticsEvent("notification_launch") { data = { ["type"] = GetShortOwnerNameById(id) } });
}
