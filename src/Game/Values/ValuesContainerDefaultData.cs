using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Values;

/// <summary>An entry's value type, which decides the getter that reads it.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<ValuesContainerDefaultType>))]
public enum ValuesContainerDefaultType
{
    Long,
    Double,
    String,
    Bool,
    TextAsset,

    /// <summary>A section heading in the file, without a value.</summary>
    Title,

    /// <summary>A CDN file: the text is its address, and the text asset is the fallback until it has downloaded.</summary>
    Cdn,
}

/// <summary>The tunable values as the game ships them.</summary>
public sealed class ValuesContainerDefaultData
{
    const string FolderName = "values";

    public ValuesContainerDefaultEntry[] entries { get; init; } = [];

    /// <summary>Reads the built-in values, which are kept in one file per feature. A repeated key is an error, and its first entry counts.</summary>
    public static ValuesContainerDefaultData Load(string? folder = null)
    {
        var entries = new List<ValuesContainerDefaultEntry>();
        var fileOfKey = new Dictionary<string, string>();
        folder ??= Path.Combine(Stage.Current.Folders.Content, FolderName);
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            foreach (var entry in Read(file).entries)
            {
                if (entry.type == ValuesContainerDefaultType.Title || fileOfKey.TryAdd(entry.key, Path.GetFileName(file))) entries.Add(entry);
                else Log.Error($"{FolderName}/{Path.GetFileName(file)}: {entry.key} is a value of {fileOfKey[entry.key]} already.");
            }
        }

        return new() { entries = [.. entries] };
    }

    static ValuesContainerDefaultData Read(string file)
    {
        try
        {
            return JsonUtil.Deserialize<ValuesContainerDefaultData>(File.ReadAllText(file), JsonUtil.SerializerMode.Default) ?? new();
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file} can't be understood: {exception.Message}", exception);
        }
    }
}

public sealed record ValuesContainerDefaultEntry
{
    public ValuesContainerDefaultType type { get; init; }

    public string key { get; init; } = "";

    public long longValue { get; init; }

    public double doubleValue { get; init; }

    public string stringValue { get; init; } = "";

    public bool boolValue { get; init; }

    /// <summary>In the file it may be written as plain JSON, without quotes around it.</summary>
    [JsonConverter(typeof(JsonAsText))]
    public string? textAssetValue { get; init; }

    public string title { get; init; } = "";

    sealed class JsonAsText : JsonConverter<string>
    {
        public override string? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.String) return reader.GetString();
            using var document = JsonDocument.ParseValue(ref reader);
            return document.RootElement.GetRawText();
        }

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }
}
