using Kestova.Game.Social;
using Kestova.Game.Values;

namespace Kestova.Analytics;

/// <summary>Sends each remotely configured user-acquisition event once, as soon as its formula over the player's metrics holds.</summary>
public static class MonsterEventTriggerSystem
{
    const string REMOTE_CONFIG_KEY = "ua_monster_event_config";
    const string SENT_EVENTS_STORAGE_KEY = "MonsterEventTriggerSystem.sentEvents";

    static readonly List<string> sentEvents = [];
    static MonsterEventConfigEntity[] events = [];

    /// <summary>Set before an update that the game itself asks for, which then forgets no sent event.</summary>
    public static bool nextUpdateIsForced { get; set; }

    /// <summary>Nothing is evaluated before the next update of the remote values.</summary>
    public static void Init()
    {
        sentEvents.AddRange(DataStorage.GetString(SENT_EVENTS_STORAGE_KEY, false, "").Split(',', StringSplitOptions.RemoveEmptyEntries));
        MonsterEventDataSources.Init();
        FlexValues.onUpdated += OnConfigUpdated;
    }

    /// <summary>Call it when a metric has changed.</summary>
    public static void OnDataChanged()
    {
        var sentBefore = sentEvents.Count;
        foreach (var entity in events)
        {
            if (sentEvents.Contains(entity.name) || !Holds(entity.formula)) continue;
            sentEvents.Add(entity.name);
            Analytics.SendEvent(new EventMonster(entity.name));
        }
        if (sentEvents.Count == sentBefore) return;
        DataStorage.SetString(SENT_EVENTS_STORAGE_KEY, string.Join(',', sentEvents), false);
        DataStorage.Save(false);
        RemoteSavesManager.Save();
    }

    public static void ResetAll()
    {
        sentEvents.Clear();
        MonsterEventDataSources.ResetAll();
        (events, nextUpdateIsForced) = ([], false);
    }

    static void OnConfigUpdated()
    {
        events = ReadEvents();

        // An empty or broken configuration says nothing about which events are gone.
        if (!nextUpdateIsForced && events.Length > 0) sentEvents.RemoveAll(static name => !events.Any(entity => entity.name == name));
        nextUpdateIsForced = false;
        OnDataChanged();
    }

    static MonsterEventConfigEntity[] ReadEvents()
    {
        var config = FlexValues.GetObject<MonsterEventConfig>(REMOTE_CONFIG_KEY, JsonUtil.SerializerMode.Fast);
        return [.. (config?.events ?? []).Where(static entity => entity.name.Length > 0)];
    }

    static bool Holds(string formula)
    {
        foreach (var (name, value) in MonsterEventDataSources.CurrentValues) formula = formula.Replace(name, value, StringComparison.Ordinal);
        try
        {
            return Formula.IsTrue(formula);
        }
        catch (FormatException exception)
        {
            Log.Error($"[MONSTER] Can't evaluate formula: {formula}", exception);
            return false;
        }
    }
}

public sealed class MonsterEventConfig
{
    public MonsterEventConfigEntity[]? events;
}

public sealed class MonsterEventConfigEntity
{
    /// <summary>The event's name. The sent ones are stored with commas between them, so it may hold none.</summary>
    public string name = "";

    public string formula = "";
}

public sealed class EventMonster(string name) : AnalyticsEvent(name);
