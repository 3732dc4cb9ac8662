namespace Kestova.Game.Core;

/// <summary>All keys of one type, in the order in which the game first named them.</summary>
sealed class StoredValues<T>(T empty, Func<Settings, string, T, T> read, Action<Settings, string, T> write)
{
    readonly OrderedDictionary<string, StoredValue<T>> values = [];

    /// <summary>Loaded at the first use.</summary>
    HashSet<string>? profileKeys;

    static string ProfileKeysKey { get; } = "DataStorage.profileKeys." + typeof(T).Name;

    public T Empty => empty;

    public Func<Settings, string, T, T> Read => read;

    public Action<Settings, string, T> Write => write;

    /// <summary>The changed values, listed separately so that a save doesn't have to scan every key.</summary>
    public List<StoredValue<T>> Changed { get; } = [];

    public IReadOnlyList<StoredValue<T>> All => values.Values;

    /// <summary>A key keeps the scope (device or profile) that it was first registered with.</summary>
    public StoredValue<T> Register(string key, bool deviceSpecific)
    {
        if (!values.TryGetValue(key, out var value)) values[key] = value = new(this, key, deviceSpecific);
        if (value.IsDeviceSpecific != deviceSpecific) DebugEx.LogError(LogModule.DataStorage, $"Value configured not correctly: {key}");
        return value;
    }

    public bool IsRegistered(string key) => values.ContainsKey(key);

    public bool IsTouched(string key) => values.TryGetValue(key, out var value) && value.IsTouched;

    /// <summary>Copies the changes.</summary>
    public void Apply(Settings settings)
    {
        var hasChanged = false;
        foreach (var value in Changed) hasChanged |= value.Apply(settings);
        if (hasChanged) RememberProfileKeys(settings, Changed);
        Changed.Clear();
    }

    /// <summary>The stored keys that belong to the profile, also those that only an earlier run has named.</summary>
    public List<string> StoredProfileKeys(Settings settings) => [.. RememberProfileKeys(settings, All).Where(settings.Has)];

    public bool Forget(string key) => values.TryGetValue(key, out var value) && value.Forget();

    public void ForgetAll()
    {
        foreach (var value in values.Values) value.Forget();
        Changed.Clear();
        profileKeys = null;
    }

    public void Unregister()
    {
        values.Clear();
        ForgetAll();
    }

    /// <summary>A key's scope is known only once a feature names it, and many features stay unused for a whole run.</summary>
    HashSet<string> RememberProfileKeys(Settings settings, IReadOnlyList<StoredValue<T>> named)
    {
        profileKeys ??= [.. settings.GetString(ProfileKeysKey).Split('\n', StringSplitOptions.RemoveEmptyEntries)];
        var isLonger = false;
        foreach (var value in named) isLonger |= !value.IsDeviceSpecific && settings.Has(value.Key) && profileKeys.Add(value.Key);
        if (!isLonger) return profileKeys;

        profileKeys.RemoveWhere(key => !settings.Has(key));
        settings.SetString(ProfileKeysKey, string.Join('\n', profileKeys));
        return profileKeys;
    }
}
