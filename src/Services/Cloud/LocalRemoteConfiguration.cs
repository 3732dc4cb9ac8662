using System.Text.Json;

namespace Kestova.Services;

/// <summary>
/// Stands in for the server with a folder: "values.json" and every "FEATURE.values.json" hold an object of keys and values, and
/// the whole text of every other JSON file is the value of its name. Without a folder the server has only its dated values.
/// </summary>
public sealed class LocalRemoteConfiguration(string? folder = null) : IRemoteConfiguration
{
    readonly Dictionary<string, Func<DateTime, string>> datedValues = [];
    Dictionary<string, string> fetched = [];
    Dictionary<string, string> values = [];

    /// <summary>The seconds until the server answers.</summary>
    public double Delay { get; set; }

    /// <summary>Makes every fetch fail.</summary>
    public bool IsFailing { get; set; }

    public IReadOnlyCollection<string> Keys => values.Keys;

    public FetchStatus LastFetchStatus { get; private set; } = FetchStatus.Pending;

    public DateTime LastFetchTime { get; private set; }

    /// <summary>
    /// Adds a value that is written anew at each fetch, as an operator would keep a schedule up to date. The folder overrides it.
    /// </summary>
    /// <param name="write">Gets the universal time; <see cref="RepeatingCalendar"/> gives the dates around it.</param>
    public void AddDatedValue(string key, Func<DateTime, string> write) => datedValues[key] = write;

    public bool HasDatedValue(string key) => datedValues.ContainsKey(key);

    public async Task Fetch()
    {
        await NetworkDelay.For(Delay);
        LastFetchTime = Stage.Current.Clock.UtcNow;
        LastFetchStatus = FetchStatus.Failure;
        if (IsFailing) throw new IOException("The local server was told to fail.");
        var found = folder is null ? [] : Read(folder);
        foreach (var (key, write) in datedValues) found.TryAdd(key, write(LastFetchTime));
        fetched = found;
        LastFetchStatus = FetchStatus.Success;
    }

    public async Task Activate()
    {
        await NetworkDelay.For(0);
        values = fetched;
    }

    public RemoteValue GetValue(string key) => values.TryGetValue(key, out var text) ? new(ValueSource.Remote, text) : new(ValueSource.Static, "");

    static Dictionary<string, string> Read(string folder)
    {
        var found = new Dictionary<string, string>();
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            foreach (var (key, text) in ValuesIn(file))
            {
                if (!found.TryAdd(key, text)) throw new InvalidDataException($"The key '{key}' of {file} stands in another file too.");
            }
        }

        return found;
    }

    static IEnumerable<(string Key, string Text)> ValuesIn(string file)
    {
        var (name, text) = (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        if (name != "values" && !name.EndsWith(".values", StringComparison.Ordinal)) return [(name, Normalize(text))];
        return ReadObject(file, text).Select(static entry => (entry.Key, TextOf(entry.Value)));
    }

    static string TextOf(JsonElement value) =>
        value.ValueKind is JsonValueKind.String or JsonValueKind.Null ? value.ToString() : Normalize(value.GetRawText());

    /// <summary>Braces without members take a record back, however many blanks and line breaks an editor puts in.</summary>
    static string Normalize(string json) =>
        json.AsSpan().Trim() is ['{', .. var members, '}'] && members.IsWhiteSpace() ? "{}" : json;

    static Dictionary<string, JsonElement> ReadObject(string file, string text)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text) ?? [];
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file} holds no JSON object: {exception.Message}", exception);
        }
    }
}
