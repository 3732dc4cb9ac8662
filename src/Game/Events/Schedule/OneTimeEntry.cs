namespace Kestova.Game.Events;

/// <summary>An entry that occurs once. Its time data is that occurrence, whenever it is asked for.</summary>
public sealed class OneTimeEntry(string id, DateTime startDateUtc, TimeSpan duration) : ScheduleEntry(id, startDateUtc, duration)
{
    public override bool IsAvailable(DateTime dateTimeUtc, int level) =>
        IsLevelWithinRange(level) && startDateUtc <= dateTimeUtc && dateTimeUtc <= EndOf(startDateUtc);

    public override bool TryGetAvailableTimeData(DateTime dateTimeUtc, out DateTime start, out DateTime end)
    {
        (start, end) = (startDateUtc, EndOf(startDateUtc));
        return true;
    }
}
