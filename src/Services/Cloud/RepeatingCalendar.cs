namespace Kestova.Services;

/// <summary>Something that lasts for <paramref name="Length"/> and begins again every <paramref name="Period"/>, for ever.</summary>
/// <param name="First">The start of round 0, in universal time.</param>
public sealed record RepeatingCalendar(DateTime First, TimeSpan Period, TimeSpan Length)
{
    /// <summary>The round that began last, be it over or not, with some rounds before and after it.</summary>
    public IEnumerable<CalendarRound> Around(DateTime now, int before = 1, int after = 1)
    {
        var latest = (int)Math.Floor((now - First) / Period);
        return Enumerable.Range(latest - before, before + 1 + after).Select(Round);
    }

    CalendarRound Round(int number) => new(number, First + Period * number, First + Period * number + Length);
}

/// <param name="Number">The same in every run, so it can serve as an id. It is negative before the first round.</param>
public readonly record struct CalendarRound(int Number, DateTime Start, DateTime End);
