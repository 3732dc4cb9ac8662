namespace Kestova.Game.Values;

/// <summary>A source of tunable values. For a key that it doesn't have, it answers with the default it was given.</summary>
public interface IValuesContainer
{
    event Action? onUpdated;

    /// <summary>Whether the current load has finished, successfully or not.</summary>
    bool loaded { get; }

    long GetLong(string key, long defaultValue);

    double GetDouble(string key, double defaultValue);

    string GetString(string key, string defaultValue);

    bool GetBool(string key, bool defaultValue);

    /// <summary>Registers the key's record type so that the value can be parsed ahead of use.</summary>
    void MapKeyToType(Type type, string key);

    T? GetObject<T>(string key, JsonUtil.SerializerMode mode);

    IReadOnlyCollection<string> GetKeys();
}
