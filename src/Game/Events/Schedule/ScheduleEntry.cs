using System.Text.Json.Nodes;

namespace Kestova.Game.Events;

/// <summary>One line of a schedule: something that occurs once or repeatedly for a range of levels. All dates are universal.</summary>
public abstract class ScheduleEntry(string id, DateTime startDateUtc, TimeSpan duration)
{
    public const string START_DATE_UTC = "startDateUTC";

    /// <summary>An entry that has always been there and never ends.</summary>
    protected ScheduleEntry(string id) : this(id, DateTime.MinValue, TimeSpan.MaxValue) { }

    /// <summary>An entry that starts when the record says, and never ends.</summary>
    protected ScheduleEntry(string id, JsonObject json) : this(id, ParseDateTime(json, START_DATE_UTC), TimeSpan.MaxValue) { }

    public string id { get; } = id;

    /// <summary>The start of the first occurrence, and the time of day of all later ones.</summary>
    public DateTime startDateUtc { get; } = startDateUtc;

    public TimeSpan duration { get; protected init; } = duration;

    public int levelFrom { get; init; }

    public int levelTo { get; init; }

    public abstract bool IsAvailable(DateTime dateTimeUtc, int level);

    /// <summary>The occurrence that holds this moment. Both of its ends belong to it.</summary>
    public abstract bool TryGetAvailableTimeData(DateTime dateTimeUtc, out DateTime start, out DateTime end);

    public bool IsLevelWithinRange(int level) => levelFrom <= level && level <= levelTo;

    /// <summary>A date without a zone is universal. One that is missing or unreadable is logged and gives the present.</summary>
    public static DateTime ParseDateTime(JsonObject json, string fieldName)
    {
        var text = json[fieldName]?.ToString() ?? "";
        if (InvariantDate.Read(text) is { } date) return date;
        Log.Error(new InfoException(text.Length == 0 ? "Time field is empty" : $"Parse problem for field: {fieldName}, time {text}"));
        return Stage.Current.Clock.UtcNow;
    }

    /// <summary>The end of the occurrence with that start; the last date there is, if it would lie beyond.</summary>
    protected DateTime EndOf(DateTime start) => start.After(duration);

    /// <summary>The first start whose occurrence hasn't ended by that moment, when one begins after each step.</summary>
    protected DateTime FirstUnfinishedStart(DateTime moment, TimeSpan step)
    {
        if (moment <= EndOf(startDateUtc)) return startDateUtc;
        var overdue = moment - EndOf(startDateUtc);
        return startDateUtc.After(TimeSpan.FromTicks(((overdue.Ticks - 1) / step.Ticks + 1) * step.Ticks));
    }
}
