/*
 * Serves typed values from the cloud platform's remote configuration and returns the caller's
 * default when a key has no value of remote source. Update does the work in order: fetch,
 * activate, check what came, then read the mapped keys ahead into the cache of parsed objects. It
 * is started by the platform's ready event, by a routine one frame after construction if the
 * platform already exists, or by ForceUpdate. The flags updated and fetchedFromRemote are static,
 * so instances share them until ResetAll clears them.
 */
using System.Buffers;
using Kestova.Services;

namespace Kestova.Game.Values;

/// <summary>The layer of values fetched by the remote-configuration service.</summary>
public sealed class ValuesContainerNimbra : IValuesContainer
{
    const string NotApplied = "[ValuesContainerNimbra] Nimbra Remote Config was not applied. ";

    static readonly SearchValues<char> keyCharacters = SearchValues.Create("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_");

    /// <summary>
    /// The first type mapped to a key stays; each completed update reads these keys ahead again.
    /// </summary>
    readonly Dictionary<string, Type> mappedTypes = [];
    /// <summary>
    /// Parsed objects under the caller's spelling of the key, not the one GetKey makes.
    /// </summary>
    readonly Dictionary<string, object> objectValuesCache = [];

    public ValuesContainerNimbra()
    {
        CloudPlatformHelper.onReady += NimbraReady;
        // Waiting a frame lets the code that constructs this container subscribe to onUpdated
        // before the first update starts.
        if (CloudPlatformHelper.platformApp is { } platform) EngineEventsHelper.StartRoutine(StartSoon(platform));
    }

    public event Action? onUpdated;

    /// <summary>Whether the service has activated values in this run, even an empty set.</summary>
    public static bool updated { get; private set; }

    /// <summary>Whether the last fetch returned values from the server.</summary>
    public static bool fetchedFromRemote { get; private set; }

    public bool loaded { get; private set; }

    static IRemoteConfiguration? Service => CloudPlatformHelper.platformApp?.RemoteConfiguration;

    /// <summary>Asks the server again.</summary>
    public void ForceUpdate()
    {
        // Stays false until the new run ends, while updated keeps its value, so values already
        // active are still served meanwhile.
        loaded = false;
        Update(nameof(ForceUpdate));
    }

    public long GetLong(string key, long defaultValue) => Find(key) is { } value ? value.ToLong() : defaultValue;

    public double GetDouble(string key, double defaultValue) => Find(key) is { } value ? value.ToDouble() : defaultValue;

    public string GetString(string key, string defaultValue) => Find(key) is { } value ? value.Text : defaultValue;

    public bool GetBool(string key, bool defaultValue) => Find(key) is { } value ? value.ToBool() : defaultValue;

    public T? GetObject<T>(string key, JsonUtil.SerializerMode mode)
    {
        // Callers share the cached instance of a class, so a change to it is seen by the next
        // caller. A cached object of another type doesn't match T, and the text is parsed again.
        if (objectValuesCache.GetValueOrDefault(key) is T known) return known;
        var result = RecordTexts.Read<T>(key, GetString(key, ""), mode, reason => Refusal(key, reason));
        // Nothing is cached here before the first update has finished, and a null result is not
        // kept, so such a key is read again at the next call.
        if (updated && result is not null) objectValuesCache[key] = result;
        return result;
    }

    public void MapKeyToType(Type type, string key)
    {
        // Before the first update the key is only noted, and the loop at the end of Update reads
        // it.
        if (mappedTypes.TryAdd(key, type) && updated) ReadAhead(key, type);
    }

    public IReadOnlyCollection<string> GetKeys() => updated && Service is { } service ? [.. service.Keys] : [];

    /// <summary>The local service has no values unless the settings give it some, which is worth no warning.</summary>
    internal static void ReportNoValues(string text)
    {
        if (Service is LocalRemoteConfiguration { LastFetchStatus: FetchStatus.Success }) Log.Info(text);
        else Log.Warning(text);
    }

    internal static void ResetAll() => updated = fetchedFromRemote = false;

    IEnumerator<Wait> StartSoon(ICloudPlatform platform)
    {
        yield return Wait.NextFrame;
        NimbraReady(platform);
    }

    void NimbraReady(ICloudPlatform platform) => Update(nameof(NimbraReady));

    /// <summary>
    /// Callers can't await this; loaded turning true is the sign that a run has ended, whether it
    /// worked or not.
    /// </summary>
    async void Update(string step)
    {
        IRemoteConfiguration service;
        Task fetch;
        try
        {
            // Without a service or a started fetch there is nothing to activate, so the run ends
            // here: loaded is set, but updated and onUpdated are left alone.
            service = Service ?? throw new InvalidOperationException("The cloud platform is not ready.");
            fetch = service.Fetch();
        }
        catch (Exception exception)
        {
            Log.Warning($"{NotApplied}{step} failed: {exception.Message}");
            loaded = true;
            return;
        }

        await Finish(() => fetch, "FetchAsync");

        // Activate even after a failed fetch, since an earlier fetch may have left values.
        await Finish(service.Activate, "ActivateAsync");
        CheckFetchResult();
        FlexValues.Raise(onUpdated, nameof(ValuesContainerNimbra));
        objectValuesCache.Clear();
        foreach (var (key, type) in mappedTypes) ReadAhead(key, type);
        updated = loaded = true;
    }

    /// <summary>
    /// Takes a function rather than a task, so that an exception thrown before a task exists is
    /// logged like one from the task itself. Neither reaches Update, which goes on to its next
    /// step.
    /// </summary>
    static async Task Finish(Func<Task> task, string step)
    {
        try
        {
            await task();
        }
        catch (Exception exception)
        {
            Log.Warning($"{NotApplied}{step} failed: {exception.Message}");
        }
    }

    static void CheckFetchResult()
    {
        fetchedFromRemote = false;
        if (Service is not { } service)
        {
            Log.Warning(NotApplied + "NimbraHelper is not ready.");
            return;
        }

        var remoteKeys = service.Keys.Count(key => service.GetValue(key).Source == ValueSource.Remote);
        // A successful fetch without a single remote key counts as false, because every getter
        // would then return its default.
        fetchedFromRemote = service.LastFetchStatus == FetchStatus.Success && remoteKeys > 0;
        if (!fetchedFromRemote)
        {
            ReportNoValues($"{NotApplied}LastFetchStatus={service.LastFetchStatus}, LastFetchTime={service.LastFetchTime:O}, remoteKeys={remoteKeys}");
        }
    }

    void ReadAhead(string key, Type type)
    {
        var text = GetString(key, "");
        if (RecordTexts.IsNone(text)) return;
        RecordTexts.ReadAhead(key, text, type, reason => Refusal(key, reason), result =>
        {
            // The values may have changed since the reading began; a result is kept only if its
            // text is still the current one.
            if (result is not null && text == GetString(key, "")) objectValuesCache[key] = result;
        });
    }

    static string Refusal(string key, string reason) => $"Nimbra value for JSON property {key} can't be parsed, reason: {reason}";

    /// <summary>
    /// GetKey turns "shop.price-list" into "shop_pricelist": dots become underscores and other
    /// disallowed characters are dropped. Keys that differ only in these, such as "a.b" and "a_b",
    /// therefore read the same value.
    /// </summary>
    static RemoteValue? Find(string key) => Service?.GetValue(GetKey(key)) is { Source: ValueSource.Remote } value ? value : null;

    /// <summary>Replaces the characters that the server doesn't allow in keys.</summary>
    static string GetKey(string key) =>
        key.AsSpan().ContainsAnyExcept(keyCharacters) ? string.Concat(key.Replace('.', '_').Where(keyCharacters.Contains)) : key;
}
