/*
 * Lets the serializer handle enumerations through one factory, which builds a nested converter
 * closed over the concrete type. Numbers and names both end in the same check, which refuses
 * undefined values only while the thread reads under RecordChecks, and lets flag enumerations
 * pass. Values are written as digits, but dictionary keys as names.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>Writes enumerations as numbers, and reads them by number or name.</summary>
/// <param name="keepsMarks">Whether a type's own converter attribute takes precedence.</param>
sealed class EnumConverter(bool keepsMarks) : JsonConverterFactory
{
    /// <summary>
    /// A converter in the options wins over an attribute on the type, so a marked enumeration has
    /// to be declined here for its own converter to be used.
    /// </summary>
    public override bool CanConvert(Type typeToConvert) =>
        typeToConvert.IsEnum && !(keepsMarks && typeToConvert.IsDefined(typeof(JsonConverterAttribute), inherit: false));

    public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(typeToConvert))!;

    sealed class Of<T> : JsonConverter<T> where T : struct, Enum
    {
        /// <summary>
        /// The number is read as a long with the same options, so a converter registered there for
        /// long also decides which spellings count, such as 2.0.
        /// </summary>
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType is JsonTokenType.Number
                ? Known((T)Enum.ToObject(typeof(T), JsonSerializer.Deserialize<long>(ref reader, options)))
                : ReadAsPropertyName(ref reader, typeToConvert, options);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteRawValue(value.ToString("D"));

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            if (reader.TokenType is not (JsonTokenType.String or JsonTokenType.PropertyName))
                throw new JsonException($"A {typeof(T).Name} is a number or a name.");
            var name = reader.GetString();
            // TryParse accepts digits in a text as well, so "7" succeeds even if no member has
            // that value; hence the check afterwards.
            return Enum.TryParse<T>(name, ignoreCase: true, out var value) ? Known(value) : throw new JsonException($"'{name}' is no {typeof(T).Name}.");
        }

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WritePropertyName(value.ToString());

        /// <summary>A save may come from a newer version, but a text from outside has to use numbers that exist.</summary>
        static T Known(T value) =>
            !RecordChecks.IsOn || Enum.IsDefined(value) || typeof(T).IsDefined(typeof(FlagsAttribute), inherit: false)
                ? value
                : throw new JsonException($"{value} is no {typeof(T).Name}.");
    }
}
