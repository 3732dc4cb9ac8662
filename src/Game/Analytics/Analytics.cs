namespace Kestova.Analytics;

/// <summary>Receives what the game reports about how it is played.</summary>
public interface IAnalyticsSystem
{
    /// <summary>Sets a fact about the player, which holds until it is set again.</summary>
    void AddParameter(string name, object value);

    void SendEvent(string name, IReadOnlyDictionary<string, object> data);

    /// <summary>Delivers whatever is held back.</summary>
    void Flush();

    /// <summary>Another player's profile goes on here.</summary>
    void Reset() { }
}

/// <summary>Hands every report to all connected systems; one that fails doesn't keep it from the others.</summary>
public static class Analytics
{
    static readonly Lock lockObject = new();
    static readonly List<IAnalyticsSystem> systems = [];

    /// <summary>How often the game was started; every event names it.</summary>
    public static Func<string> getSessionId { get; set; } = static () => "0";

    /// <summary>Where the player was then.</summary>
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
    }

    static void Tell(Action<IAnalyticsSystem> report)
    {
        lock (lockObject)
        {
            foreach (var system in systems) Log.Guard(() => report(system), system);
        }
    }
}
