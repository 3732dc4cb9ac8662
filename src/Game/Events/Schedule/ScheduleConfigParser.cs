/*
 * Turns JSON text into a ScheduleConfig in two layers. Parse checks the root, reads the switch and
 * the shared duration, hands each record to ScheduleEntryParser, and turns the failures it expects
 * into a JsonException. TryParse calls Parse and turns that exception into a log line, false and
 * an empty config. A refused entry is dropped while the rest stays, but an exception from one
 * entry gives up the whole schedule.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kestova.Game.Events;

/// <summary>Reads a schedule from the text of a remote value.</summary>
public static class ScheduleConfigParser
{
    public const string TYPE = "type";
    public const string IS_ACTIVE = "isActive";
    public const string DURATION_H = "durationH";
    public const string ENTRIES = "entries";

    /// <summary>
    /// One set serves both the root and the entries, so a known name at the wrong level isn't
    /// noted. Case counts: "levelto" is unknown.
    /// </summary>
    static readonly HashSet<string> members =
    [
        TYPE, IS_ACTIVE, DURATION_H, ENTRIES, ScheduleEntry.START_DATE_UTC, ScheduleEntryBasic.END_DATE_UTC, ScheduleEntryWeekly.DAYS_OF_WEEK,
        ScheduleEntryParser.ID, ScheduleEntryParser.DISTRIBUTION_START_UTC, ScheduleEntryParser.DISTRIBUTION_END_UTC, ScheduleEntryParser.LEVEL_FROM,
        ScheduleEntryParser.LEVEL_TO, ScheduleEntryParser.DAYS_OF_WEEK, ScheduleEntryParser.RECURRENCE_EVERY,
    ];

    /// <summary>An entry that can't be used is left out; a malformed one gives false and the empty schedule. Both are logged.</summary>
    public static bool TryParse(string json, out ScheduleConfig config)
    {
        try
        {
            config = Parse(json);
            return true;
        }
        catch (JsonException error)
        {
            Log.Error(new InfoException(error.Message));
            config = new();
            return false;
        }
    }

    /// <exception cref="JsonException">The text is no schedule, or an entry is malformed.</exception>
    public static ScheduleConfig Parse(string json)
    {
        try
        {
            if (JsonNode.Parse(json) is not JsonObject root) throw new JsonException("a schedule is an object.");
            if (root[ENTRIES] is not JsonArray records) throw new JsonException("Problem with entries array.");
            NoteUnknownMembers(root);
            // Without "durationH" the length is zero, not null, so entries of the types "OneTime",
            // "Daily" and "Weekly" don't fall back on a "durationH" of their own here.
            var duration = ScheduleEntryParser.ReadDuration(root) ?? TimeSpan.Zero;
            var isActive = root[IS_ACTIVE]?.GetValue<bool>() ?? false;
            return new() { isActive = isActive, duration = duration, entries = ReadEntries(records, duration) };
        }
        catch (JsonException error)
        {
            throw new JsonException($"Wrong json: {error.Message}", error);
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidOperationException or ArgumentException)
        {
            // GetValue throws an InvalidOperationException for a switch written as text, such as
            // "true" in quotes; a null json arrives here as an ArgumentException.
            throw new JsonException($"Error parsing entry: {error.Message}", error);
        }
    }

    static List<ScheduleEntry> ReadEntries(JsonArray records, TimeSpan duration)
    {
        var entries = new List<ScheduleEntry>();
        foreach (var record in records)
        {
            var json = record as JsonObject ?? throw new FormatException($"'{record}' is no object.");
            NoteUnknownMembers(json);
            // An entry whose id is missing or empty is left out too.
            if (ScheduleEntryParser.TryParse(json, out var entry, duration) && entry.id.Length > 0) entries.Add(entry);
        }

        return entries;
    }

    /// <summary>A misspelt "levelTo" would otherwise keep its entry from ever starting without a word.</summary>
    static void NoteUnknownMembers(JsonObject json)
    {
        foreach (var (name, _) in json)
        {
            if (!members.Contains(name)) RecordChecks.NoteUnknownMember(name);
        }
    }
}
