/*
 * Holds remote values as plain texts and turns them into numbers or records when the game asks.
 * Send stores texts and then raises onUpdated, on which the game reads them again. GetObject also
 * remembers the last record that could be read for each key, so its answer can depend on earlier
 * calls.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

/// <summary>Remote values that a test sends to the game.</summary>
sealed class GivenValues : IValuesContainer
{
    readonly Dictionary<string, string> values = [];
    readonly Dictionary<string, object> goodRecords = [];

    public event Action? onUpdated;

    public bool loaded => true;

    public void Send(params (string Key, string Value)[] changes)
    {
        // The values are stored before the single event, so listeners never see half of a change.
        // Without arguments it is a mere update.
        foreach (var (key, value) in changes) values[key] = value;
        onUpdated?.Invoke();
    }

    public long GetLong(string key, long defaultValue) => values.TryGetValue(key, out var value) ? long.Parse(value) : defaultValue;

    public double GetDouble(string key, double defaultValue) => values.TryGetValue(key, out var value) ? double.Parse(value) : defaultValue;

    public string GetString(string key, string defaultValue) => values.GetValueOrDefault(key, defaultValue);

    public bool GetBool(string key, bool defaultValue) => values.TryGetValue(key, out var value) ? bool.Parse(value) : defaultValue;

    public void MapKeyToType(Type type, string key) { }

    /// <summary>As in the game, the last good record counts in place of one that is refused.</summary>
    public T? GetObject<T>(string key, JsonUtil.SerializerMode mode)
    {
        var text = GetString(key, "");
        // A refused text leaves the remembered record in place, whereas one that gives no record
        // without being refused, clears it.
        if (RecordTexts.Read<T>(key, text, mode, reason => $"{key} can't be parsed, reason: {reason}") is { } record) goodRecords[key] = record;
        else if (!RecordTexts.IsRefused(key, text)) goodRecords.Remove(key);
        return goodRecords.GetValueOrDefault(key) is T good ? good : default;
    }

    public IReadOnlyCollection<string> GetKeys() => values.Keys;
}
