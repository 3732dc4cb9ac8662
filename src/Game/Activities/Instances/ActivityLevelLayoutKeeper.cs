using Kestova.Game.Board;

namespace Kestova.Game.Activities;

/// <summary>Remembers the shape of each board in progress, so that a change of its variant can't take cells from under its items.</summary>
public sealed class ActivityLevelLayoutKeeper
{
    const string DATA_STORAGE_KEY = "ActivityLevelLayoutKeeper.layouts";

    readonly Dictionary<string, LevelLayout> layouts = [];

    /// <summary>A damaged entry is logged and left out.</summary>
    public ActivityLevelLayoutKeeper()
    {
        foreach (var entry in DataStorage.GetString(DATA_STORAGE_KEY, false, "").Split('|', StringSplitOptions.RemoveEmptyEntries).Chunk(2))
        {
            if (entry is [var id, var text]) Log.Guard(() => layouts[id] = new(text), this);
        }
    }

    public LevelLayout? GetLayout(string activityInstanceID) => layouts.GetValueOrDefault(activityInstanceID);

    public void Keep(Activity activity)
    {
        if (activity.levelLayout is { } layout && layouts.TryAdd(activity.instanceID, layout)) SaveLayouts();
    }

    public void Forget(string activityInstanceID)
    {
        if (layouts.Remove(activityInstanceID)) SaveLayouts();
    }

    void SaveLayouts() => DataStorage.SetString(DATA_STORAGE_KEY, string.Concat(layouts.Select(static entry => $"{entry.Key}|{entry.Value}|")), false);
}
