namespace Kestova.Game.Values;

/// <summary>The tunable values. They come in layers, and the last layer that has a value wins.</summary>
public static class FlexValues
{
    static readonly Dictionary<string, Type> mappedTypes = [];
    static readonly HashSet<string> checkedKeys = [];
    static readonly HashSet<string> unknownKeys = [];
    static IValuesContainer[] containers = [];

    /// <summary>Raised when values may have changed. Subscribers are called in subscription order.</summary>
    public static event Action? onUpdated;

    public static void Setup(params IValuesContainer[] valuesContainers)
    {
        foreach (var container in Interlocked.Exchange(ref containers, [])) container.onUpdated -= ForceUpdate;
        containers = [.. valuesContainers];
        foreach (var container in containers)
        {
            container.onUpdated += ForceUpdate;
            foreach (var (key, type) in mappedTypes) container.MapKeyToType(type, key);
        }
    }

    /// <param name="forceDefault">Asks for the value that was built into the game, whatever has changed it since.</param>
    public static long GetLong(string key, long? defaultValue = null, bool forceDefault = false) =>
        Get(key, defaultValue ?? 0, forceDefault, static (container, key, value) => container.GetLong(key, value));

    /// <inheritdoc cref="GetLong"/>
    public static double GetDouble(string key, double? defaultValue = null, bool forceDefault = false) =>
        Get(key, defaultValue ?? 0, forceDefault, static (container, key, value) => container.GetDouble(key, value));

    /// <inheritdoc cref="GetLong"/>
    public static bool GetBool(string key, bool? defaultValue = null, bool forceDefault = false) =>
        Get(key, defaultValue ?? false, forceDefault, static (container, key, value) => container.GetBool(key, value));

    /// <summary>An empty text never hides the text of an earlier layer.</summary>
    /// <inheritdoc cref="GetLong"/>
    public static string GetString(string key, string? defaultValue = null, bool forceDefault = false) =>
        Get(
            key, defaultValue ?? "", forceDefault,
            static (container, key, value) => container.GetString(key, value),
            static text => !string.IsNullOrEmpty(text));

    /// <summary>
    /// The record that the key's text describes; null, or a struct's default, when no layer has one. A text that can't be used is
    /// reported and passed over, so that the last good one stays in force.
    /// </summary>
    public static T? GetObject<T>(string key, JsonUtil.SerializerMode mode = JsonUtil.SerializerMode.Default)
    {
        CheckKey(key);
        foreach (var container in containers.Reverse())
        {
            try
            {
                if (container.GetObject<T>(key, mode) is { } found && !EqualityComparer<T>.Default.Equals(found, default)) return found;
            }
            catch (Exception exception)
            {
                Report(key, exception);
            }
        }

        return default;
    }

    /// <summary>Registers the key's record type with all layers, including those added later.</summary>
    public static void MapKeyToType<T>(string key)
    {
        mappedTypes[key] = typeof(T);
        foreach (var container in containers) container.MapKeyToType(typeof(T), key);
    }

    /// <summary>Raises <see cref="onUpdated"/>, so that subscribers read their values again.</summary>
    public static void ForceUpdate()
    {
        // What the server has taken back would otherwise still be found here by the first subscribers.
        if (containers is [ValuesContainerDefault kept, ..]) Log.Guard(kept.TakeUpdates, "Keeping the values for the next start");
        Raise(onUpdated, nameof(FlexValues));
        ReportUnknownKeys();
    }

    public static void UnsubscribeAll() => onUpdated = null;

    internal static void ResetAll()
    {
        UnsubscribeAll();
        mappedTypes.Clear();
        checkedKeys.Clear();
        unknownKeys.Clear();
        RecordTexts.ResetAll();
        Setup();
    }

    /// <summary>Calls each subscriber, even if an earlier one throws.</summary>
    internal static void Raise(Action? subscribers, string source) => subscribers.Raise($"A subscriber to the updates of {source}");

    static T Get<T>(string key, T value, bool forceDefault, Func<IValuesContainer, string, T, T> read, Predicate<T>? counts = null)
    {
        CheckKey(key);
        foreach (var container in containers)
        {
            try
            {
                if (forceDefault && container is ValuesContainerDefault builtIn) return ReadForced(builtIn, key, value, read);
                var answer = read(container, key, value);
                if (counts is null || counts(answer)) value = answer;
            }
            catch (Exception exception)
            {
                Report(key, exception);
            }
        }

        return value;
    }

    /// <summary>A misspelt or forgotten key would otherwise switch its feature off without a word.</summary>
    static void CheckKey(string key)
    {
        if (containers is not [ValuesContainerDefault builtIn, ..] || !checkedKeys.Add(key) || IsKnown(key, builtIn)) return;
        Log.MissingContent($"The remote key '{key}' has no built-in default in content/values.");
    }

    /// <summary>A misspelt key or file name on the server would otherwise change nothing without a word.</summary>
    static void ReportUnknownKeys()
    {
        if (containers is not [ValuesContainerDefault builtIn, .. var others]) return;
        foreach (var key in others.SelectMany(static container => container.GetKeys()))
        {
            if (IsKnown(key, builtIn) || !unknownKeys.Add(key)) continue;
            Log.Warning($"The remote value '{key}' changes nothing: this version knows no value of that name.");
        }
    }

    /// <summary>An address counts as known, since the layer of files has the rest of its key as a key of its own.</summary>
    static bool IsKnown(string key, ValuesContainerDefault builtIn) =>
        builtIn.GetKeys().Contains(key) || key.StartsWith(ValuesContainerCdn.KEY_PREFIX, StringComparison.Ordinal);

    static T ReadForced<T>(ValuesContainerDefault container, string key, T value, Func<IValuesContainer, string, T, T> read)
    {
        container.SetForceDefaultMode(true);
        try
        {
            return read(container, key, value);
        }
        finally
        {
            container.SetForceDefaultMode(false);
        }
    }

    static void Report(string key, Exception exception) => Log.Error(new FlexValuesParsingException(key).Message, exception);
}
