namespace Kestova.Game.Content;

public abstract partial class RemoteAsset
{
    /// <summary>In seconds, for every download of remote content.</summary>
    internal const double TimeLimit = 30;

    const int MAX_LOADING = 4;

    /// <summary>For so many seconds after a failed download only the foreground asks again, not every view that shows the file.</summary>
    const double RetryPause = 60;

    static readonly List<RemoteAsset> inProgress = [];

    readonly List<Action> completeHandlers = [];
    Routine? loading;
    double retryTime;

    /// <summary>Whether its downloads are reported as "download_content".</summary>
    protected virtual bool IsReported => false;

    /// <summary>Whether storing takes so long that a worker thread does it.</summary>
    protected virtual bool StoresOnWorker => false;

    /// <summary>Calls back at once when a copy will do or there is no server to ask, and else after the download, however it ends.</summary>
    /// <param name="foregroundMode">The player is waiting for it.</param>
    /// <param name="skipCached">Asks the server although there is a copy.</param>
    /// <param name="waitForNetwork">Without it, a device that is offline fails at once.</param>
    public void Fetch(Action? complete, bool foregroundMode, bool skipCached, bool waitForNetwork)
    {
        var isPausing = !foregroundMode && Stage.Current.Clock.RealTime < retryTime;
        var hasAddress = url.Length > 0 || (fileName.Length > 0 && ServerURL is not null);
        if (local || CanUseCopy(skipCached) || !hasAddress || isPausing)
        {
            if (loading is not { IsRunning: true }) resultState = HasAsset() ? Result.Succeed : Result.Failed;
            complete?.Invoke();
            return;
        }

        if (complete is not null) completeHandlers.Add(complete);
        if (loading is { IsRunning: true }) return;
        resultState = Result.InProgress;
        loading = EngineEventsHelper.StartRoutine(LoadFile(foregroundMode, waitForNetwork));
    }

    internal static void ResetAll()
    {
        inProgress.Clear();
        cacheInfo = null;
    }

    protected virtual bool CanUseCopy(bool skipCached) => false;

    /// <summary>Checks a download and keeps it. It throws, with a reason for the log, before anything good is overwritten.</summary>
    protected abstract void Store(WebReply reply, string path);

    /// <summary>Runs on the main thread after a new version was stored, before anybody is told.</summary>
    protected internal virtual void OnStored()
    {
    }

    /// <summary>A missing connection is no fault of the game or its content.</summary>
    protected virtual void ReportFailure(string address, WebReply reply)
    {
        var text = $"Download of {assetName} from {address} failed: {reply.Error}";
        if (reply.Outcome == WebOutcome.NoConnection) DebugEx.LogWarning(LogModule.RemoteAsset, text);
        else DebugEx.LogError(LogModule.RemoteAsset, text);
    }

    IEnumerator<Wait> LoadFile(bool foregroundMode, bool waitForNetwork)
    {
        while (waitForNetwork && Stage.Current.Web.Reachability == Reachability.None) yield return Wait.NextFrame;
        while (inProgress.Count >= MAX_LOADING) yield return Wait.NextFrame;
        inProgress.Add(this);
        yield return Wait.NextFrame;

        var (first, fallback) = (ServerURL, FallbackServerURL);
        var attempt = new Attempt(AddressAt(first));
        if (Stage.Current.Web.Reachability != Reachability.None)
        {
            yield return Wait.For(SendRequest(attempt, foregroundMode));
            if (!attempt.Reply.IsSuccess && url.Length == 0 && fallback is not null && fallback != first)
            {
                attempt = new(AddressAt(fallback), IsRetry: true);
                yield return Wait.For(SendRequest(attempt, foregroundMode));
            }

            if (!attempt.Reply.IsSuccess) ReportFailure(attempt.Address, attempt.Reply);
            retryTime = attempt.Reply.IsSuccess ? 0 : Stage.Current.Clock.RealTime + RetryPause;
        }

        inProgress.Remove(this);
        LoadCompleted(attempt);
    }

    string AddressAt(string? server) => url.Length > 0 ? url : server + string.Join('/', fileName.Split('/').Select(Uri.EscapeDataString));

    IEnumerator<Wait> SendRequest(Attempt attempt, bool foregroundMode)
    {
        if (filePath is not { } path)
        {
            attempt.Refuse("Its name would lead out of the game's folder.");
            yield break;
        }

        var start = Stage.Current.Clock.RealTime;
        var since = HasAsset() && Cache.IsFrom(fileName, url) ? lastModifiedRemote : "";
        var call = Stage.Current.Web.Send(new(attempt.Address) { TimeLimit = TimeLimit, Headers = since == "" ? [] : [("If-Modified-Since", since)] });
        do
        {
            yield return Wait.NextFrame;
            (bytesLoaded, bytesTotal) = (call.BytesReceived, call.BytesExpected);
        }
        while (!call.IsDone);

        var reply = attempt.Reply = call.Reply!;
        if (reply.Outcome == WebOutcome.NoConnection || (reply.Status == 304 && HasAsset())) yield break;
        if (reply is { IsSuccess: true, Body: [] }) attempt.Refuse("The server sent an empty file.");
        else if (reply.IsSuccess) yield return Wait.For(Keep(attempt, path));
        if (IsReported) ReportDownload(foregroundMode, attempt.Reply.IsSuccess, Stage.Current.Clock.RealTime - start);
    }

    IEnumerator<Wait> Keep(Attempt attempt, string path)
    {
        var storing = new Task(() => Store(attempt.Reply, path));
        if (StoresOnWorker) storing.Start(TaskScheduler.Default);
        else storing.RunSynchronously(TaskScheduler.Default);
        while (!storing.IsCompleted) yield return Wait.NextFrame;
        if (storing.Exception?.InnerException is { } exception)
        {
            attempt.Refuse(exception.Message);
            yield break;
        }

        Cache.SetLastModified(fileName, attempt.Reply.Headers.GetValueOrDefault("Last-Modified", ""), url);
        OnStored();
    }

    void ReportDownload(bool foregroundMode, bool succeeded, double seconds) => AnalyticsHub.SendEvent("download_content", new Dictionary<string, object>
    {
        ["is_foreground"] = foregroundMode,
        ["size"] = (int)(bytesTotal / 1000),
        ["load_result"] = succeeded,
        ["time_spent"] = seconds,
        ["bundle_name"] = fileName,
    });

    void LoadCompleted(Attempt attempt)
    {
        loading = null;
        resultState = attempt.Reply.IsSuccess ? Result.Succeed : Result.Failed;
        Action[] handlers = [.. completeHandlers];
        completeHandlers.Clear();
        foreach (var handler in handlers) Log.Guard(handler, $"A receiver of {assetName}");
        if (!attempt.Reply.IsSuccess) return;

        Cache.SetOverridenFlag(fileName, attempt.IsRetry);
        DataStorage.SetObject(CACHE_INFO, Cache, deviceSpecific: true);
        DataStorage.Save(false);
        onUpdated.Raise();
    }

    sealed record Attempt(string Address, bool IsRetry = false)
    {
        public WebReply Reply { get; set; } = new(WebOutcome.NoConnection, "There is no network.");

        public void Refuse(string reason) => Reply = new(WebOutcome.Unreadable, reason);
    }
}
