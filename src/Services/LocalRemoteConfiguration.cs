using System.Text.Json;

namespace Kestova.Services;

/// <summary>
/// Plays the server with a folder: "values.json" holds an object of keys and values, and the whole text of every other
/// JSON file is the value of its name. Without a folder the server has no values.
/// </summary>
public sealed class LocalRemoteConfiguration(string? folder = null) : IRemoteConfiguration
{
    const string Small = "values";

    Dictionary<string, string> fetched = [];
    Dictionary<string, string> values = [];

    /// <summary>The seconds until the server answers.</summary>
    public double Delay { get; set; }

    /// <summary>Lets every fetch end without an answer.</summary>
    public bool IsFailing { get; set; }

    public IReadOnlyCollection<string> Keys => values.Keys;

    public FetchStatus LastFetchStatus { get; private set; } = FetchStatus.Pending;

    public DateTime LastFetchTime { get; private set; }

    public async Task Fetch()
    {
        await Pause.For(Delay);
        LastFetchTime = Stage.Current.Clock.UtcNow;
        LastFetchStatus = FetchStatus.Failure;
        if (IsFailing) throw new IOException("The local server was told to fail.");
        fetched = folder is null ? [] : Read(folder);
        LastFetchStatus = FetchStatus.Success;
    }

    public async Task Activate()
    {
        await Pause.For(0);
        values = fetched;
    }

    public RemoteValue GetValue(string key) => values.TryGetValue(key, out var text) ? new(ValueSource.Remote, text) : new(ValueSource.Static, "");

    static Dictionary<string, string> Read(string folder)
    {
        var found = new Dictionary<string, string>();
        foreach (var file in Directory.EnumerateFiles(folder, "*.json"))
        {
            var (name, text) = (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
            if (name != Small) found[name] = text;
            else foreach (var (key, value) in ReadSmall(file, text)) found[key] = value.ValueKind is JsonValueKind.String or JsonValueKind.Null ? value.ToString() : value.GetRawText();
        }

        return found;
    }

    static Dictionary<string, JsonElement> ReadSmall(string file, string text)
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
