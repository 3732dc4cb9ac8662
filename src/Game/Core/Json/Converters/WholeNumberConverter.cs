/*
 * Parses whole numbers from the raw bytes of the token, independent of the player's culture.
 * Values and dictionary keys share one parse, and both are written as plain digits.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>Reads a whole number also when it is written as 5.0 or 5e0, as some tools do with all numbers.</summary>
sealed class WholeNumberConverter<T> : JsonConverter<T> where T : struct, IBinaryInteger<T>
{
    const NumberStyles Forms = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;

    /// <summary>
    /// 5.0 gives 5, while 5.5 or a number too large for T is refused. The span of a quoted number
    /// excludes its quotes, so "5" is read too.
    /// </summary>
    public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        T.TryParse(reader.ValueSpan, Forms, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new JsonException($"'{Encoding.UTF8.GetString(reader.ValueSpan)}' is no whole number of {8 * number.GetByteCount()} bits.");

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteNumberValue(long.CreateChecked(value));

    /// <summary>
    /// The span of a property name holds just the name without quotes, so the same parse works for
    /// keys.
    /// </summary>
    public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        Read(ref reader, typeToConvert, options);

    public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
        writer.WritePropertyName(value.ToString(null, CultureInfo.InvariantCulture));
}
