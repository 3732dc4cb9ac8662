using Kestova.Game.Config;

namespace Kestova.Game.Tests;

/// <summary>Remote values that a test sends to the game.</summary>
sealed class GivenValues : IValuesContainer
{
    readonly Dictionary<string, string> values = [];

    public event Action? onUpdated;

    public bool loaded => true;

    public void Send(params (string Key, string Value)[] changes)
    {
        foreach (var (key, value) in changes) values[key] = value;
        onUpdated?.Invoke();
    }

    public long GetLong(string key, long defaultValue) => values.TryGetValue(key, out var value) ? long.Parse(value) : defaultValue;

    public double GetDouble(string key, double defaultValue) => values.TryGetValue(key, out var value) ? double.Parse(value) : defaultValue;

    public string GetString(string key, string defaultValue) => values.GetValueOrDefault(key, defaultValue);

    public bool GetBool(string key, bool defaultValue) => values.TryGetValue(key, out var value) ? bool.Parse(value) : defaultValue;

    public void MapKeyToType(Type type, string key) { }

    public T? GetObject<T>(string key, JsonUtil.SerializerMode mode) => RecordTexts.Read<T>(key, GetString(key, ""), mode, reason => $"{key} can't be parsed, reason: {reason}");

    public IReadOnlyCollection<string> GetKeys() => values.Keys;
}
