using System.Globalization;
using Kestova.Game.Platform;

namespace Kestova.Analytics;

/// <summary>Forwards every event to all sinks in the order of their connection; a failure in one doesn't affect the others.</summary>
public static class Analytics
{
    public const string KEY_SESSION_ID = "session_id", KEY_LEVEL_ID = "level_id";

    static readonly Lock lockObject = new();
    static readonly List<IAnalyticsSystem> systems = [];

    /// <summary>Measures the frame rate between two events; none before analytics has started.</summary>
    internal static FPSHelper? fpsHelper { get; set; }

    public static string getUserId() => UserIdentifiers.userId;

    public static string getSessionId() => ApplicationValues.sessionId.ToString(CultureInfo.InvariantCulture);

    public static string getLevelId() => ProfileStorage.numLevels.ToString(CultureInfo.InvariantCulture);

    /// <param name="callback">Gets the analytics service's id of this installation, or null, on the main thread.</param>
    public static void getAppInstanceIdAsync(Action<string?> callback) => Outside.Services.Analytics.GetAppInstanceId()
        .ContinueWithOnMainThread(task => callback(task.IsCompletedSuccessfully ? task.Result : null));

    /// <summary>A sink that fails to start stays disconnected.</summary>
    public static void Connect(IAnalyticsSystem system)
    {
        lock (lockObject) Log.Guard(Start, system);

        void Start()
        {
            system.Init(getUserId());
            system.OnConsentStateChanged(GDPR.state);
            systems.Add(system);
        }
    }

    public static void AddParameter(string name, object value) => ForEachSystem(system => system.AddParameter(name, value));

    public static void RemoveParameter(string name) => ForEachSystem(system => system.RemoveParameter(name));

    /// <summary>Adds the common parameters that the caller hasn't given.</summary>
    public static void SendEvent(string name, IReadOnlyDictionary<string, object> data)
    {
        if (!HasName(name) || systems.Count == 0) return;

        var complete = new Dictionary<string, object>(data);
        AddCommonParameters(complete);
        ForEachSystem(system => system.SendEvent(name, complete));
    }

    public static void SendEvent(AnalyticsEvent e)
    {
        if (HasName(e.name)) ForEachSystem(system => system.SendEvent(e));
    }

    /// <summary>Sends an event about something that is stored already, such as a payment. An event that can't be created is logged and left out.</summary>
    public static void Report(Func<AnalyticsEvent> create) => Log.Guard(() => SendEvent(create()), nameof(Analytics));

    /// <summary>Sends the event only to the sinks of exactly this class.</summary>
    public static void SendEvent<T>(AnalyticsEvent e) where T : IAnalyticsSystem
    {
        if (!HasName(e.name)) return;

        ForEachSystem(system =>
        {
            if (system.GetType() == typeof(T)) system.SendEvent(e);
        });
    }

    public static void Flush() => ForEachSystem(static system => system.Flush());

    public static void Reset()
    {
        ForEachSystem(static system => system.Reset());
        fpsHelper?.Reset();
    }

    internal static void OnConsentStateChanged(GDPR.State state)
    {
        ForEachSystem(system => system.OnConsentStateChanged(state));
        Flush();
    }

    internal static void AddCommonParameters(Dictionary<string, object> data)
    {
        data.TryAdd(KEY_SESSION_ID, getSessionId());
        data.TryAdd(KEY_LEVEL_ID, getLevelId());
        fpsHelper?.AddExtraParameters(data);
    }

    internal static void ResetAll()
    {
        lock (lockObject)
        {
            foreach (var system in systems.OfType<IDisposable>()) system.Dispose();
            systems.Clear();
        }

        fpsHelper = null;
    }

    static bool HasName(string? name)
    {
        if (string.IsNullOrEmpty(name)) Log.Error("Event name is empty!");
        return !string.IsNullOrEmpty(name);
    }

    static void ForEachSystem(Action<IAnalyticsSystem> report)
    {
        lock (lockObject)
        {
            foreach (var system in systems) Log.Guard(() => report(system), system);
        }
    }
}
