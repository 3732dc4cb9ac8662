namespace Kestova.Game.Events;

/// <summary>An entry that occurs every few days. Between two occurrences its time data is false, with the dates of the next one.</summary>
public sealed class RegularEntry(string id, DateTime startDateUtc, TimeSpan duration) : ScheduleEntry(id, startDateUtc, duration)
{
    /// <summary>The days from one start to the next; at least 1.</summary>
    public required int recurrenceEvery { get; init; }

    public required DateTime distributionStartUtc { get; init; }

    public required DateTime distributionEndUtc { get; init; }

    public override bool IsAvailable(DateTime dateTimeUtc, int level) =>
        IsLevelWithinRange(level) && distributionStartUtc <= dateTimeUtc && dateTimeUtc <= distributionEndUtc
        && TryGetAvailableTimeData(dateTimeUtc, out _, out _);

    public override bool TryGetAvailableTimeData(DateTime dateTimeUtc, out DateTime start, out DateTime end)
    {
        start = FirstUnfinishedStart(dateTimeUtc, TimeSpan.FromDays(recurrenceEvery));
        end = EndOf(start);
        return start <= dateTimeUtc;
    }
}
