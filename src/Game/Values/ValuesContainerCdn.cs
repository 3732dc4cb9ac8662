/*
 * Gathers file names from the address keys of the built-in and remote layers, downloads the files
 * and answers with their texts and parsed records. Each update of the remote layer starts a new
 * pass in ProcessConfigs, which replaces the configs dictionary; callbacks compare their own pass
 * with it and drop late results. A file whose type is mapped is parsed ahead into
 * objectValuesCache. Once the last file of a pass is settled, Finish raises onUpdated, through
 * which FlexValues has its subscribers read again.
 */
using Kestova.Game.Content;

namespace Kestova.Game.Values;

/// <summary>
/// The layer of values that are whole files on a CDN. Each file's address is stored under "cdn_" plus its name, in the built-in or the
/// remote values.
/// </summary>
public sealed class ValuesContainerCdn : IValuesContainer
{
    internal const string KEY_PREFIX = "cdn_";

    const int MAX_CONCURRENT_CONFIGS = 4;

    readonly IValuesContainer valuesContainerDefault;
    readonly Dictionary<string, Type> mappedTypes = [];
    readonly Dictionary<string, object> objectValuesCache = [];
    IValuesContainer valuesContainerRemote;
    string[] remoteKeys = [];

    /// <summary>The files by name. Each load creates a new dictionary, so that late results of an earlier one can be recognised.</summary>
    Dictionary<string, RemoteConfig> configs = [];

    Routine? loading;
    /// <summary>
    /// Counts downloads across passes, since those of a stopped pass still take up slots.
    /// </summary>
    int inProgress;

    public ValuesContainerCdn(IValuesContainer valuesContainerDefault, IValuesContainer valuesContainerRemote)
    {
        this.valuesContainerDefault = valuesContainerDefault;
        this.valuesContainerRemote = valuesContainerRemote;
        DebugEx.Log(LogModule.ValuesContainerCdn, "ValuesContainerCdn initialized.");
        valuesContainerRemote.onUpdated += RemoteUpdated;
        // The remote layer may have finished before the subscription, and that event wouldn't come
        // again.
        if (valuesContainerRemote.loaded) RemoteUpdated();
    }

    public event Action? onUpdated;

    public bool loaded { get; private set; }

    /// <summary>Whether a file is empty, in which case the built-in copy is used.</summary>
    internal static bool IsEmpty(string? text) => text is null || text.AsSpan().Trim() is "" or "{}" or "[]" or "null";

    /// <summary>Loads from the built-in addresses only, preferring cached files.</summary>
    public void LoadLocal()
    {
        // Has to happen while the field still refers to the old remote layer, whose later updates
        // would otherwise start passes that skip the cache.
        valuesContainerRemote.onUpdated -= RemoteUpdated;
        valuesContainerRemote = valuesContainerDefault;
        ProcessConfigs(useCache: true);
    }

    /// <summary>
    /// FlexValues passes in the answer of the earlier layers as the default, so returning it leaves
    /// their numbers and booleans in force.
    /// </summary>
    public long GetLong(string key, long defaultValue) => defaultValue;

    public double GetDouble(string key, double defaultValue) => defaultValue;

    public bool GetBool(string key, bool defaultValue) => defaultValue;

    public string GetString(string key, string defaultValue) => configs.GetValueOrDefault(key)?.GetAsset() ?? defaultValue;

    public T? GetObject<T>(string key, JsonUtil.SerializerMode mode)
    {
        if (objectValuesCache.GetValueOrDefault(key) is T known) return known;
        if (!remoteKeys.Contains(key)) return default;
        // The file's text comes first, then a text that the remote layer has under the same name,
        // then the built-in copy.
        var text = GetString(key, valuesContainerRemote.GetString(key, valuesContainerDefault.GetString(key, "")));
        if (IsEmpty(text))
        {
            text = valuesContainerDefault.GetString(key, "");
            if (IsEmpty(text)) return default;
            DebugEx.LogWarning(LogModule.ValuesContainerCdn, $"CDN JSON for key: {key} is empty, falling back to local default.");
        }

        var result = RecordTexts.Read<T>(key, text, mode, reason => Refusal(key, text, reason));
        // A refused text leaves nothing here, so the null makes FlexValues go on to the layer
        // below.
        if (result is not null) objectValuesCache[key] = result;
        return result;
    }

    public void MapKeyToType(Type type, string key)
    {
        // The first type mapped to a key stays. If the key isn't among the names yet, registering
        // is enough, as OnConfigLoaded parses the file after its download.
        if (!mappedTypes.TryAdd(key, type) || !remoteKeys.Contains(key)) return;
        var text = GetString(key, "");
        if (IsEmpty(text)) text = valuesContainerDefault.GetString(key, "");
        if (IsEmpty(text)) return;
        // TryAdd, because a record that GetObject or a finished download has stored in the
        // meantime must stay.
        ReadAhead(key, text, $"Deserialization of key: {key} returned default value.", result => objectValuesCache.TryAdd(key, result));
    }

    public IReadOnlyCollection<string> GetKeys() => remoteKeys;

    /// <summary>
    /// The key "cdn_shop" gives the name "shop", under which the file's text and record are then
    /// asked for.
    /// </summary>
    static IEnumerable<string> NamesIn(IValuesContainer container) =>
        container.GetKeys().Where(static key => key.StartsWith(KEY_PREFIX, StringComparison.Ordinal)).Select(static key => key[KEY_PREFIX.Length..]);

    static string Refusal(string key, string text, string reason) =>
        $"[{LogModule.ValuesContainerCdn}] Nimbra value for JSON property '{key}' can't be parsed (len={text.Length}), reason: {reason}\n"
        + $"JSON head: {text[..Math.Min(text.Length, 200)]}";

    void RemoteUpdated() => ProcessConfigs(useCache: false);

    void ProcessConfigs(bool useCache)
    {
        remoteKeys = [.. NamesIn(valuesContainerDefault).Union(NamesIn(valuesContainerRemote))];
        objectValuesCache.Clear();
        configs = [];
        foreach (var name in remoteKeys)
        {
            // A name without an address is not waited for, but stays in remoteKeys, so GetObject
            // can still answer from the built-in copy.
            if (AddressOf(name) is { } address) configs.Add(name, new(name, CdnUrlProvider.RewriteUrl(address)));
        }

        // Ends only the requests not yet made; callbacks of downloads already begun can still
        // arrive.
        loading?.Stop();
        // Without files no callback would come to finish the pass.
        if (configs.Count == 0) Finish();
        else loading = EngineEventsHelper.StartRoutine(LoadConfigsThrottled(configs, useCache));
    }

    string? AddressOf(string name)
    {
        var key = KEY_PREFIX + name;
        // FlexValues gives the last address among its layers that isn't empty. The two layers are
        // then asked directly, since the constructor can lead here before Setup has registered
        // them.
        var address = FlexValues.GetString(key);
        if (address == "") address = valuesContainerRemote.GetString(key, "");
        if (address == "") address = valuesContainerDefault.GetString(key, "");
        if (address == "")
        {
            DebugEx.LogWarning(LogModule.ValuesContainerCdn, $"Remote config URL is empty: {key}");
            return null;
        }

        if (!Uri.IsWellFormedUriString(address, UriKind.Absolute))
            DebugEx.LogException(LogModule.ValuesContainerCdn, $"Invalid URL format for key:{key}; URL:{address}");
        return address.Trim();
    }

    /// <summary>Limits parallel downloads, so that they don't starve the other start-up requests.</summary>
    IEnumerator<Wait> LoadConfigsThrottled(Dictionary<string, RemoteConfig> pass, bool useCache)
    {
        // Filled with all names before the first request, so that files that are done early can't
        // finish the pass while others are still to be requested.
        var waiting = pass.Keys.ToHashSet();
        foreach (var (name, file) in pass)
        {
            while (inProgress >= MAX_CONCURRENT_CONFIGS) yield return Wait.NextFrame;
            inProgress++;
            file.Load(text =>
            {
                // Comes before the check of the pass: a late download must free its slot too, or
                // the new pass could wait for it forever.
                inProgress--;
                if (pass == configs) OnConfigLoaded(text, name, waiting);
            }, skipCached: !useCache, waitForNetwork: false);
        }
    }

    void OnConfigLoaded(string? json, string key, HashSet<string> waitingAssets)
    {
        // A record parsed during the download came from the older text.
        objectValuesCache.Remove(key);
        var isEmpty = IsEmpty(json);
        // Without a type nothing can be parsed ahead. The file counts as settled, and GetObject
        // parses its text when asked.
        if (!mappedTypes.ContainsKey(key))
        {
            var outcome = isEmpty ? "downloaded JSON is empty, keeping local default." : "completing loading.";
            DebugEx.LogWarning(LogModule.ValuesContainerCdn, $"No mapped type found for key: {key}, {outcome}");
            Complete();
            return;
        }

        if (isEmpty)
        {
            DebugEx.LogWarning(LogModule.ValuesContainerCdn, $"JSON for key: {key} is empty, falling back to default.");
            json = valuesContainerDefault.GetString(key, "");
        }

        if (IsEmpty(json))
        {
            DebugEx.LogWarning(LogModule.ValuesContainerCdn, $"default JSON for key: {key} is empty, key wasn't loaded.");
            Complete();
            return;
        }

        // Completes only after parsing, so that subscribers to onUpdated find the record ready.
        // Unlike in MapKeyToType, the new record replaces one that is already there.
        ReadAhead(key, json!, $"Deserialization returned null for key: {key}", result => objectValuesCache[key] = result, Complete);

        void Complete()
        {
            // Remove is false for a name already settled, so a pass finishes only once.
            if (waitingAssets.Remove(key) && waitingAssets.Count == 0) Finish();
        }
    }

    void ReadAhead(string key, string text, string warning, Action<object> keep, Action? done = null)
    {
        var pass = configs;
        RecordTexts.ReadAhead(key, text, mappedTypes[key], reason => Refusal(key, text, reason), result =>
        {
            // A newer pass has cleared the cache by now. Keeping this record would bring back
            // older content, and calling done could raise onUpdated for the abandoned pass.
            if (pass != configs) return;
            if (result is null) DebugEx.LogWarning(LogModule.ValuesContainerCdn, warning);
            else keep(result);
            // Runs for a refused text as well, or one bad file would keep the whole pass from
            // finishing.
            done?.Invoke();
        });
    }

    void Finish()
    {
        // Set before the event, so that subscribers already see the layer as loaded.
        loaded = true;
        FlexValues.Raise(onUpdated, nameof(ValuesContainerCdn));
    }
}
