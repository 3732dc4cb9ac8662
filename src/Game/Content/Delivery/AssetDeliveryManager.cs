using Result = Kestova.Game.Content.RemoteAsset.Result;

namespace Kestova.Game.Content;

/// <summary>
/// Downloads the remote files that the player's level calls for and that are missing or out of date, and knows every remote
/// picture by its name. Without a CDN it has nothing to do.
/// </summary>
public sealed class AssetDeliveryManager
{
    static AssetDeliveryManager? instance;

    readonly Dictionary<string, RemoteSprite> sprites = [];
    Routine? running;

    /// <summary>Lets features add the pictures that the player will soon meet.</summary>
    public event Action<AssetSelection>? onSelecting;

    /// <summary>Raised at the end of a run, with the hash file's entries.</summary>
    public event Action<IReadOnlyDictionary<string, string>>? onSynced;

    public static AssetDeliveryManager main => instance ??= new();

    public RemoteAssetCatalog Catalog { get => field ??= RemoteAssetCatalog.Load(); set; }

    /// <summary>The hard-lock stage of the last run is over; the soft-lock files may still be on their way.</summary>
    public bool isDone { get; private set; }

    /// <summary>Every hard-lock file is there, be it an older copy.</summary>
    public bool playable { get; private set; }

    /// <summary>No hard-lock download has failed.</summary>
    public bool succeed { get; private set; }

    public long bytesLoaded { get; private set; }

    public long bytesTotal { get; private set; }

    /// <summary>The share of the hard-lock downloads that have arrived.</summary>
    public float progress { get; private set; }

    public IReadOnlyDictionary<string, string> hashes => Catalog.Hashes.GetAsset();

    /// <summary>The one instance for that name. It loads nothing yet.</summary>
    public static RemoteSprite GetRemoteSprite(string spriteName)
    {
        if (main.sprites.TryGetValue(spriteName, out var known)) return known;
        var listed = Stage.Current.Pictures.Has(spriteName) ? null : main.Catalog.FindAsset(spriteName) as RemoteSprite;
        return main.sprites[spriteName] = listed ?? new(spriteName);
    }

    /// <summary>Calls back as soon as the picture is there, which may be at once, or with null when it can't be had.</summary>
    public static RemoteSprite? LoadRemoteSprite(string? spriteName, Action<Sprite?>? callback)
    {
        if (string.IsNullOrEmpty(spriteName)) return null;
        var sprite = GetRemoteSprite(spriteName);
        sprite.Validate();
        sprite.Load(callback);
        return sprite;
    }

    /// <param name="checkNetwork">Waits for a network instead of failing without one.</param>
    public void Sync(bool checkNetwork, bool foregroundMode)
    {
        if (running is { IsRunning: true })
        {
            DebugEx.LogWarning(LogModule.AssetDeliveryManager, "Load in progress. Skipping");
            return;
        }

        isDone = playable = succeed = RemoteAsset.ServerURL is null;
        (bytesLoaded, bytesTotal, progress) = (0, 0, 0);
        if (!isDone) running = EngineEventsHelper.StartRoutine(SyncAssets(checkNetwork, foregroundMode));
    }

    /// <summary>Downloads that have begun go on by themselves.</summary>
    public void Stop() => running?.Stop();

    public static void ResetAll()
    {
        instance?.Stop();
        instance = null;
        RemoteAsset.ResetAll();
    }

    IEnumerator<Wait> SyncAssets(bool checkNetwork, bool foregroundMode)
    {
        while (checkNetwork && Stage.Current.Web.Reachability == Reachability.None) yield return Wait.RealSeconds(1);
        var selection = new AssetSelection(this, ProfileStorage.numLevels);
        onSelecting.Raise(selection);
        Log.Guard(selection.ApplyOverrides, "Applying the remote changes to the delivery");

        // With nothing to wait for, a slow server mustn't hold up the start.
        if (selection.HardLock.TrueForAll(static asset => asset.local)) isDone = playable = succeed = true;
        if (!Catalog.Hashes.HasAsset()) yield return Wait.For(LoadQueue([Catalog.Hashes], foregroundMode: true, skipCached: false));

        var required = Outdated(selection.HardLock);
        var expectedBytes = required.Sum(Catalog.Hashes.SizeOf);
        yield return Wait.For(LoadQueue(required, foregroundMode, skipCached: false, () => ReportProgress(required, expectedBytes)));
        playable = required.All(static asset => asset.HasAsset());
        succeed = !AnyIs(Result.Failed, required);
        isDone = true;

        if (succeed) yield return Wait.For(LoadQueue(Outdated(selection.SoftLock), foregroundMode, skipCached: true));
        DataStorage.Save(false);
        onSynced.Raise(hashes);
    }

    /// <summary>Bundles come first, since they may bring the others.</summary>
    RemoteAsset[] Outdated(List<RemoteAsset> assets)
    {
        foreach (var asset in assets) asset.Validate();
        return [.. assets.Where(asset => !asset.isObsolete && !asset.CheckHash(hashes)).OrderBy(static asset => asset is not RemoteBundle)];
    }

    /// <param name="goOn">Asked each frame; the queue ends early when it says no.</param>
    static IEnumerator<Wait> LoadQueue(RemoteAsset[] queue, bool foregroundMode, bool skipCached, Func<bool>? goOn = null)
    {
        foreach (var asset in queue)
        {
            DebugEx.Log(LogModule.AssetDeliveryManager, $"Load: {asset.name}");
            asset.Fetch(complete: null, foregroundMode, skipCached, waitForNetwork: false);
        }

        while (goOn?.Invoke() != false && AnyIs(Result.InProgress, queue)) yield return Wait.NextFrame;
    }

    /// <returns>False from the first failure on.</returns>
    bool ReportProgress(RemoteAsset[] queue, long expectedBytes)
    {
        bytesLoaded = queue.Sum(static asset => asset.bytesLoaded);
        bytesTotal = Math.Max(expectedBytes, queue.Sum(static asset => asset.bytesTotal));
        progress = queue.Length == 0 ? 1 : (float)queue.Count(static asset => asset.resultState == Result.Succeed) / queue.Length;
        return !AnyIs(Result.Failed, queue);
    }

    static bool AnyIs(Result state, RemoteAsset[] assets) => assets.Any(asset => asset.resultState == state);
}
