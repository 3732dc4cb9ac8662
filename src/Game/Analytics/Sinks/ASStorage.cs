using System.Text.Json;
using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Analytics;

/// <summary>Keeps events in a file of the cache while the player hasn't agreed, and sends them through the hub once they have.</summary>
public sealed class ASStorage : IAnalyticsSystem
{
    const string KEY_EVENTS = "dataevents.ds";
    const long MaxBytes = 5_000_000;

    readonly string file = Path.Combine(Stage.Current.Folders.Cache, KEY_EVENTS);
    GDPR.State gdprState;

    public void OnConsentStateChanged(GDPR.State state) => gdprState = state;

    public void SendEvent(string name, IReadOnlyDictionary<string, object> data)
    {
        if (gdprState is GDPR.State.Accepted || new FileInfo(file) is { Exists: true, Length: >= MaxBytes }) return;

        // Tools that clear caches may delete the folder while the game runs.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.AppendAllBytes(file, JsonLinesFile.ToLine([new("name", name), new("data", data)]));
    }

    public void Flush()
    {
        if (gdprState is not GDPR.State.Accepted || !File.Exists(file)) return;

        // Deleted first, so that no event is sent twice, whatever happens during the replay.
        var lines = File.ReadAllLines(file);
        File.Delete(file);
        Log.Info($"ASStorage.Flush waitingList:{lines.Length}");
        foreach (var line in lines) Replay(line);
    }

    static void Replay(string line)
    {
        try
        {
            var stored = JsonElement.Parse(line);
            var data = new Dictionary<string, object>();
            foreach (var member in stored.GetProperty("data").EnumerateObject())
            {
                if (ValueOf(member.Value) is { } value) data[member.Name] = value;
            }

            Analytics.SendEvent(stored.GetProperty("name").ToString(), data);
        }
        catch (Exception exception) when (exception is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            Log.Warning($"A damaged line of {KEY_EVENTS} is skipped: {exception.Message}");
        }
    }

    static object? ValueOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Null => null,
        JsonValueKind.True or JsonValueKind.False => value.GetBoolean(),
        JsonValueKind.Number when value.TryGetInt64(out var whole) => whole,
        JsonValueKind.Number => value.GetDouble(),
        _ => value.ToString(),
    };
}
