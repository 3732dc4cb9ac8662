/*
 * Keeps one instance per key in a static collection, so callers with the same id share one total.
 * An instance loads its stored seconds when it is created, adds the clock's delta on each update
 * between Start and Stop, and writes the total back on Stop, on Reset and when the application
 * pauses.
 */
namespace Kestova.Game.Core;

/// <summary>Accumulates the game time spent on something, across runs.</summary>
public sealed class Stopwatch
{
    static readonly Dictionary<string, Stopwatch> collection = [];

    readonly string id;

    Stopwatch(string id)
    {
        this.id = id;
        seconds = DataStorage.GetFloat(id, false, 0);
        EngineEventsHelper.onApplicationPaused.Add(Save);
    }

    public bool running { get; private set; }

    public float seconds { get; set; }

    public static Stopwatch GetStopwatchById(string? id)
    {
        if (string.IsNullOrEmpty(id)) Log.Error("Not implemented");
        var key = "Stopwatch:" + id;
        if (!collection.TryGetValue(key, out var stopwatch)) collection[key] = stopwatch = new(key);
        return stopwatch;
    }

    public static Stopwatch? GetStopwatchById(QuestIdentifier? questIdentifier)
    {
        // The prefix keeps quests apart from plain ids: a FullID of "a7" ends up under the key
        // "Stopwatch:q:a7".
        if (questIdentifier is not null) return GetStopwatchById($"q:{questIdentifier.FullID}");
        Log.Error("GetStopwatchById. QuestIdentifier is null");
        return null;
    }

    /// <summary>Drops all stopwatch instances but keeps their stored times.</summary>
    public static void ResetAll()
    {
        // This doesn't save, so seconds counted since the last Save are dropped with the instance.
        foreach (var stopwatch in collection.Values) stopwatch.StopUpdating();
        collection.Clear();
    }

    public void Start()
    {
        running = true;
        EngineEventsHelper.onUpdate.Add(Update);
    }

    public void Stop()
    {
        if (!running) return;
        running = false;
        EngineEventsHelper.onUpdate.Remove(Update);
        Save();
    }

    public void Reset()
    {
        seconds = 0;
        Save();
    }

    /// <summary>Deletes the measured time; the next stopwatch of that name starts at zero.</summary>
    public void Clear()
    {
        // Unsubscribing comes before the deletion, as a later pause would otherwise save the old
        // total under the deleted key again.
        StopUpdating();
        collection.Remove(id);
        DataStorage.DeleteKey(id);
    }

    public void Save()
    {
        DataStorage.SetFloat(id, seconds, false);
        DataStorage.Save(false);
    }

    void Update() => seconds += Stage.Current.Clock.Delta;

    void StopUpdating()
    {
        running = false;
        EngineEventsHelper.onUpdate.Remove(Update);
        EngineEventsHelper.onApplicationPaused.Remove(Save);
    }
}
