using Kestova.Game.Values;

namespace Kestova.Game.Activities;

/// <summary>Joins the day plan, the rules and a new player's first-time variants into the appearances that matter now.</summary>
/// <param name="getSubtype">Gives the subtype of an activity id's variant, on which its times depend.</param>
public sealed class ActivitiesScheduleManager(FtueActivitiesProvider firstTimes, Func<string, string, string> getSubtype)
{
    public const string SCHEDULE_VALUE_KEY = "activities_schedule";
    public const string POOL_VALUE_KEY = "activities_pool";

    readonly ActivitiesSchedule schedule = ReadSchedule();

    public ActivitiesPool pool { get; } = ReadPool();

    /// <summary>The ids in the plan for which there are no rules, such as misspelt ones. They never come.</summary>
    public IEnumerable<string> IdsWithoutRules => schedule.activities_schedule_array.SelectMany(static day => day.activities)
        .Select(static entry => entry.activity_id).Except(pool.conditions.Select(static conditions => conditions.activity_id));

    public static ActivitiesSchedule ReadSchedule() =>
        FlexValues.GetObject<ActivitiesSchedule>(SCHEDULE_VALUE_KEY, JsonUtil.SerializerMode.Fast) ?? new();

    public static ActivitiesPool ReadPool() => FlexValues.GetObject<ActivitiesPool>(POOL_VALUE_KEY, JsonUtil.SerializerMode.Fast) ?? new();

    public DateTime GetNextTriggerTime() => schedule.GetTriggerTimeByDayIndex(schedule.CurrentDayIndex + 1);

    /// <summary>
    /// With a damaged time, an instance would be over at once and its appearance handed out again. Its day tells the time, unless that was
    /// written by a wrong clock too.
    /// </summary>
    public void MendTime(ActivityInstance instance)
    {
        var (time, day) = (instance.TriggerTime, instance.dayIndex);
        if (time != default && !time.IsFromWrongClock()) return;
        if (day >= 0 && day <= schedule.CurrentDayIndex) instance.SetTriggerTime(schedule.GetTriggerTimeByDayIndex(day));
    }

    /// <summary>The appearances that run, or whose results may still be collected.</summary>
    public List<ActivitiesScheduleElement> GetCurrentElements(ActivityConditions conditions) =>
        GetScheduleByID(conditions).FindAll(element => conditions.StillCanClaimResults(element.triggerTime, SubtypeOf(element)));

    /// <summary>The appearance that a teaser announces.</summary>
    public ActivitiesScheduleElement? GetScheduleElementForConditions(ActivityConditions conditions, int playerLevel)
    {
        if (!conditions.HasBeenActivatedAtLeastOnce && FirstTimeElement(conditions) is { } first) return first;

        return conditions.BlockedByLevel(playerLevel)
            && schedule.GetLastActivityAppearance(conditions) is { } last
            && conditions.CanBeDistributedByTime(last.triggerTime, SubtypeOf(last))
            ? last
            : schedule.GetNextActivityAppearance(conditions);
    }

    /// <summary>A first-time variant takes the place of today's first entry, and nothing else comes while it is played.</summary>
    List<ActivitiesScheduleElement> GetScheduleByID(ActivityConditions conditions)
    {
        if (firstTimes.IsRunning(conditions.activity_id)) return [];

        var elements = schedule.GetAppearancesInWindow(conditions, 0);
        if (FirstTimeElement(conditions) is not { } first) return elements;

        return [first, .. elements.Where(element => (element.dayIndex, element.configIndex) != (first.dayIndex, 0))];
    }

    ActivitiesScheduleElement? FirstTimeElement(ActivityConditions conditions) =>
        schedule.activities_schedule_array.Count > 0 && schedule.CurrentDayIndex >= 0 && firstTimes.GetDueVariant(conditions.activity_id) is { } variant
            ? new(Stage.Current.Clock.UtcNow.AddSeconds(-1), conditions, variant, schedule.CurrentDayIndex, 0)
            : null;

    string SubtypeOf(ActivitiesScheduleElement element) => getSubtype(element.conditions.activity_id, element.variant);
}
