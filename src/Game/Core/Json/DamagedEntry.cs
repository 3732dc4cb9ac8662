using System.Text;
using System.Text.Json;

namespace Kestova.Game.Core;

/// <summary>Takes a value that can't be read out of a JSON text, so that the rest of a damaged record can be kept.</summary>
static class DamagedEntry
{
    /// <summary>Blanks the member or the element of a list that holds the value. Null if the text is no JSON, or as a whole of the wrong kind.</summary>
    /// <param name="offset">Where the text began in what was deserialized.</param>
    public static string? Blank(string text, JsonException damage, int offset)
    {
        var json = Encoding.UTF8.GetBytes(text);
        try
        {
            if (Find(json, EndOf(damage, json) - offset) is not { } entry) return null;
            json.AsSpan(entry).Fill((byte)' ');
            return Encoding.UTF8.GetString(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The reader has just passed the value when it fails.</summary>
    static long? EndOf(JsonException damage, ReadOnlySpan<byte> json)
    {
        var lineStart = 0;
        for (var line = damage.LineNumber; line > 0; line--) lineStart += json[lineStart..].IndexOf((byte)'\n') + 1;
        return lineStart + damage.BytePositionInLine;
    }

    /// <summary>Also covers the comma behind the entry. One that is left before the last entry is allowed to trail.</summary>
    static Range? Find(byte[] json, long? end)
    {
        var reader = new Utf8JsonReader(json, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        var (start, isName) = (0, false);
        while (end is not null && reader.Read())
        {
            if (!isName) start = (int)reader.TokenStartIndex;
            isName = reader.TokenType is JsonTokenType.PropertyName;
            if (isName || reader.BytesConsumed < end) continue;
            if (reader.CurrentDepth == 0) return null;
            reader.Skip();
            reader.Read();
            return start..(int)reader.TokenStartIndex;
        }

        return null;
    }
}
