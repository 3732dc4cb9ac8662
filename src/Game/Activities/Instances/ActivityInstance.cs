/*
 * Holds the status, counters and schedule data of one handed-out activity and writes them to
 * DataStorage at each change made through its methods. Create fills a new instance from a schedule
 * element, and Load rebuilds one from its id. The record and the internal data lie under two keys
 * that both end in the instance id, so the id must be set before anything is saved. Code that
 * assigns a public field directly has to reach a saving method afterwards, or the change stays in
 * memory.
 */
using System.Globalization;

namespace Kestova.Game.Activities;

/// <summary>The saved state of one appearance that the player was handed. Its public fields are the record.</summary>
public sealed class ActivityInstance
{
    const string ACTIVITY_SAVE_KEY = "ProfileStorage_activity_save_key";
    const string InternalData_KEY = "ProfileStorage_activity_InternalData_KEY";

    public Activity.Status currentStatus;
    public string variant = "";
    public int dayIndex, configIndex;

    /// <summary>0 for the first play of an appearance, and one more for each replay.</summary>
    public int playsCount;
    public int openCount, energySpent, mergeSpent, energySpentOnSpawn, energySpentOnSpeedUp;
    public int ticketsMerge, ticketsSpeedUp, ticketsBubble, ticketsShop;
    public ActivityConditions conditions = new();
    public string triggerTime = "";

    /// <summary>Reports hold the names.</summary>
    public enum CompletedWay
    {
        /// <summary>
        /// The default, which stays until a way of completion is set.
        /// </summary>
        Unknown,
        auto,
        manual,
        score,
    }

    /// <summary>
    /// Not part of the record: it forms the storage key, and Load puts it back from the id it was
    /// asked for.
    /// </summary>
    public string instanceID { get; private set; } = "";

    public string ActivityID => conditions.activity_id;

    public string InternalData { get; private set; } = "";

    /// <summary>
    /// Derived from the text in triggerTime, which is the form that is saved; change it through
    /// SetTriggerTime so that the two agree.
    /// </summary>
    public DateTime TriggerTime { get; private set; }

    /// <summary>Known only in the run in which it ends.</summary>
    public CompletedWay CompletionWay { get; set; }

    public static ActivityInstance Create(string instanceID, ActivitiesScheduleElement element, int playsCount, string internalData)
    {
        var instance = new ActivityInstance
        {
            instanceID = instanceID,
            variant = element.variant,
            dayIndex = element.dayIndex,
            configIndex = element.configIndex,
            playsCount = playsCount,
            conditions = element.conditions,
            InternalData = internalData,
        };
        // Comes after the initializer because it already saves under the instance id. SetStatus
        // then saves the complete record a second time.
        instance.SetTriggerTime(element.triggerTime);
        // Stored separately since the record leaves it out. It is written only here, so later
        // saves don't touch it.
        DataStorage.SetString(InternalData_KEY + instanceID, internalData, false);
        instance.SetStatus(Activity.Status.NotStarted);
        return instance;
    }

    /// <summary>Null when nothing usable is saved under that id.</summary>
    public static ActivityInstance? Load(string instanceID)
    {
        var instance = DataStorage.GetObject<ActivityInstance>(ACTIVITY_SAVE_KEY + instanceID, JsonUtil.SerializerMode.Fast, deviceSpecific: false);
        // Covers a missing record as well as one without an activity id, which could not be
        // matched to a kind.
        if (instance is not { conditions.activity_id.Length: > 0 }) return null;

        instance.instanceID = instanceID;
        instance.InternalData = DataStorage.GetString(InternalData_KEY + instanceID, false, "");
        instance.ReadTriggerTime();
        return instance;
    }

    /// <summary>
    /// Deletes both keys of the instance; the list of ids and the board's save are left to the
    /// callers.
    /// </summary>
    public static void RemoveSavedData(string instanceID)
    {
        DataStorage.DeleteKey(ACTIVITY_SAVE_KEY + instanceID);
        DataStorage.DeleteKey(InternalData_KEY + instanceID);
    }

    /// <summary>The day and the time say the same. If one of them is damaged, the other keeps the appearance from being handed out again.</summary>
    public bool MatchScheduleElement(ActivitiesScheduleElement element) =>
        (ActivityID, variant, configIndex) == (element.conditions.activity_id, element.variant, element.configIndex)
        && (dayIndex == element.dayIndex || TriggerTime == element.triggerTime);

    public void SetTriggerTime(DateTime time)
    {
        // The "s" format keeps whole seconds and no time zone, so 10:15:30.7 becomes 10:15:30.
        // Reading the text back gives this run the same value that a later Load gets.
        triggerTime = time.ToString("s", CultureInfo.InvariantCulture);
        ReadTriggerTime();
        Save();
    }

    public void SetStatus(Activity.Status newStatus)
    {
        // Logged before the assignment, while currentStatus still holds the old value.
        ActivityTracker.Log(variant, $"Status of activityId '{ActivityID}' with instanceId '{instanceID}' and variant '{variant}' "
            + $"has been changed from '{currentStatus}' to '{newStatus}'");
        currentStatus = newStatus;
        Save();
    }

    public void ActivityOpened() => Count(ref openCount, 1);

    public void EnergySpent(int count) => Count(ref energySpent, count);

    public void EnergySpentOnSpawn(int count) => Count(ref energySpentOnSpawn, count);

    public void EnergySpentOnSpeedUp(int count) => Count(ref energySpentOnSpeedUp, count);

    public void MergeSpent() => Count(ref mergeSpent, 1);

    public void TicketEarned(MTPlayerActionType actionType, int count)
    {
        switch (actionType)
        {
            case MTPlayerActionType.Merge: Count(ref ticketsMerge, count); break;
            case MTPlayerActionType.SpeedUp: Count(ref ticketsSpeedUp, count); break;
            case MTPlayerActionType.BubbleBreak: Count(ref ticketsBubble, count); break;
            case MTPlayerActionType.ShopPurchase: Count(ref ticketsShop, count); break;
            // An unknown action is logged and counted nowhere, and nothing is saved.
            default: DebugEx.LogException(LogModule.Activity, new ArgumentOutOfRangeException(nameof(actionType), actionType, null)); break;
        }
    }

    public override string ToString() => $"{instanceID}: {ActivityID} {variant}";

    /// <summary>
    /// The ref parameter lets one method raise whichever field it is handed. The whole record is
    /// serialized on each call, even for an amount of 0.
    /// </summary>
    void Count(ref int counter, int count)
    {
        counter += count;
        Save();
    }

    void Save() => DataStorage.SetString(ACTIVITY_SAVE_KEY + instanceID, JsonUtil.Serialize(this, JsonUtil.SerializerMode.Fast), false);

    /// <summary>An unreadable time becomes the first date there is.</summary>
    void ReadTriggerTime()
    {
        var time = InvariantDate.Read(triggerTime);
        if (time is null) DebugEx.LogError(LogModule.Activity, $"Can't parse triggerTime for activity '{variant}'");
        // With this fallback MatchScheduleElement can still succeed through dayIndex, since it
        // needs only one of the two to agree.
        TriggerTime = time ?? DateTime.MinValue;
    }
}
