using System.Globalization;
using System.Text.Json.Nodes;

namespace Kestova.Game.Events;

/// <summary>
/// The entries of live offers. They hold for all levels and bring their own duration, and their time data is the part of the window
/// that is still to come. The constructors throw a <see cref="FormatException"/> for a record that makes no sense.
/// </summary>
public abstract class ScheduleEntryBasic : ScheduleEntry
{
    public const string END_DATE_UTC = "endDateUTC";
    const double Unlimited = -1;

    protected ScheduleEntryBasic(string id) : base(id) => levelTo = int.MaxValue;

    protected ScheduleEntryBasic(string id, JsonObject json) : base(id, ReadDate(json, START_DATE_UTC), ReadDuration(json))
    {
        levelTo = int.MaxValue;
        if (json[END_DATE_UTC] is not null) endDateUtc = ReadDate(json, END_DATE_UTC);
    }

    /// <summary>The first moment that no window reaches.</summary>
    public DateTime endDateUtc { get; } = DateTime.MaxValue;

    /// <summary>The end of something that begins in a window and lasts that long, but never past the window.</summary>
    public static DateTime CalculateExpirationDate(DateTime startUtc, DateTime endUtc, bool hasDuration, TimeSpan duration) =>
        hasDuration && duration < endUtc - startUtc ? startUtc + duration : endUtc;

    public sealed override bool IsAvailable(DateTime dateTimeUtc, int level) => TryGetAvailableTimeData(dateTimeUtc, out _, out _);

    public sealed override bool TryGetAvailableTimeData(DateTime dateTimeUtc, out DateTime start, out DateTime end)
    {
        start = end = DateTime.MinValue;
        if (dateTimeUtc < startDateUtc || FindOpening(dateTimeUtc) is not { } opening) return false;
        var closing = CalculateExpirationDate(opening, endDateUtc, hasDuration: true, duration);
        if (dateTimeUtc >= closing) return false;
        (start, end) = (dateTimeUtc, closing);
        return true;
    }

    /// <summary>When the window opened that a moment after the start may lie in; null if there is none.</summary>
    protected abstract DateTime? FindOpening(DateTime moment);

    protected static int ReadRecurrence(JsonObject json, string kind)
    {
        var text = json[ScheduleEntryParser.RECURRENCE_EVERY]?.ToString()
            ?? throw new FormatException($"Recurrence every is not set for {kind} schedule entry");
        return int.TryParse(text, CultureInfo.InvariantCulture, out var every) && every >= 1
            ? every
            : throw new FormatException($"Invalid recurrence for {kind} schedule entry: {text}");
    }

    static DateTime ReadDate(JsonObject json, string field) =>
        InvariantDate.Read($"{json[field]}") ?? throw new FormatException($"Parse problem for field: {field}, time {json[field]}");

    static TimeSpan ReadDuration(JsonObject json)
    {
        var text = json[ScheduleConfigParser.DURATION_H]?.ToString()
            ?? throw new FormatException("Duration hours is not set for schedule entry");
        if (!double.TryParse(text, CultureInfo.InvariantCulture, out var hours) || hours is not (> 0 or Unlimited))
        {
            throw new FormatException($"Invalid duration hours: {text}");
        }

        return hours is Unlimited ? TimeSpan.MaxValue : TimeExtensions.Hours(hours);
    }
}

/// <summary>Is open once, from its start.</summary>
public class ScheduleEntryNoneRecurring : ScheduleEntryBasic
{
    public ScheduleEntryNoneRecurring(string id, JsonObject json) : base(id, json) { }

    protected ScheduleEntryNoneRecurring(string id) : base(id) { }

    protected override DateTime? FindOpening(DateTime moment) => startDateUtc;
}

/// <summary>Is always open.</summary>
public sealed class ScheduleEntryEmpty(string id) : ScheduleEntryNoneRecurring(id);

/// <summary>Opens every few days at the start's time of day.</summary>
public sealed class ScheduleEntryDaily(string id, JsonObject json) : ScheduleEntryBasic(id, json)
{
    readonly int recurrenceEvery = ReadRecurrence(json, "daily");

    protected override DateTime? FindOpening(DateTime moment) =>
        startDateUtc.AddDays((moment - startDateUtc).Days / recurrenceEvery * recurrenceEvery);
}

/// <summary>Opens on chosen weekdays of every few weeks, at the start's time of day. A window can be entered only on its own day.</summary>
public sealed class ScheduleEntryWeekly(string id, JsonObject json) : ScheduleEntryBasic(id, json)
{
    public const string DAYS_OF_WEEK = "weekdays";
    static readonly string[] shortDays = ["sun", "mn", "tu", "wd", "th", "fr", "sat"];

    readonly int recurrenceEvery = ReadRecurrence(json, "weekly");

    readonly DayOfWeek[] daysOfWeek = json[DAYS_OF_WEEK] is JsonArray days
        ? [.. days.Select(static day => ReadDay($"{day}"))]
        : throw new FormatException("Days of week is not set for weekly schedule entry");

    protected override DateTime? FindOpening(DateTime moment)
    {
        var opening = moment.Date + startDateUtc.TimeOfDay;
        var isWeekOn = (moment - startDateUtc).Days / 7 % recurrenceEvery == 0;
        return isWeekOn && daysOfWeek.Contains(moment.DayOfWeek) && moment >= opening ? opening : null;
    }

    static DayOfWeek ReadDay(string text)
    {
        if (!Enum.TryParse<DayOfWeek>(text, ignoreCase: true, out var day)) day = (DayOfWeek)Array.IndexOf(shortDays, text.ToLowerInvariant());
        return Enum.IsDefined(day) ? day : throw new FormatException($"Invalid day of week value for weekly schedule entry: {text}");
    }
}
