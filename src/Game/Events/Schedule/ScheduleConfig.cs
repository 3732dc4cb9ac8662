using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Events;

/// <summary>When a timed feature is on, and for which levels. A new one is inactive and empty.</summary>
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

        public override void Write(Utf8JsonWriter writer, ScheduleConfig value, JsonSerializerOptions options) => throw new NotSupportedException("Schedules are only read.");
    }
}
