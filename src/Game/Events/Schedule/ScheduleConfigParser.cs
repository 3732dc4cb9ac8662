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
        config = new();
        try
        {
            if (JsonNode.Parse(json) is not JsonObject root) return Fail("Wrong json: a schedule is an object.");
            if (root[ENTRIES] is not JsonArray records) return Fail("Problem with entries array.");
            var duration = ScheduleEntryParser.ReadDuration(root) ?? TimeSpan.Zero;
            var isActive = root[IS_ACTIVE]?.GetValue<bool>() ?? false;
            config = new() { isActive = isActive, duration = duration, entries = ReadEntries(records, duration) };
            return true;
        }
        catch (JsonException error)
        {
            return Fail($"Wrong json: {error.Message}");
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidOperationException or ArgumentException)
        {
            return Fail($"Error parsing entry: {error.Message}");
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

    static bool Fail(string reason)
    {
        Log.Error(new InfoException(reason));
        return false;
    }
}
