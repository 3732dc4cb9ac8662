/*
 * Reads records of two families. The types "none", "day" and "week" go to constructors that read
 * their own dates and duration and throw for a bad record. "OneTime", "Daily" and "Weekly" are
 * built here, with a duration from the caller or the record, and give null through Refuse when
 * they can't be used. TryParse tries the first family before the second and reports a refusal as
 * false, while Parse turns it into an exception.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json.Nodes;

namespace Kestova.Game.Events;

/// <summary>Reads one entry of a schedule.</summary>
public static class ScheduleEntryParser
{
    public const string ID = "id";
    public const string DISTRIBUTION_START_UTC = "distributionStartUTC";
    public const string DISTRIBUTION_END_UTC = "distributionEndUTC";
    public const string LEVEL_FROM = "levelFrom";
    public const string LEVEL_TO = "levelTo";
    public const string DAYS_OF_WEEK = "daysOfWeek";
    public const string RECURRENCE_EVERY = "recurrenceEvery";

    /// <summary>Returns false, with a line in the log, for an entry that can't be used.</summary>
    /// <param name="duration">The length of an occurrence; without it the entry must have a "durationH" of its own.</param>
    /// <param name="id">The id of an entry that has none in its record.</param>
    /// <exception cref="FormatException">A number is none.</exception>
    public static bool TryParse(JsonObject json, [NotNullWhen(true)] out ScheduleEntry? entry, TimeSpan? duration = null, string id = "")
    {
        // The record's own id wins; the argument only fills in for a missing one.
        id = json[ID]?.ToString() ?? id;
        entry = ParseLiveOpsEntry(json, id);
        if (entry is not null) return true;

        // The caller's duration comes first, and the record's "durationH" is read only without it.
        duration ??= ReadDuration(json);
        // The arm with the guard must stay on top, since the ones below it read duration.Value.
        entry = json[ScheduleConfigParser.TYPE]?.ToString() switch
        {
            "OneTime" or "Daily" or "Weekly" when duration is null => Refuse($"The entry '{id}' has no duration."),
            "OneTime" => ParseOneTimeEntry(json, id, duration.Value),
            "Daily" => ParseRegularEntry(json, id, duration.Value),
            "Weekly" => ParseWeeklyEntry(json, id, duration.Value),
            var type => Refuse($"Unexpected Type {type}"),
        };
        return entry is not null;
    }

    /// <summary>Reads an entry that stands by itself and brings its own duration.</summary>
    /// <exception cref="FormatException">It can't be used.</exception>
    public static ScheduleEntry Parse(JsonObject json, string id)
    {
        var type = json[ScheduleConfigParser.TYPE]?.ToString();
        // The three names must go through TryParse, as ParseLiveOpsEntry knows none of them. No
        // duration is passed on, so theirs has to be in the record.
        if (type is not ("OneTime" or "Daily" or "Weekly")) return ParseLiveOpsEntry(json, id) ?? throw new FormatException($"Unexpected Type {type}");
        return TryParse(json, out var entry, id: id) ? entry : throw new FormatException($"The entry of the type {type} can't be used");
    }

    /// <summary>
    /// Going through ToString lets both 48 and "48" be read.
    /// </summary>
    internal static TimeSpan? ReadDuration(JsonObject json) => json[ScheduleConfigParser.DURATION_H] is { } hours
        ? TimeExtensions.Hours(double.Parse(hours.ToString(), CultureInfo.InvariantCulture))
        : null;

    static ScheduleEntryBasic? ParseLiveOpsEntry(JsonObject json, string id) => json[ScheduleConfigParser.TYPE]?.ToString() switch
    {
        "none" => new ScheduleEntryNoneRecurring(id, json),
        "day" => new ScheduleEntryDaily(id, json),
        "week" => new ScheduleEntryWeekly(id, json),
        _ => null,
    };

    static OneTimeEntry ParseOneTimeEntry(JsonObject json, string id, TimeSpan duration) =>
        new(id, ReadStart(json), duration) { levelFrom = ReadInt(json, LEVEL_FROM), levelTo = ReadInt(json, LEVEL_TO) };

    static ScheduleEntry? ParseRegularEntry(JsonObject json, string id, TimeSpan duration)
    {
        const int Century = 36_525;
        var days = ReadInt(json, RECURRENCE_EVERY);
        // A missing recurrence reads as 0 and is refused here. It would otherwise become a step of
        // zero, by which FirstUnfinishedStart divides.
        if (days is < 1 or > Century) return Refuse($"The entry '{id}' can't recur every {days} days.");
        return new RegularEntry(id, ReadStart(json), duration)
        {
            recurrenceEvery = days,
            distributionStartUtc = ScheduleEntry.ParseDateTime(json, DISTRIBUTION_START_UTC),
            distributionEndUtc = ScheduleEntry.ParseDateTime(json, DISTRIBUTION_END_UTC),
            levelFrom = ReadInt(json, LEVEL_FROM),
            levelTo = ReadInt(json, LEVEL_TO),
        };
    }

    static ScheduleEntry? ParseWeeklyEntry(JsonObject json, string id, TimeSpan duration)
    {
        if (json[DAYS_OF_WEEK] is not JsonArray days) return Refuse("Problem with DaysOfWeek array.");
        // Days that ReadDay refuses are null and dropped by OfType; if none is left, the entry is
        // never available. A recurrence of 0 is accepted here, unlike in ParseRegularEntry.
        return new WeeklyEntry(id, ReadStart(json), duration)
        {
            daysOfWeek = [.. days.Select(ReadDay).OfType<DayOfWeek>()],
            recurrenceEvery = ReadInt(json, RECURRENCE_EVERY),
            distributionStartUTC = ScheduleEntry.ParseDateTime(json, DISTRIBUTION_START_UTC),
            distributionEndUTC = ScheduleEntry.ParseDateTime(json, DISTRIBUTION_END_UTC),
            levelFrom = ReadInt(json, LEVEL_FROM),
            levelTo = ReadInt(json, LEVEL_TO),
        };
    }

    static DayOfWeek? ReadDay(JsonNode? name)
    {
        // TryParse also takes numbers: "3" gives Wednesday, while "9" parses too and is stopped
        // only by IsDefined.
        if (Enum.TryParse<DayOfWeek>(name?.ToString(), ignoreCase: true, out var day) && Enum.IsDefined(day)) return day;
        Log.Error(new InfoException($"Wrong day: {name}"));
        return null;
    }

    /// <summary>
    /// A missing or unreadable start is logged and becomes the present, so it doesn't refuse the
    /// entry.
    /// </summary>
    static DateTime ReadStart(JsonObject json) => ScheduleEntry.ParseDateTime(json, ScheduleEntry.START_DATE_UTC);

    static int ReadInt(JsonObject json, string key) => json[key] is { } value ? int.Parse(value.ToString(), CultureInfo.InvariantCulture) : 0;

    /// <summary>
    /// The null it returns lets a caller log and refuse in one expression.
    /// </summary>
    static ScheduleEntry? Refuse(string reason)
    {
        Log.Error(new InfoException(reason));
        return null;
    }
}
