namespace Kestova.Game.Events;

/// <summary>An entry that starts on chosen weekdays, every few weeks. Between occurrences its time data is false and the present.</summary>
public sealed class WeeklyEntry(string id, DateTime startDateUtc, TimeSpan duration) : ScheduleEntry(id, startDateUtc, duration)
{
    /// <summary>The weeks are counted from here.</summary>
    public required DateTime distributionStartUTC { get; init; }

    public required DateTime distributionEndUTC { get; init; }

    public required DayOfWeek[] daysOfWeek { get; init; }

    /// <summary>One week in so many is on; with 0, only the first.</summary>
    public required int recurrenceEvery { get; init; }

    public override bool IsAvailable(DateTime dateTimeUtc, int level) =>
        IsLevelWithinRange(level) && distributionStartUTC <= dateTimeUtc && dateTimeUtc <= distributionEndUTC
        && TryGetAvailableTimeData(dateTimeUtc, out _, out _);

    public override bool TryGetAvailableTimeData(DateTime dateTimeUtc, out DateTime start, out DateTime end)
    {
        var first = FirstUnfinishedStart(dateTimeUtc, TimeSpan.FromDays(1));
        var latest = dateTimeUtc < distributionEndUTC ? dateTimeUtc : distributionEndUTC;
        for (var day = 0; day < 7 && IsWeekOn(dateTimeUtc) && TimeSpan.FromDays(day) <= latest - first; day++)
        {
            start = first.AddDays(day);
            end = EndOf(start);
            if (daysOfWeek.Contains(start.DayOfWeek)) return true;
        }

        start = end = Stage.Current.Clock.UtcNow;
        return false;
    }

    bool IsWeekOn(DateTime moment)
    {
        var week = (moment - distributionStartUTC).Days / 7;
        return recurrenceEvery == 0 ? week == 0 : week % recurrenceEvery == 0;
    }
}
