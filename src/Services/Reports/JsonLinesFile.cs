using System.Buffers;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Kestova.Services;

/// <summary>
/// A file of one JSON object a line in the folder "reports" of the player's data. When it is full it replaces its predecessor
/// "NAME.old.jsonl", so the two never take more than twice the limit. Lines may be added from any thread.
/// </summary>
public sealed class JsonLinesFile(string name, long maxBytes = 2_000_000)
{
    static readonly JsonWriterOptions readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly Lock writing = new();
    readonly Clock clock = Stage.Current.Clock;
    readonly Folders folders = Stage.Current.Folders;
    bool isFailing;

    public string FullName => Path.Combine(folders.Data, "reports", $"{name}.jsonl");

    /// <summary>Writes the members after the time. A full or read-only disk costs the line and one warning.</summary>
    public void Append(params ReadOnlySpan<KeyValuePair<string, object?>> members)
    {
        var line = ToLine([new("time", clock.UtcNow.ToString("s", CultureInfo.InvariantCulture) + "Z"), .. members]);
        lock (writing)
        {
            try
            {
                Write(line);
                isFailing = false;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                if (!isFailing) Log.Warning($"Reports are dropped, since {name}.jsonl can't be written: {exception.Message}");
                isFailing = true;
            }
        }
    }

    /// <summary>One compact object with its line feed. It is written by hand, since the serializer's first use slows the start.</summary>
    public static byte[] ToLine(IEnumerable<KeyValuePair<string, object?>> members)
    {
        var bytes = new ArrayBufferWriter<byte>();
        using (var json = new Utf8JsonWriter(bytes, readable)) WriteObject(json, members);
        return [.. bytes.WrittenSpan, (byte)'\n'];
    }

    void Write(byte[] line)
    {
        var file = new FileInfo(FullName);
        if (!file.Exists) file.Directory!.Create();
        else if (file.Length + line.Length > maxBytes) File.Move(FullName, Path.ChangeExtension(FullName, "old.jsonl"), overwrite: true);
        File.AppendAllBytes(FullName, line);
    }

    static void WriteObject(Utf8JsonWriter json, IEnumerable<KeyValuePair<string, object?>> members)
    {
        json.WriteStartObject();
        foreach (var (key, value) in members)
        {
            json.WritePropertyName(key);
            WriteValue(json, value);
        }

        json.WriteEndObject();
    }

    static void WriteValue(Utf8JsonWriter json, object? value)
    {
        switch (value)
        {
            case null: json.WriteNullValue(); break;
            case bool flag: json.WriteBooleanValue(flag); break;
            case int or long or Enum: json.WriteNumberValue(Convert.ToInt64(value, CultureInfo.InvariantCulture)); break;
            case float number when float.IsFinite(number): json.WriteNumberValue(number); break;
            case double number when double.IsFinite(number): json.WriteNumberValue(number); break;
            case IEnumerable<KeyValuePair<string, object?>> members: WriteObject(json, members); break;
            default: json.WriteStringValue(Convert.ToString(value, CultureInfo.InvariantCulture)); break;
        }
    }
}
