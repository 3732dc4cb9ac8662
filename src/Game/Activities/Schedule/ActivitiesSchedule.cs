namespace Kestova.Game.Activities;

/// <summary>The day plan of activities, which repeats for ever. All its times are universal.</summary>
public sealed class ActivitiesSchedule : ICheckedRecord
{
    public string activities_framework_start_date = "";

    /// <summary>The time of day at which each day of the plan begins.</summary>
    public string activities_trigger_time = "";
    public List<ActivitiesScheduleDay> activities_schedule_array = [];

    DateTime? firstTrigger;

    /// <summary>Below 0 before the plan begins.</summary>
    public int CurrentDayIndex => GetDayIndex(Stage.Current.Clock.UtcNow);

    int Length => activities_schedule_array.Count;

    DateTime FirstTrigger => firstTrigger ??= Parse(activities_framework_start_date).Date + Parse(activities_trigger_time).TimeOfDay;

    public int GetDayIndex(DateTime moment) => (int)Math.Floor((moment - FirstTrigger).TotalDays);

    public DateTime GetTriggerTimeByDayIndex(int dayIndex) => FirstTrigger.AddDays(dayIndex);

    /// <summary>The appearances from one cycle ago until some days from now, the oldest first.</summary>
    public List<ActivitiesScheduleElement> GetAppearancesInWindow(ActivityConditions conditions, int daysAhead) =>
        [.. Between(conditions, CurrentDayIndex - Length, CurrentDayIndex + daysAhead)];

    public ActivitiesScheduleElement? GetLastActivityAppearance(ActivityConditions conditions) =>
        GetAppearancesInWindow(conditions, 0).MaxBy(static element => element.dayIndex);

    public ActivitiesScheduleElement? GetNextActivityAppearance(ActivityConditions conditions) =>
        CurrentDayIndex < -1 ? null : Between(conditions, CurrentDayIndex + 1, CurrentDayIndex + Length).FirstOrDefault();

    /// <summary>Days that count from another date would hand out everything once more.</summary>
    public string? FindFault()
    {
        string[] dates = [activities_framework_start_date, activities_trigger_time];
        return dates.FirstOrDefault(static text => InvariantDate.Read(text) is null) is { } text
            ? $"has '{text}', which is no date or time"
            : null;
    }

    static DateTime Parse(string text)
    {
        if (InvariantDate.Read(text) is { } moment) return moment;

        Log.Error(new ParsingException($"'{text}' in the schedule of activities is no date or time."));
        return DateTime.MinValue;
    }

    IEnumerable<ActivitiesScheduleElement> Between(ActivityConditions conditions, int firstDay, int lastDay)
    {
        for (var day = Math.Max(0, firstDay); day <= lastDay && Length > 0; day++)
        {
            var entries = activities_schedule_array[day % Length].activities.Where(entry => entry.activity_id == conditions.activity_id);
            foreach (var (index, entry) in entries.Index()) yield return new(GetTriggerTimeByDayIndex(day), conditions, entry.variant, day, index);
        }
    }
}

public sealed class ActivitiesScheduleDay
{
    public List<ActivitiesScheduleActivity> activities = [];
}

public sealed class ActivitiesScheduleActivity
{
    public string activity_id = "";
    public string variant = "";
}

/// <summary>One appearance of an activity in the plan.</summary>
/// <param name="configIndex">How many entries of the same activity come before it on that day.</param>
public sealed record ActivitiesScheduleElement(DateTime triggerTime, ActivityConditions conditions, string variant, int dayIndex, int configIndex);
