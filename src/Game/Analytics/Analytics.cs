namespace Kestova.Game.Core;

/// <summary>Receives what the game reports about how it is played.</summary>
public interface IAnalyticsSystem
{
    /// <summary>Sets a fact about the player, which holds until it is set again.</summary>
    void AddParameter(string name, object value);

    void SendEvent(string name, IReadOnlyDictionary<string, object> data);

    /// <summary>Delivers whatever is held back.</summary>
    void Flush();
}

/// <summary>Hands every report to all connected systems; one that fails doesn't keep it from the others.</summary>
public static class Analytics
{
    static readonly Lock lockObject = new();
    static readonly List<IAnalyticsSystem> systems = [];

    public static void Connect(IAnalyticsSystem system)
    {
        lock (lockObject) systems.Add(system);
    }

    public static void AddParameter(string name, object value) => Tell(system => system.AddParameter(name, value));

    public static void SendEvent(string name, IReadOnlyDictionary<string, object> data) => Tell(system => system.SendEvent(name, data));

    public static void Flush() => Tell(static system => system.Flush());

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
