using System.Text;
using Kestova.Game.Content;

namespace Kestova.Game.Values;

/// <summary>
/// The first layer of values: what is built into the game, overridden by what all layers together said last. So a start
/// without a network goes on with the values of the last one that had it. A cached value only counts while the built-in
/// value that it overrode is still the same, so a new version's defaults reach those who have played before.
/// </summary>
public sealed class ValuesContainerDefault : IValuesContainer
{
    const string REMOTE_CONFIG_CACHE_FILENAME = "remoteConfigCache.json";

    readonly Dictionary<string, long> dictionaryLong = [];
    readonly Dictionary<string, double> dictionaryDouble = [];
    readonly Dictionary<string, string> dictionaryString = [];
    readonly Dictionary<string, bool> dictionaryBool = [];
    readonly Dictionary<string, object> dictionaryObject = [];
    readonly HashSet<string> keys = [];
    readonly ValuesContainerDefaultData defaultData;
    readonly string cacheFile = Path.Combine(Stage.Current.Folders.Cache, REMOTE_CONFIG_CACHE_FILENAME);
    readonly Cache cache;
    bool forceDefault;

    /// <exception cref="ArgumentException">Two entries of one kind share a key.</exception>
    public ValuesContainerDefault(ValuesContainerDefaultData data)
    {
        defaultData = data;
        foreach (var entry in data.entries) Add(entry);
        cache = ReadCache();
        DropWhereDefaultChanged();
        TakeFromCache();
        WriteCache();
    }

    /// <summary>Never raised: these values only change with those of other layers.</summary>
    public event Action? onUpdated
    {
        add { }
        remove { }
    }

    public bool loaded => true;

    /// <summary>While enabled, makes the getters return the built-in values.</summary>
    public void SetForceDefaultMode(bool force) => forceDefault = force;

    public long GetLong(string key, long defaultValue) =>
        forceDefault && Find(key, ValuesContainerDefaultType.Long) is { } entry ? entry.longValue : dictionaryLong.GetValueOrDefault(key, defaultValue);

    public double GetDouble(string key, double defaultValue) =>
        forceDefault && Find(key, ValuesContainerDefaultType.Double) is { } entry ? entry.doubleValue : dictionaryDouble.GetValueOrDefault(key, defaultValue);

    public bool GetBool(string key, bool defaultValue) =>
        forceDefault && Find(key, ValuesContainerDefaultType.Bool) is { } entry ? entry.boolValue : dictionaryBool.GetValueOrDefault(key, defaultValue);

    public string GetString(string key, string defaultValue) =>
        forceDefault && BuiltInText(key) is { } text ? text : dictionaryString.GetValueOrDefault(key, defaultValue);

    /// <summary>Parses a record once per run. In place of a refused text the last good one counts, and in place of an empty one the built-in record.</summary>
    public T? GetObject<T>(string key, JsonUtil.SerializerMode mode)
    {
        if (dictionaryObject.GetValueOrDefault(key) is T known) return known;
        var text = GetString(key, "");
        if (Read<T>(key, text, mode) is { } record) return record;
        return (RecordTexts.IsRefused(key, text) ? Read<T>(key, cache.lastGood.GetValueOrDefault(key), mode) : default) ?? Read<T>(key, BuiltInText(key), mode);
    }

    public void MapKeyToType(Type type, string key)
    {
        if (!dictionaryString.TryGetValue(key, out var text) || dictionaryObject.ContainsKey(key)) return;
        var record = RecordTexts.IsNone(text) ? BuiltInText(key) : text;
        if (string.IsNullOrEmpty(record)) return;
        RecordTexts.ReadAhead(key, record, type, reason => Refusal(key, reason), result =>
        {
            // Another layer may have replaced the text in the meantime.
            if (result is not null && text == dictionaryString[key]) dictionaryObject[key] = result;
        });
    }

    public IReadOnlyCollection<string> GetKeys() => keys;

    /// <summary>Takes over what all layers together say now, and keeps it for the next start.</summary>
    internal void TakeUpdates()
    {
        foreach (var key in dictionaryBool.Keys.ToArray())
        {
            dictionaryBool[key] = FlexValues.GetBool(key);
            cache.dictionaryInt[key] = dictionaryBool[key] ? 1 : 0;
        }

        foreach (var key in dictionaryDouble.Keys.ToArray()) cache.dictionaryFloat[key] = dictionaryDouble[key] = FlexValues.GetDouble(key);
        foreach (var key in dictionaryLong.Keys.ToArray()) cache.dictionaryInt[key] = dictionaryLong[key] = FlexValues.GetLong(key);
        foreach (var key in dictionaryString.Keys.ToArray())
        {
            var text = FlexValues.GetString(key);
            if (text != "" && !IsAddress(key) && !IsEmptyFile(key, text)) Replace(key, text);
        }

        WriteCache();
    }

    static bool IsAddress(string key) => key.StartsWith(ValuesContainerCdn.KEY_PREFIX, StringComparison.Ordinal);

    void Add(ValuesContainerDefaultEntry entry)
    {
        keys.Add(entry.key);
        switch (entry.type)
        {
            case ValuesContainerDefaultType.Long:
                dictionaryLong.Add(entry.key, entry.longValue);
                break;
            case ValuesContainerDefaultType.Double:
                dictionaryDouble.Add(entry.key, entry.doubleValue);
                break;
            case ValuesContainerDefaultType.Bool:
                dictionaryBool.Add(entry.key, entry.boolValue);
                break;
            case ValuesContainerDefaultType.String:
                dictionaryString.Add(entry.key, entry.stringValue);
                break;
            case ValuesContainerDefaultType.TextAsset:
                dictionaryString.Add(entry.key, entry.textAssetValue ?? "");
                break;
            case ValuesContainerDefaultType.Cdn:
                if (entry.textAssetValue is { } copy) dictionaryString.Add(entry.key, copy);
                dictionaryString.Add(ValuesContainerCdn.KEY_PREFIX + entry.key, entry.stringValue);
                keys.Add(ValuesContainerCdn.KEY_PREFIX + entry.key);
                break;
            case ValuesContainerDefaultType.Title:
                break;
            default:
                Log.Error($"Unknown values container type: {(int)entry.type}");
                break;
        }
    }

    Cache ReadCache()
    {
        try
        {
            return JsonUtil.Deserialize<Cache>(File.ReadAllText(cacheFile), JsonUtil.SerializerMode.Default) ?? new();
        }
        catch (Exception)
        {
            // The cache is missing or unreadable: use the built-in values until the next update writes a new one.
            return new();
        }
    }

    void WriteCache() => Log.Guard(
        () => DownloadFiles.Replace(cacheFile, Encoding.UTF8.GetBytes(JsonUtil.Serialize(cache, JsonUtil.SerializerMode.Default))),
        "Keeping the values for the next start");

    /// <summary>Runs while the maps still hold the built-in values.</summary>
    void DropWhereDefaultChanged()
    {
        var before = new Dictionary<string, ulong>(cache.builtInHashes);
        cache.builtInHashes.Clear();
        Check(dictionaryBool, cache.dictionaryInt);
        Check(dictionaryLong, cache.dictionaryInt);
        Check(dictionaryDouble, cache.dictionaryFloat);
        Check(dictionaryString, cache.dictionaryString);

        void Check<TValue, TCached>(Dictionary<string, TValue> builtIn, Dictionary<string, TCached> cached)
        {
            foreach (var (key, value) in builtIn)
            {
                var hash = cache.builtInHashes[key] = StableHash(FormattableString.Invariant($"{value}"));
                if (before.GetValueOrDefault(key) == hash) continue;
                cached.Remove(key);
                cache.lastGood.Remove(key);
            }
        }
    }

    /// <summary>FNV-1a. A string's own hash code differs from run to run, and SHA would load a native library at the start.</summary>
    static ulong StableHash(string text)
    {
        var hash = 14695981039346656037;
        foreach (var character in text) hash = unchecked((hash ^ character) * 1099511628211);
        return hash;
    }

    void TakeFromCache()
    {
        foreach (var (key, value) in dictionaryBool.ToArray())
        {
            dictionaryBool[key] = Take(cache.dictionaryInt, key, value ? 1 : 0, static (key, value) => DataStorage.GetInt(key, true, (int)value)) == 1;
        }

        foreach (var (key, value) in dictionaryDouble.ToArray())
        {
            dictionaryDouble[key] = Take(cache.dictionaryFloat, key, value, static (key, value) => DataStorage.GetFloat(key, true, (float)value));
        }

        foreach (var (key, value) in dictionaryLong.ToArray())
        {
            dictionaryLong[key] = Take(cache.dictionaryInt, key, value, static (key, value) => DataStorage.GetInt(key, true, (int)value));
        }

        foreach (var (key, value) in dictionaryString.ToArray())
        {
            var text = Take(cache.dictionaryString, key, value, static (key, value) => DataStorage.GetString(key, true, value));
            if (text == "") cache.dictionaryString.Remove(key);
            if (!IsAddress(key)) dictionaryString[key] = text;
        }
    }

    /// <summary>Migrates a value that older versions kept in the data storage into the cache.</summary>
    static T Take<T>(Dictionary<string, T> cached, string key, T builtIn, Func<string, T, T> readStore)
    {
        if (cached.TryGetValue(key, out var value) && value is not null) return value;
        if (!DataStorage.HasKey(key)) return cached[key] = builtIn;
        value = readStore(key, builtIn);
        DataStorage.DeleteKey(key);
        return cached[key] = value;
    }

    /// <summary>Whether the text is an empty CDN file, which must not replace the fallback copy.</summary>
    bool IsEmptyFile(string key, string text) => ValuesContainerCdn.IsEmpty(text) && dictionaryString.ContainsKey(ValuesContainerCdn.KEY_PREFIX + key);

    T? Read<T>(string key, string? text, JsonUtil.SerializerMode mode)
    {
        var record = RecordTexts.Read<T>(key, text ?? "", mode, reason => Refusal(key, reason));
        if (record is not null) dictionaryObject[key] = record;
        return record;
    }

    /// <summary>Only its feature can tell whether a record is sound. Until it has read the new text, the last good one is kept beside it.</summary>
    void Replace(string key, string text)
    {
        var good = LastGood(key);
        if (RecordTexts.IsRefused(key, text)) text = good;
        if (text != dictionaryString[key]) dictionaryObject.Remove(key);
        cache.dictionaryString[key] = dictionaryString[key] = text;
        if (text == good || RecordTexts.IsSound(key, text)) cache.lastGood.Remove(key);
        else cache.lastGood[key] = good;
    }

    string LastGood(string key)
    {
        var text = dictionaryString[key];
        if (RecordTexts.IsSound(key, text) || RecordTexts.IsNone(text)) return text;
        if (cache.lastGood.TryGetValue(key, out var earlier)) return earlier;
        return RecordTexts.IsRefused(key, text) ? BuiltInText(key) ?? "" : text;
    }

    static string Refusal(string key, string reason) => $"Default value for JSON property {key} can't be parsed, reason: {reason}";

    string? BuiltInText(string key) =>
        Find(key, ValuesContainerDefaultType.String)?.stringValue
        ?? Find(key, ValuesContainerDefaultType.TextAsset)?.textAssetValue
        ?? Find(key, ValuesContainerDefaultType.Cdn)?.textAssetValue;

    ValuesContainerDefaultEntry? Find(string key, ValuesContainerDefaultType type) =>
        Array.Find(defaultData.entries, entry => entry.type == type && entry.key == key);

    /// <summary>The cache file's values by key. Booleans are stored as 1 or 0.</summary>
    sealed class Cache
    {
        public Dictionary<string, long> dictionaryInt { get; init; } = [];

        public Dictionary<string, double> dictionaryFloat { get; init; } = [];

        public Dictionary<string, string> dictionaryString { get; init; } = [];

        /// <summary>The text before the one in <see cref="dictionaryString"/>, if that hasn't been read as a record yet.</summary>
        public Dictionary<string, string> lastGood { get; init; } = [];

        /// <summary>Of the built-in values of the version that wrote the file.</summary>
        public Dictionary<string, ulong> builtInHashes { get; init; } = [];
    }
}
