namespace Kestova.Game.Activities;

/// <summary>The rules of one activity id: who is offered it, and for how long. An instance saves a copy and keeps to that.</summary>
public sealed class ActivityConditions
{
    const string DEFAULT_KEY = "default";
    const string HAS_BEEN_ACTIVATED_AT_LEAST_ONCE = "ActivityConditions.hasBeenActivatedAtLeastOnce_";

    public string activity_id = "";
    public int level_from;

    /// <summary>Below 0 for no upper limit.</summary>
    public int level_to;

    /// <summary>For how many hours after its trigger an appearance is still handed out, by the subtype of its field.</summary>
    public List<ActivityTime> start_thresholdH = [];
    public List<ActivityTime> durationH = [];

    /// <summary>The hours for all subtypes, which hold while the lists are empty.</summary>
    public float start_threshold, duration;

    /// <summary>Below 0 for any number.</summary>
    public int plays_per_duration;

    /// <summary>In hours after the end; below 0 for ever.</summary>
    public float time_to_claim_rewards;

    public TimeSpan TimeToClaimRewards => TimeExtensions.Hours(time_to_claim_rewards);

    public bool HasBeenActivatedAtLeastOnce => DataStorage.GetBool(HAS_BEEN_ACTIVATED_AT_LEAST_ONCE + activity_id, false, false);

    public void MarkAsDistributed() => DataStorage.SetBool(HAS_BEEN_ACTIVATED_AT_LEAST_ONCE + activity_id, true, false);

    public TimeSpan GetStartThreshold(string subtype) => GetTime(start_thresholdH, subtype, start_threshold);

    public TimeSpan GetDuration(string subtype) => GetTime(durationH, subtype, duration);

    public bool StillActive(DateTime trigger, string subtype) => Since(trigger) < GetDuration(subtype);

    public bool StillCanClaimResults(DateTime trigger, string subtype) =>
        time_to_claim_rewards < 0 || Since(trigger) < GetDuration(subtype) + TimeToClaimRewards;

    public bool CanBeDistributedByTime(DateTime trigger, string subtype) =>
        Since(trigger) < GetStartThreshold(subtype) && StillActive(trigger, subtype);

    public bool BlockedByLevel(int playerLevel) => playerLevel < level_from || (level_to >= 0 && playerLevel > level_to);

    public bool CanBeStarted(int playerLevel, int playsCount, DateTime trigger, string subtype) =>
        !BlockedByLevel(playerLevel) && CanBeDistributedByTime(trigger, subtype) && (plays_per_duration < 0 || playsCount < plays_per_duration);

    /// <summary>Only logs; the duration cuts a threshold that is too long.</summary>
    public void Validate()
    {
        if (start_thresholdH.Concat(durationH).Any(time => GetStartThreshold(time.key) > GetDuration(time.key)))
        {
            Log.Error(new InfoException($"Start threshold is greater than duration: {activity_id}"));
        }
    }

    public override string ToString() => activity_id;

    static TimeSpan Since(DateTime trigger) => trigger.IsFromWrongClock() ? TimeSpan.MaxValue : Stage.Current.Clock.UtcNow - trigger;

    static TimeSpan GetTime(List<ActivityTime> times, string subtype, float oldValue)
    {
        var entry = times.Find(time => time.key == subtype) ?? times.Find(static time => time.key == DEFAULT_KEY);
        if (entry is null && times.Count > 0) Log.Error(new InfoException($"Wrong activity Conditions config for {subtype}"));
        return TimeExtensions.Hours(entry?.value ?? oldValue);
    }
}

/// <summary>The hours that hold for one subtype, or for all others under the key "default".</summary>
public sealed class ActivityTime
{
    public string key = "";
    public float value;
}

/// <summary>The rules of all activities, as the remote values hold them.</summary>
public sealed class ActivitiesPool
{
    public List<ActivityConditions> conditions = [];

    public ActivityConditions? GetConditionsById(string activityId) => conditions.Find(entry => entry.activity_id == activityId);
}
