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
            throw new JsonException($"Error parsing entry: {error.Message}", error);
        }
    }

    static List<ScheduleEntry> ReadEntries(JsonArray records, TimeSpan duration)
    {
        var entries = new List<ScheduleEntry>();
        foreach (var record in records)
        {
            var json = record as JsonObject ?? throw new FormatException($"'{record}' is no object.");
            if (ScheduleEntryParser.TryParse(json, out var entry, duration) && entry.id.Length > 0) entries.Add(entry);
        }

        return entries;
    }
}
