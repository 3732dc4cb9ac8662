using Nakama;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

/// <summary>
/// One realtime socket that restores itself until it is closed: at once when it is lost, then after 2, 4, ... 30 seconds, and
/// anew after a long pause. Its events are raised on the main thread.
/// </summary>
sealed class SocialSocket
{
    const int FirstTimeoutSeconds = 10, LaterTimeoutSeconds = 30;
    const float BackOffStep = 2, LongestBackOff = 30, LongestResumeDelay = 3;

    static readonly TimeSpan longPause = TimeSpan.FromMinutes(2);

    readonly string id;
    readonly ServerSession server;
    readonly bool appearsOnline;
    readonly Func<ISocket, Task>? connectBody;

    ISocket? socket;
    Task<Result>? connectionTask;
    Tween? delayTween;
    float timeToReconnect;
    DateTime? appPauseTime;
    bool isReady, isClosed;

    /// <param name="connectBody">Runs after each connect, to join a chat for example. The attempt fails when it throws.</param>
    public SocialSocket(string id, ServerSession server, bool appearsOnline, Func<ISocket, Task>? connectBody = null)
    {
        (this.id, this.server, this.appearsOnline, this.connectBody) = (id, server, appearsOnline, connectBody);
        EngineEventsHelper.onApplicationPaused.Add(OnAppPaused);
        EngineEventsHelper.onApplicationUnpaused.Add(OnAppUnpaused);
    }

    public event Action<IApiChannelMessage>? OnReceivedChannelMessage;

    public event Action<IApiNotification>? OnReceivedNotification;

    public bool isConnected => isReady && socket is { IsConnected: true };

    /// <summary>Connects now, or shares the attempt that is under way. The task never fails.</summary>
    public Task<Result> Connect()
    {
        if (isConnected || isClosed) return Task.FromResult(isClosed ? new(ResultCode.FailureServer) : Result.Success);
        if (connectionTask is { IsCompleted: false }) return connectionTask;
        return connectionTask = Attempt(connectionTask is null ? FirstTimeoutSeconds : LaterTimeoutSeconds);
    }

    /// <summary>Replaces a connection that may be dead without knowing.</summary>
    public void Reconnect()
    {
        isReady = false;
        TryRestoreConnection();
    }

    public void Close()
    {
        isClosed = true;
        delayTween?.Stop();
        EngineEventsHelper.onApplicationPaused.Remove(OnAppPaused);
        EngineEventsHelper.onApplicationUnpaused.Remove(OnAppUnpaused);
        Discard();
    }

    async Task<Result> Attempt(int timeoutSeconds)
    {
        delayTween?.Stop();
        Discard();
        try
        {
            if (!server.Link.IsReachable) throw new HttpRequestException("There is no network.");
            await server.RenewIfExpiring();
            var opened = socket = CreateSocket();
            await opened.ConnectAsync(server.Required, appearsOnline, timeoutSeconds);
            if (connectBody is not null && !isClosed) await connectBody(opened);
            if (isClosed || !opened.IsConnected) throw new HttpRequestException("The socket has closed again.");

            Log.Info("OnSocketConnected: " + id);
            (isReady, timeToReconnect) = (true, 0);
            return Result.Success;
        }
        catch (Exception error)
        {
            // The error's text stays out of the log: it may hold the socket's address, and so the token.
            Discard();
            timeToReconnect = Math.Min(timeToReconnect + BackOffStep, LongestBackOff);
            if (!isClosed) delayTween = Motions.After(timeToReconnect, TryRestoreConnection);
            return new(SocialClientNakama.CodeOf(error));
        }
    }

    /// <summary>Each attempt gets a new socket, so that what an old one still reports can be told apart and ignored.</summary>
    ISocket CreateSocket()
    {
        var created = Socket.From(server.Client, server.Link.CreateSocketAdapter());
        var mainThread = Stage.Current.MainThread;
        created.ReceivedChannelMessage += message => Post(() => OnReceivedChannelMessage.Raise(message));
        created.ReceivedNotification += notification => Post(() => OnReceivedNotification.Raise(notification));
        created.Closed += _ => Post(() => OnLost("OnSocketClosed: "));
        created.ReceivedError += _ => Post(() => OnLost("OnReceivedError: "));
        return created;

        void Post(Action action) => mainThread.Post(() =>
        {
            if (socket == created) action();
        });
    }

    void OnLost(string how)
    {
        Log.Info(how + id);
        if (appPauseTime is null) TryRestoreConnection();
    }

    void TryRestoreConnection() => _ = Connect();

    void OnAppPaused() => appPauseTime = Stage.Current.Clock.UtcNow;

    /// <summary>After a long pause a connection may be dead without knowing. The delay keeps players from coming all at once.</summary>
    void OnAppUnpaused()
    {
        var wasLong = Stage.Current.Clock.UtcNow - appPauseTime >= longPause;
        appPauseTime = null;
        if (!wasLong)
        {
            TryRestoreConnection();
            return;
        }

        delayTween?.Stop();
        delayTween = Motions.After(Stage.Current.RandomSource.Range(0, LongestResumeDelay), Reconnect);
    }

    async void Discard()
    {
        var old = socket;
        (socket, isReady) = (null, false);
        try
        {
            if (old is { IsConnected: true }) await old.CloseAsync();
        }
        catch (Exception error)
        {
            Log.Info($"The socket {id} didn't close cleanly: {error.GetType().Name}");
        }
    }
}
