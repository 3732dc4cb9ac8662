namespace Kestova.Engine;

/// <summary>
/// Shows notifications of the desktop when they are due. No system does that for a program, so they come only while it runs,
/// which it also does when its window is minimised.
/// </summary>
public sealed class NotificationScheduler(IDevice device, Clock clock)
{
    readonly List<(int Id, DateTime Due, string Title, string Message)> scheduled = [];
    readonly Dictionary<int, uint> shown = [];

    /// <summary>Raised with the id of a notification that the player has clicked.</summary>
    public event Action<int>? Clicked;

    /// <summary>Replaces a notification of the same id.</summary>
    public void Schedule(int id, TimeSpan delay, string title, string message)
    {
        Cancel(id);
        scheduled.Add((id, clock.UtcNow + delay, title, message));
        scheduled.Sort(static (one, other) => one.Due.CompareTo(other.Due));
    }

    /// <summary>Also takes it from the screen.</summary>
    public void Cancel(int id)
    {
        scheduled.RemoveAll(notification => notification.Id == id);
        if (shown.Remove(id, out var handle)) device.RemoveNotification(handle);
    }

    public void CancelAll()
    {
        scheduled.Clear();
        foreach (var handle in shown.Values) device.RemoveNotification(handle);
        shown.Clear();
    }

    /// <returns>The time until the next one; null when none is left.</returns>
    internal TimeSpan? ShowDue()
    {
        while (scheduled is [var next, ..])
        {
            if (next.Due > clock.UtcNow) return next.Due - clock.UtcNow;

            scheduled.RemoveAt(0);
            if (device.ShowNotification(next.Title, next.Message) is { } handle) shown[next.Id] = handle;
        }

        return null;
    }

    internal void ReportClick(uint handle)
    {
        foreach (var (id, _) in shown.Where(entry => entry.Value == handle).ToArray()) Log.Guard(() => Clicked?.Invoke(id), this);
    }
}
