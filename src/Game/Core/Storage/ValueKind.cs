namespace Kestova.Game.Core;

/// <summary>All values of one type: who has registered them, and what this run has read and written.</summary>
sealed class ValueKind<T>(Func<Settings, string, T> read, Action<Settings, string, T> write) where T : notnull
{
    readonly OrderedDictionary<string, bool> usedKeys = [];
    readonly Dictionary<string, T> defaults = [];
    readonly Dictionary<string, ValueContainer> cache = [];

    /// <summary>The keys in the order of their registration, each with whether it belongs to this device alone.</summary>
    public IReadOnlyDictionary<string, bool> Keys => usedKeys;

    /// <summary>Answers false for a key that is known with the other flag, which it keeps.</summary>
    public bool Register(string key, bool deviceSpecific) => usedKeys.TryAdd(key, deviceSpecific) || usedKeys[key] == deviceSpecific;

    /// <summary>What the key was last read with, for a value that was never written.</summary>
    public T DefaultOf(string key, T otherwise) => defaults.GetValueOrDefault(key, otherwise);

    public T Get(Settings settings, string key, T defaultValue)
    {
        defaults[key] = defaultValue;
        var container = ContainerOf(key);
        if (!container.IsFilled)
        {
            if (!settings.Has(key)) return defaultValue;
            container.Value = read(settings, key);
            container.IsFilled = true;
        }

        return container.Value;
    }

    public void Set(string key, T value)
    {
        var container = ContainerOf(key);
        if (container.IsFilled && EqualityComparer<T>.Default.Equals(container.Value, value)) return;
        container.Value = value;
        container.IsFilled = container.IsDirty = true;
    }

    /// <summary>Copies what has changed, and answers whether anything had.</summary>
    public bool Apply(Settings settings)
    {
        var wasDirty = false;
        foreach (var (key, container) in cache)
        {
            if (!container.IsDirty) continue;
            write(settings, key, container.Value);
            container.IsDirty = false;
            wasDirty = true;
        }

        return wasDirty;
    }

    public bool Has(string key) => cache.ContainsKey(key);

    public bool Forget(string key) => cache.Remove(key);

    public void ForgetAll() => cache.Clear();

    public void Unregister()
    {
        usedKeys.Clear();
        defaults.Clear();
    }

    ValueContainer ContainerOf(string key)
    {
        if (!cache.TryGetValue(key, out var container)) cache[key] = container = new();
        return container;
    }

    sealed class ValueContainer
    {
        public T Value = default!;
        public bool IsFilled;
        public bool IsDirty;
    }
}
