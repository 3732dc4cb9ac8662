/*
 * Keeps the instances in memory in step with a comma-separated list of their ids in DataStorage,
 * while each instance stores its own data. Load comes first and once: it appends to the list, and
 * it corrects the last id from which GetNewInstanceID counts on. Add and Remove then rewrite the
 * stored list each time.
 */
using System.Globalization;

namespace Kestova.Game.Activities;

/// <summary>The player's instances and the stored list of their ids. Loading repairs a list that doesn't match the saves.</summary>
sealed class ActivityInstanceList
{
    public const string LAST_INSTANCE_ID_KEY = "ActivityInstancesManager.lastInstanceID";
    public const string ACTIVITY_LIST_KEY = "ActivityInstancesManager.activityList";

    readonly List<ActivityInstance> instances = [];

    /// <summary>In the order in which they were handed out.</summary>
    public IReadOnlyList<ActivityInstance> All => instances;

    static int LastId
    {
        // The default of -1 makes "0" the first id.
        get => DataStorage.GetInt(LAST_INSTANCE_ID_KEY, false, -1);
        set => DataStorage.SetInt(LAST_INSTANCE_ID_KEY, value, false);
    }

    /// <summary>No id is ever used twice, since it also names the save of a board.</summary>
    public static string GetNewInstanceID() => (++LastId).ToString(CultureInfo.InvariantCulture);

    public void Load()
    {
        var stored = DataStorage.GetString(ACTIVITY_LIST_KEY, false, "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        string[] ids = [.. stored.Distinct()];
        if (ids.Length < stored.Length) Log.Warning($"Removed {stored.Length - ids.Length} duplicate activity instance ids from the activity list");

        foreach (var id in ids)
        {
            // Lifts a counter that lags behind the list: with 4 stored and the list "3,7,", it
            // becomes 7 and the next new id is 8. This happens even if the instance then fails to
            // load.
            if (int.TryParse(id, CultureInfo.InvariantCulture, out var number) && number > LastId) LastId = number;

            if (ActivityInstance.Load(id) is { } instance)
            {
                instances.Add(instance);
                continue;
            }

            Log.Warning($"Can't load ActivityInstance with id: {id}, removing it from the activity list");
            ActivityInstance.RemoveSavedData(id);
        }

        // One comparison catches duplicates and failed loads alike: "3,3,5," with 5 unreadable
        // gives 3 stored ids but 1 instance, so the list is rewritten as "3,".
        if (instances.Count < stored.Length) Save();
    }

    public ActivityInstance? Find(string instanceId) => instances.Find(instance => instance.instanceID == instanceId);

    public void Add(ActivityInstance instance)
    {
        instances.Add(instance);
        ActivityTracker.Log(instance.variant, $"Activity '{instance.variant}' added to 'instances'");
        Save();
    }

    public void Remove(ActivityInstance instance)
    {
        instances.Remove(instance);
        // Should only this deletion reach the disk, the next Load finds no record for the id and
        // drops it from the list.
        ActivityInstance.RemoveSavedData(instance.instanceID);
        ActivityTracker.Log(instance.variant, $"Activity '{instance.variant}' removed from 'instances'");
        Save();
    }

    void Save()
    {
        // Each id is followed by a comma, the last one too, which is why Load discards empty
        // entries.
        DataStorage.SetString(ACTIVITY_LIST_KEY, string.Concat(instances.Select(static instance => $"{instance.instanceID},")), false);
        DataStorage.Save(false);
    }
}
