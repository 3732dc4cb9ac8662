using System.Buffers;
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Kestova.Game.Core;

/// <summary>Serializes the whole store as one text for cloud saves.</summary>
public static partial class DataStorage
{
    /// <summary>Most values are JSON themselves; HTML-safe escaping would turn each quote into six characters.</summary>
    static readonly JsonWriterOptions compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// Serialises the current values of all registered keys and all stored profile keys, with or without the device-specific ones. Inside
    /// a frame it may hold half of what an action changes, so take it at the frame's end.
    /// </summary>
    public static string GetSnapshot(bool deviceSpecific)
    {
        ApplyDirty();
        var text = new ArrayBufferWriter<byte>();
        using var writer = new Utf8JsonWriter(text, compact);
        lock (lockObject)
        {
            writer.WriteStartObject();
            Add("float", floats, writer.WriteNumber);
            Add("int", ints, writer.WriteNumber);
            Add("string", strings, writer.WriteString);
            writer.WriteEndObject();
        }

        writer.Flush();
        return Encoding.UTF8.GetString(text.WrittenSpan);

        void Add<T>(string kind, StoredValues<T> values, Action<string, T> write)
        {
            writer.WriteStartObject(kind);
            foreach (var value in values.All)
            {
                if (value.IsDeviceSpecific && !deviceSpecific) continue;

                // Reading a deleted key would bring it back for whoever asks whether it exists.
                if (value.IsDeleted && !Settings.Has(value.Key)) continue;
                TryWrite(value.Key, value.Get(Settings, value.Default));
            }

            foreach (var key in values.StoredProfileKeys(Settings).Where(key => !values.IsRegistered(key)))
            {
                TryWrite(key, values.Read(Settings, key, values.Empty));
            }

            writer.WriteEndObject();

            void TryWrite(string key, T value)
            {
                try
                {
                    write(key, value);
                }
                catch (ArgumentException exception)
                {
                    DebugEx.LogException(LogModule.DataStorage, $"{key} is left out of the snapshot: {exception.Message}");
                }
            }
        }
    }

    /// <summary>
    /// Overwrites the values that the snapshot contains, in memory and with this frame's end on disk; others are kept. Also accepts
    /// compressed snapshots and the older untyped format.
    /// </summary>
    /// <param name="replacesProfile">Deletes the profile's other values, so that two progresses don't mix.</param>
    public static void ApplySnapshot(string? dataString, bool replacesProfile = false)
    {
        try
        {
            using var snapshot = Decode(dataString ?? "");
            Apply(snapshot.RootElement, replacesProfile);
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException or JsonException)
        {
            DebugEx.LogException(LogModule.DataStorage, $"The snapshot can't be read, and nothing has changed: {exception.Message}");
        }
    }

    static JsonDocument Decode(string snapshot)
    {
        var document = JsonDocument.Parse(StringCompression.Unpack(snapshot));
        if (document.RootElement is { ValueKind: JsonValueKind.Object } root && root.EnumerateObject().Any()) return document;
        document.Dispose();
        throw new InvalidDataException("It holds no values.");
    }

    static void Apply(JsonElement snapshot, bool replacesProfile)
    {
        var writes = new List<Action>();
        var isWhole = true;
        foreach (var (kind, entry) in EntriesOf(snapshot))
        {
            try
            {
                writes.Add(WriteOf(kind ?? KindOf(entry), entry));
            }
            catch (Exception exception) when (exception is FormatException or OverflowException or InvalidOperationException)
            {
                DebugEx.LogException(LogModule.DataStorage, $"The snapshot's {entry} can't be read, and the device keeps its own value: {exception.Message}");
                isWhole = false;
            }
        }

        ApplyDirty();
        lock (lockObject)
        {
            if (replacesProfile && isWhole) DeleteProfile();
            ClearCache();
        }

        foreach (var write in writes) write();
        Save(true);
        if (isWhole) DebugEx.Log(LogModule.DataStorage, "Snapshot applied!");
    }

    static void DeleteProfile()
    {
        string[] keys = [.. floats.StoredProfileKeys(Settings), .. ints.StoredProfileKeys(Settings), .. strings.StoredProfileKeys(Settings)];
        foreach (var key in keys) Settings.Delete(key);
    }

    static IEnumerable<(string? Kind, JsonProperty Entry)> EntriesOf(JsonElement snapshot)
    {
        foreach (var member in snapshot.EnumerateObject())
        {
            if (member is { Name: "float" or "int" or "string", Value.ValueKind: JsonValueKind.Object })
            {
                foreach (var entry in member.Value.EnumerateObject())
                {
                    if (member.Name != "string" || entry.Value.ValueKind != JsonValueKind.Null) yield return (member.Name, entry);
                }
            }
            else yield return (null, member);
        }
    }

    /// <summary>The older format has no types, so the key's registered type is used, or else it is guessed from the value.</summary>
    static string KindOf(JsonProperty entry)
    {
        var (key, text) = (entry.Name, TextOf(entry.Value));
        lock (lockObject)
        {
            if (floats.IsRegistered(key)) return "float";
            if (ints.IsRegistered(key)) return "int";
            if (strings.IsRegistered(key)) return "string";
        }

        if (int.TryParse(text, CultureInfo.InvariantCulture, out _)) return "int";
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? "float" : "string";
    }

    static Action WriteOf(string kind, JsonProperty entry)
    {
        var (key, text) = (entry.Name, TextOf(entry.Value));
        switch (kind)
        {
            case "float":
                var fraction = float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
                return float.IsFinite(fraction) ? () => SetFloat(key, fraction, false) : throw new OverflowException("It is too large.");
            case "int":
                var number = int.Parse(text, CultureInfo.InvariantCulture);
                return () => SetInt(key, number, false);
            default:
                return () => SetString(key, text, false);
        }
    }

    static string TextOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString()!,
        JsonValueKind.Null => "",
        _ => value.GetRawText(),
    };
}
