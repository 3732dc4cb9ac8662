namespace Kestova.Game.Config;

/// <summary>A source of tunable values. For a key that it doesn't have, it answers with the default it was given.</summary>
public interface IValuesContainer
{
    event Action? onUpdated;

    /// <summary>Whether the current load has ended, well or not.</summary>
    bool loaded { get; }

    long GetLong(string key, long defaultValue);

    double GetDouble(string key, double defaultValue);

    string GetString(string key, string defaultValue);

    bool GetBool(string key, bool defaultValue);

    /// <summary>Announces that the key's text is a record of that type, so that it can be read before it is needed.</summary>
    void MapKeyToType(Type type, string key);

    T? GetObject<T>(string key, JsonUtil.SerializerMode mode);

    IReadOnlyCollection<string> GetKeys();
}
