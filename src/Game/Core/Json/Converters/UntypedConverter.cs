/*
 * Chooses the result type by the JSON token and writes by the value's runtime type, passing nested
 * lists and maps back to the serializer with the same options.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>Reads a value declared as object into the simplest type that can hold it.</summary>
sealed class UntypedConverter : JsonConverter<object>
{
    /// <summary>
    /// The long is tried before the double, so 7 gives a long and 7.5 a double.
    /// </summary>
    public override object? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.TokenType switch
    {
        JsonTokenType.True => true,
        JsonTokenType.False => false,
        JsonTokenType.Number when reader.TryGetInt64(out var whole) => whole,
        JsonTokenType.Number => reader.GetDouble(),
        JsonTokenType.String => reader.GetString(),
        JsonTokenType.StartArray => JsonSerializer.Deserialize<List<object?>>(ref reader, options),
        _ => JsonSerializer.Deserialize<Dictionary<string, object?>>(ref reader, options),
    };

    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
    {
        // A bare object serialized as its own type would come straight back to this method without
        // end, so it is written as an empty map.
        if (value.GetType() != typeof(object)) JsonSerializer.Serialize(writer, value, value.GetType(), options);
        else writer.WriteRawValue("{}");
    }
}
