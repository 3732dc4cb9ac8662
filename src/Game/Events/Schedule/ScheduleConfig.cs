using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Events;

/// <summary>
/// When a timed feature is on, and for which levels. A new one is inactive and empty. This one is on from Saturday 4:00 to Monday 4:00:
/// <code>
/// {"isActive": true, "durationH": 48, "entries": [
///   {"type": "Weekly", "id": "weekend", "daysOfWeek": ["Saturday"], "recurrenceEvery": 1, "levelFrom": 12, "levelTo": 9999,
///     "startDateUTC": "2001-01-01T04:00:00Z", "distributionStartUTC": "2001-01-01T00:00:00Z", "distributionEndUTC": "9000-01-01T00:00:00Z"}]}
/// </code>
/// Without its "levelTo" the entry would never start, and nothing would be logged. An entry of the type "week", as live offers have it,
/// can be entered only on the day on which it opens.
/// </summary>
[JsonConverter(typeof(Converter))]
public sealed record ScheduleConfig
{
    /// <summary>The feature's switch. The entries don't look at it; whoever asks for them must.</summary>
    public bool isActive { get; init; }

    /// <summary>The length of each occurrence of each entry.</summary>
    public TimeSpan duration { get; init; }

    public IReadOnlyList<ScheduleEntry> entries { get; init; } = [];

    sealed class Converter : JsonConverter<ScheduleConfig>
    {
        public override ScheduleConfig Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            using var document = JsonDocument.ParseValue(ref reader);
            return ScheduleConfigParser.Parse(document.RootElement.GetRawText());
        }

        public override void Write(Utf8JsonWriter writer, ScheduleConfig value, JsonSerializerOptions options) =>
            throw new NotSupportedException("Schedules are only read.");
    }
}
