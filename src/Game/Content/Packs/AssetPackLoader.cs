using static Kestova.Game.Content.LocalAssetPackStorage;

namespace Kestova.Game.Content;

public enum AssetDownloadResultEnum
{
    unknown,
    inProgress,
    succeed,
    failed,
}

/// <summary>Downloads and unpacks one asset pack. <see cref="RemoteAssetStorage"/> keeps one for each id.</summary>
public sealed class AssetPackLoader(AssetPackData assetPackData)
{
    /// <summary>Raised at the end of every load, also of one that found the pack on the disk.</summary>
    public event Action<AssetPackLoader>? onCompleted;

    /// <summary>Raised when a download has brought the pack.</summary>
    public event Action<AssetPackLoader>? onCompletedSuccess;

    /// <summary>Follows the list of packs, so that a pack's new address is used.</summary>
    public AssetPackData assetPackData { get; internal set; } = assetPackData;

    public AssetDownloadResultEnum downloadState { get; private set; }

    public long bytesLoadedCount { get; private set; }

    public long bytesTotalCount { get; private set; }

    /// <param name="waitForNetwork">Without it, a device that is offline fails at once.</param>
    public void Load(bool waitForNetwork)
    {
        if (downloadState == AssetDownloadResultEnum.inProgress) return;
        if (VerifyAssetPack(assetPackData))
        {
            Log.Info($"{LOG_TAG} Verified asset pack {assetPackData.id}");
            downloadState = AssetDownloadResultEnum.succeed;
            onCompleted.Raise(this);
            return;
        }

        downloadState = AssetDownloadResultEnum.inProgress;
        EngineEventsHelper.StartRoutine(Download(waitForNetwork));
    }

    IEnumerator<Wait> Download(bool waitForNetwork)
    {
        Log.Info($"{LOG_TAG} Downloading asset pack {assetPackData.id}");
        while (waitForNetwork && Stage.Current.Web.Reachability == Reachability.None) yield return Wait.NextFrame;
        var pack = assetPackData;
        var call = Stage.Current.Web.Send(new(pack.lastUsedUrl) { TimeLimit = RemoteAsset.TimeLimit });
        while (!call.IsDone)
        {
            yield return Wait.NextFrame;
            (bytesLoadedCount, bytesTotalCount) = (call.BytesReceived, call.BytesExpected);
        }

        if (call.Reply is { IsSuccess: true, Body: [_, ..] zip }) yield return Wait.For(Uncompress(pack, zip));
        else ReportFailure(pack, call.Reply!);

        var isThere = VerifyAssetPack(pack);
        downloadState = isThere ? AssetDownloadResultEnum.succeed : AssetDownloadResultEnum.failed;
        if (isThere) onCompletedSuccess.Raise(this);
        onCompleted.Raise(this);
    }

    static void ReportFailure(AssetPackData pack, WebReply reply)
    {
        var text = $"Failed to download asset pack {pack.id}: {reply.Outcome}, {(reply.IsSuccess ? "the file is empty" : reply.Error)}";
        if (reply.Outcome == WebOutcome.NoConnection) Log.Warning(text);
        else Log.Error(new InfoException(text));
    }
}
