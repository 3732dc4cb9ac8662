using Kestova.Game.Values;

namespace Kestova.Game.Activities;

/// <summary>Writes the built-in plan of activities with the holiday jobs in it, as an operator would before each holiday.</summary>
public static class HolidayJobsCalendar
{
    /// <summary>A holiday's job comes every second day, from so many days before it until as many after.</summary>
    const int Season = 4;

    /// <summary>The plan is right from two weeks ago until at least six weeks from now.</summary>
    const int DaysBehind = 14, LeastDays = 56;

    static readonly (string Variant, Func<int, DateTime> DateIn)[] holidays =
    [
        ("sj_winter", static year => new(year, 12, 31)),
        ("sj_hearts", static year => new(year, 2, 14)),
        ("sj_clover", static year => new(year, 3, 17)),
        ("sj_easter", EasterSunday),
    ];

    public static string Write(DateTime now)
    {
        var builtIn = FlexValues.GetString(ActivitiesScheduleManager.SCHEDULE_VALUE_KEY, forceDefault: true);
        if (JsonUtil.Deserialize<ActivitiesSchedule>(builtIn, JsonUtil.SerializerMode.Fast) is not { activities_schedule_array: [_, ..] days } plan)
        {
            return builtIn;
        }

        // A whole number of the built-in cycles, so that every day keeps its other entries.
        var written = new ActivitiesScheduleDay[(LeastDays + days.Count - 1) / days.Count * days.Count];
        foreach (var day in Enumerable.Range(Math.Max(0, plan.GetDayIndex(now) - DaysBehind), written.Length))
        {
            written[day % written.Length] = WithJob(days[day % days.Count], JobOn(plan.GetTriggerTimeByDayIndex(day).Date));
        }

        plan.activities_schedule_array = [.. written];
        return JsonUtil.Serialize(plan, JsonUtil.SerializerMode.Fast);
    }

    static string? JobOn(DateTime date) => holidays
        .Where(holiday => IsNear(date, holiday.DateIn(date.Year)) || IsNear(date, holiday.DateIn(date.Year - 1)))
        .Select(static holiday => holiday.Variant)
        .FirstOrDefault();

    static bool IsNear(DateTime date, DateTime holiday) => Math.Abs((date - holiday).Days) is <= Season and var days && days % 2 == 0;

    static ActivitiesScheduleDay WithJob(ActivitiesScheduleDay day, string? variant)
    {
        const string Sidejob = nameof(ActivityTypeID.sidejob);
        if (variant is null) return day;

        var others = day.activities.Where(static entry => entry.activity_id != Sidejob);
        return new() { activities = [new() { activity_id = Sidejob, variant = variant }, .. others] };
    }

    /// <summary>The first Sunday after the church's spring full moon, by the rules of the Gregorian calendar.</summary>
    static DateTime EasterSunday(int year)
    {
        var (lunarYear, century) = (year % 19, year / 100);
        var daysToMoon = (19 * lunarYear + 15 + century - century / 4 - (8 * century + 13) / 25) % 30;
        if (daysToMoon == 29 || (daysToMoon == 28 && lunarYear > 10)) daysToMoon--;

        var fullMoon = new DateTime(year, 3, 21).AddDays(daysToMoon);
        return fullMoon.AddDays(7 - (int)fullMoon.DayOfWeek);
    }
}
