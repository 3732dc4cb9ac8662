/*
 * Carries T[,] through JSON by way of jagged lists, since the serializer has no form of its own
 * for such arrays. The factory takes arrays of rank two and builds a nested converter for their
 * element type. Elements are read and written with the caller's options, so its other converters
 * apply to them.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>Serializes a two-dimensional array as a list of lists; the first index is the outer one.</summary>
sealed class GridConverter : JsonConverterFactory
{
    public override bool CanConvert(Type typeToConvert) => typeToConvert.IsArray && typeToConvert.GetArrayRank() == 2;

    public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(typeToConvert.GetElementType()!))!;

    sealed class Of<T> : JsonConverter<T[,]>
    {
        public override T[,] Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            var lines = JsonSerializer.Deserialize<T[][]>(ref reader, options)!;
            // An empty outer list gives a 0 by 0 grid. If the first list is null, the length is 0
            // and the check below still refuses it, as null differs from 0.
            var length = lines is [{ } first, ..] ? first.Length : 0;
            var grid = new T[lines.Length, length];
            for (var x = 0; x < lines.Length; x++)
            {
                // With [[1,2],[3]] the length is 2, so list 1 is refused instead of leaving a gap
                // in the grid.
                if (lines[x]?.Length != length)
                    throw new JsonException($"List {x} of a two-dimensional array has another length than the first, which has {length}.");
                for (var y = 0; y < length; y++) grid[x, y] = lines[x][y];
            }

            return grid;
        }

        public override void Write(Utf8JsonWriter writer, T[,] value, JsonSerializerOptions options)
        {
            writer.WriteStartArray();
            for (var x = 0; x < value.GetLength(0); x++)
            {
                writer.WriteStartArray();
                for (var y = 0; y < value.GetLength(1); y++) JsonSerializer.Serialize(writer, value[x, y], options);
                writer.WriteEndArray();
            }

            writer.WriteEndArray();
        }
    }
}
