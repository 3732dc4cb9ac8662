using Kestova.Game.Economy;
using Status = Kestova.Game.Activities.Activity.Status;

namespace Kestova.Game.Activities;

/// <summary>Hands out the appearances that the schedule and the player's level allow, and moves them on as time passes.</summary>
public sealed partial class ActivityInstancesManager(IReadOnlyDictionary<string, ActivityKind> kinds)
{
    /// <summary>For so long an instance waits for its variant to return to the configuration.</summary>
    const int FORCE_REMOVE_THRESHOLD_DAYS = 30;

    readonly ActivityInstanceList instances = new();
    readonly ActivityLevelLayoutKeeper layouts = new();
    readonly HashSet<string> reportedVariants = [];
    FtueActivitiesProvider firstTimes = null!;
    ActivitiesScheduleManager schedule = null!;
    int playerLevel;

    /// <summary>Raised with each new or changed appearance, teasers included.</summary>
    public event Action<Activity>? addActivity;

    /// <summary>Raised with the id of an instance or teaser that is no longer to be shown.</summary>
    public event Action<string>? hideActivity;

    /// <summary>Raised when the time to collect an appearance's results is over. The listener pays and finishes it.</summary>
    public event Action<Activity>? claimRewardsTimeout;

    /// <summary>When the plan's next day begins.</summary>
    public DateTime NextTriggerTime { get; private set; }

    /// <summary>Loads the saved instances and delivers everything that is due, inside this call.</summary>
    public void Init(int level)
    {
        instances.Load();
        firstTimes = new(IsActivityFinished, (id, variant) => kinds[id].NeedsFirstTime() && FindVariant(id, variant) is not null);
        schedule = new(firstTimes, (id, variant) => kinds[id].FindVariant(variant)?.Subtype ?? "");
        foreach (var instance in instances.All.ToArray())
        {
            schedule.MendTime(instance);
            EventActivity.Init(instance);
            if (IsStale(instance)) instances.Remove(instance);
        }

        schedule.pool.conditions.RemoveAll(conditions => !kinds.ContainsKey(conditions.activity_id));
        schedule.pool.conditions.ForEach(static conditions => conditions.Validate());
        foreach (var id in schedule.IdsWithoutRules)
        {
            Log.Warning(
                $"The activity '{id}' of {ActivitiesScheduleManager.SCHEDULE_VALUE_KEY} never comes: "
                + $"the game or {ActivitiesScheduleManager.POOL_VALUE_KEY} doesn't know it.");
        }

        SetPlayerLevel(level);
    }

    public void SetPlayerLevel(int newLevel)
    {
        playerLevel = newLevel;
        CheckActivities();
    }

    /// <summary>Call it once a second. The plan is read again on a new day, and when the clock was set back.</summary>
    public void CheckTimers()
    {
        if (Stage.Current.Clock.UtcNow >= NextTriggerTime || schedule.GetNextTriggerTime() < NextTriggerTime) CheckActivities();
        else UpdateAll(forceUpdate: false);
    }

    /// <summary>The saved state of an appearance; null for a teaser and for one that is gone.</summary>
    public ActivityInstance? GetActivityInstance(Activity activity) => instances.Find(activity.instanceID);

    public bool IsInstanceInStatus(string instanceID, Status status) => instances.Find(instanceID)?.currentStatus == status;

    public void ActivityStarted(Activity activity)
    {
        if (GetActivityInstance(activity) is not { currentStatus: Status.NotStarted } instance) return;

        instance.SetStatus(Status.InProgress);
        layouts.Keep(activity);
        ActivityTracker.StartActivity(instance.variant, activity.InProgressTime);
        UpdateActivityInstance(instance, forceUpdate: true);
        kinds[activity.ID].ReportStart(instance);
    }

    public void ActivityFinished(Activity activity)
    {
        if (GetActivityInstance(activity) is not { currentStatus: not Status.Finished } instance) return;

        var stopwatch = Stopwatch.GetStopwatchById(activity.UniqueId);
        EventActivity.SendComplete(instance, kinds[activity.ID].GetCompletionResult(activity, instance.CompletionWay), (int)stopwatch.seconds);
        stopwatch.Clear();
        instance.SetStatus(Status.Finished);

        // The results are paid in the same step, whatever this throws.
        Log.Guard(() => CleanUpAndReplay(activity, instance), instance);
        DataStorage.Save(false);
    }

    /// <summary>What is over ends first, so that it doesn't hold back what is due.</summary>
    void CheckActivities()
    {
        NextTriggerTime = schedule.GetNextTriggerTime();
        UpdateAll(forceUpdate: true);
        foreach (var conditions in schedule.pool.conditions)
        {
            foreach (var element in schedule.GetCurrentElements(conditions))
            {
                if (firstTimes.IsRunning(conditions.activity_id)) break;

                if (!instances.All.Any(instance => instance.MatchScheduleElement(element))) TryAddInstance(element, playsCount: 0);
            }
        }

        GenerateTeasers();
    }

    /// <summary>Clears away what an ended appearance leaves behind, and hands it out again if it may be played once more.</summary>
    void CleanUpAndReplay(Activity activity, ActivityInstance instance)
    {
        layouts.Forget(instance.instanceID);
        ActivityTracker.FinishActivity(instance.variant, activity.InProgressTime);

        if (TryReplay(instance))
        {
            if (activity.HasLevel) RewardsBox.ClearRewardsForField(activity.FieldGroup);
            Remove(instance);
        }
        else
        {
            if (activity.HasLevel && !IsFieldInUse(activity)) RewardsBox.EraserRewards(activity.FieldGroup);
            UpdateActivityInstance(instance, forceUpdate: true);
        }

        GenerateTeasers();
    }

    bool TryReplay(ActivityInstance played) => schedule.pool.GetConditionsById(played.ActivityID) is { } conditions
        && TryAddInstance(new(played.TriggerTime, conditions, played.variant, played.dayIndex, played.configIndex), played.playsCount + 1);

    bool TryAddInstance(ActivitiesScheduleElement element, int playsCount)
    {
        var (conditions, id) = (element.conditions, element.conditions.activity_id);
        if (FindVariant(id, element.variant) is not { } variant) return false;
        if (!conditions.CanBeStarted(playerLevel, playsCount, element.triggerTime, variant.Subtype)) return false;

        var instance = ActivityInstance.Create(ActivityInstanceList.GetNewInstanceID(), element, playsCount, kinds[id].CreateInternalData(variant));
        firstTimes.OnActivityInstanceCreated(id, instance.instanceID);
        conditions.MarkAsDistributed();
        instances.Add(instance);
        addActivity.Raise(Describe(instance, variant));
        EventActivity.SendDistribute(instance);
        return true;
    }

    /// <summary>Listeners may add and remove instances meanwhile.</summary>
    void UpdateAll(bool forceUpdate)
    {
        foreach (var instance in instances.All.ToArray())
        {
            if (instances.All.Contains(instance)) Log.Guard(() => UpdateActivityInstance(instance, forceUpdate), instance);
        }
    }

    void UpdateActivityInstance(ActivityInstance instance, bool forceUpdate)
    {
        if (FindVariant(instance.ActivityID, instance.variant) is not { } variant)
        {
            if (Stage.Current.Clock.UtcNow - instance.TriggerTime > TimeSpan.FromDays(FORCE_REMOVE_THRESHOLD_DAYS)) RemoveOrphan(instance);
            return;
        }

        var isClaimable = instance.conditions.StillCanClaimResults(instance.TriggerTime, variant.Subtype);
        if (instance.currentStatus is Status.Finished)
        {
            if (kinds[instance.ActivityID] is BackgroundActivityKind) addActivity.Raise(Describe(instance, variant));
            else if (!isClaimable) Remove(instance);
        }
        else if (!isClaimable)
        {
            TimeOut(instance, Describe(instance, variant));
        }
        else if (instance.currentStatus is not Status.ResultsReady && !instance.conditions.StillActive(instance.TriggerTime, variant.Subtype))
        {
            instance.SetStatus(Status.ResultsReady);
            layouts.Forget(instance.instanceID);
            addActivity.Raise(Describe(instance, variant));
        }
        else if (forceUpdate)
        {
            addActivity.Raise(Describe(instance, variant));
        }
    }

    void TimeOut(ActivityInstance instance, Activity activity)
    {
        var milestone = kinds[activity.ID].GetMilestone(activity);
        instance.CompletionWay = ActivityInstance.CompletedWay.auto;
        claimRewardsTimeout.Raise(activity);
        EventActivity.SendResultInteract(instance, EventActivity.InteractionType.ignor_results, milestone);
    }

    void Remove(ActivityInstance instance)
    {
        hideActivity.Raise(instance.instanceID);
        layouts.Forget(instance.instanceID);
        instances.Remove(instance);
    }

    void RemoveOrphan(ActivityInstance instance)
    {
        Log.Warning($"Activity {instance.ActivityID} started more than {FORCE_REMOVE_THRESHOLD_DAYS} days ago, removing");
        GameFieldLoader.DeleteSave(instance.instanceID);
        Remove(instance);
    }

    Activity Describe(ActivityInstance instance, ArtefactsVariant variant) =>
        new(instance.conditions, variant, instance.currentStatus, instance.TriggerTime, instance.instanceID, instance.InternalData)
        {
            levelLayout = layouts.GetLayout(instance.instanceID) ?? variant.FieldData?.GetLayout(),
        };

    /// <summary>A missing variant is logged once in a run.</summary>
    ArtefactsVariant? FindVariant(string activityId, string variantId)
    {
        var variant = kinds.GetValueOrDefault(activityId)?.FindVariant(variantId);
        if (variant is null && reportedVariants.Add($"{activityId} / {variantId}"))
        {
            Log.Error(new InfoException($"Activity not found: {activityId} / {variantId}"));
        }

        return variant;
    }

    /// <summary>One whose variant is gone counts as finished, so that it holds nothing back.</summary>
    bool IsActivityFinished(string instanceId) => instances.Find(instanceId) is not { currentStatus: not Status.Finished } instance
        || FindVariant(instance.ActivityID, instance.variant) is null;

    bool IsFieldInUse(Activity activity) => instances.All.Any(other =>
        other.currentStatus is Status.InProgress && FindVariant(other.ActivityID, other.variant)?.FieldGroup == activity.FieldGroup);

    bool IsStale(ActivityInstance instance) => instance.currentStatus is Status.Finished
        && kinds.GetValueOrDefault(instance.ActivityID) is BackgroundActivityKind kind
        && !instance.conditions.StillActive(instance.TriggerTime, "")
        && !kind.IsLive(instance.instanceID);
}
