namespace Kestova.Analytics;

/// <summary>An analytics backend.</summary>
public interface IAnalyticsSystem
{
    /// <summary>Sets a user property.</summary>
    void AddParameter(string name, object value);

    void SendEvent(string name, IReadOnlyDictionary<string, object> data);

    /// <summary>Sends the buffered events.</summary>
    void Flush();

    /// <summary>Called when another profile is loaded.</summary>
    void Reset() { }
}

/// <summary>Forwards every event to all backends; a failure in one doesn't affect the others.</summary>
public static class Analytics
{
    static readonly Lock lockObject = new();
    static readonly List<IAnalyticsSystem> systems = [];

    /// <summary>The session number, sent with every event.</summary>
    public static Func<string> getSessionId { get; set; } = static () => "0";

    /// <summary>The current level, sent with every event.</summary>
    public static Func<string> getLevelId { get; set; } = static () => "0";

    public static void Connect(IAnalyticsSystem system)
    {
        lock (lockObject) systems.Add(system);
    }

    public static void AddParameter(string name, object value) => Tell(system => system.AddParameter(name, value));

    public static void SendEvent(string name, IReadOnlyDictionary<string, object> data) => Tell(system => system.SendEvent(name, data));

    public static void SendEvent(AnalyticsEvent analyticsEvent) => SendEvent(analyticsEvent.name, analyticsEvent.data);

    public static void Flush() => Tell(static system => system.Flush());

    public static void Reset() => Tell(static system => system.Reset());

    internal static void ResetAll()
    {
        lock (lockObject) systems.Clear();
        getSessionId = getLevelId = static () => "0";
    }

    static void Tell(Action<IAnalyticsSystem> report)
    {
        lock (lockObject)
        {
            foreach (var system in systems) Log.Guard(() => report(system), system);
        }
    }
}
