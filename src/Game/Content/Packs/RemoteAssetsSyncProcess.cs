namespace Kestova.Game.Content;

/// <summary>Downloads those packs of a list that are missing, a few at a time, and tells how far it has come.</summary>
public sealed class RemoteAssetsSyncProcess(IReadOnlyList<AssetPackData> assetPacks)
{
    const int MAX_LOADING = 5;

    Routine? pass;

    public long bytesLoadedCount { get; private set; }

    public long bytesTotalCount { get; private set; }

    /// <summary>The share of the packs that are there.</summary>
    public float loadProgress { get; private set; }

    public bool isSyncDone { get; private set; }

    public bool hasFailsForHardlockPacks { get; private set; }

    /// <summary>Starts a pass over the packs, unless one is running.</summary>
    public void SyncAssets()
    {
        if (pass is { IsRunning: true }) return;
        isSyncDone = hasFailsForHardlockPacks = false;
        pass = EngineEventsHelper.StartRoutine(Sync());
    }

    IEnumerator<Wait> Sync()
    {
        var queue = new Queue<AssetPackLoader>(assetPacks.Select(RemoteAssetStorage.GetAssetPackLoader));
        var started = new List<AssetPackLoader>();
        while (true)
        {
            while (Count(AssetDownloadResultEnum.inProgress) < MAX_LOADING && queue.TryDequeue(out var next))
            {
                started.Add(next);
                next.Load(waitForNetwork: false);
            }

            bytesLoadedCount = started.Sum(static loader => loader.bytesLoadedCount);
            bytesTotalCount = started.Sum(static loader => loader.bytesTotalCount);
            loadProgress = (float)Count(AssetDownloadResultEnum.succeed) / Math.Max(1, assetPacks.Count);
            if (Count(AssetDownloadResultEnum.inProgress) == 0) break;
            yield return Wait.NextFrame;
        }

        hasFailsForHardlockPacks = started.Exists(
            static loader => loader is { downloadState: AssetDownloadResultEnum.failed, assetPackData.downloadType: DownloadTypeEnum.hardlock });
        isSyncDone = true;

        int Count(AssetDownloadResultEnum state) => started.Count(loader => loader.downloadState == state);
    }
}
