using System.Text;
using Kestova.LocalServer;
using Nakama;

namespace Kestova.Services;

/// <summary>
/// Runs the local server inside the game, on the stage's clock, with its state beside the player's save. It starts with the
/// first request and ends with the stage.
/// </summary>
public sealed class InProcessServer
{
    Runner? runner;

    /// <summary>Open sockets listen to it. A list of them would load the client's library for a player who never needs it.</summary>
    internal event Action? Stopped;

    /// <summary>Plays a server that is down: its sockets close and no request gets an answer.</summary>
    public bool IsStopped
    {
        get;
        set
        {
            field = value;
            if (value) Stopped?.Invoke();
        }
    }

    /// <summary>Plays a device without a network.</summary>
    public bool IsOffline { get; set => IsStopped = field = value; }

    public IServerLink GameLink => new Link(this, isCloud: false);

    public IServerLink CloudLink => new Link(this, isCloud: true);

    public Backend Backend => Running.Backend;

    Runner Running
    {
        get
        {
            if (runner is not { Exists: true }) Stage.Current.Root.Add(new Node("Local server") { (runner = new(Stage.Current)) });
            return runner;
        }
    }

    public static WebReply ReplyOf(ServerResponse response) =>
        new(response.Status < 400 ? WebOutcome.Success : WebOutcome.HttpError)
        {
            Status = response.Status,
            Body = Encoding.UTF8.GetBytes(response.Body),
        };

    /// <summary>Runs the action in a later frame, as an answer from the network would. Actions keep their order.</summary>
    internal void Later(Action action) => Running.Later(action);

    async Task<WebReply> Send(WebRequest request, bool isCloud)
    {
        var turn = new TaskCompletionSource();
        Later(turn.SetResult);
        await turn.Task;
        if (IsStopped) return new(WebOutcome.NoConnection, "The local server is stopped.");

        var authorization = request.Headers.FirstOrDefault(static header => header.Name == "Authorization").Value ?? "";
        var (backend, call) = (Backend, new ServerRequest(request.Method, new(request.Address), authorization, request.Body ?? []));

        // Cloud saves happen in the middle of play, where a frame mustn't wait for the disk.
        return ReplyOf(isCloud && Stage.Current.Folders.ArePersistent ? await Task.Run(() => backend.Handle(call)) : backend.Handle(call));
    }

    sealed class Link(InProcessServer server, bool isCloud) : IServerLink
    {
        public Uri Address { get; } = new("http://localhost" + (isCloud ? Backend.CloudPath : "/"));

        public string Key => isCloud ? server.Backend.Keys.SigningPrefix : server.Backend.Keys.ServerKey;

        public bool IsLocal => true;

        public bool IsReachable => !server.IsOffline;

        public Task<WebReply> Send(WebRequest request) => server.Send(request, isCloud);

        public ISocketAdapter CreateSocketAdapter() => new InProcessSocket(server);
    }

    sealed class Runner(Stage stage) : Component
    {
        const double TickSeconds = 2;

        readonly Queue<(int Frame, Action Action)> waiting = [];

        double nextTick;

        public Backend Backend { get; } =
            new(stage.Folders.ArePersistent ? Path.Combine(stage.Folders.Data, "server") : null, () => stage.Clock.UtcNow);

        public void Later(Action action) => waiting.Enqueue((stage.Clock.Frame, action));

        protected override void Update()
        {
            while (waiting.TryPeek(out var next) && next.Frame < stage.Clock.Frame) Log.Guard(waiting.Dequeue().Action, "The local server");
            if (stage.Clock.RealTime < nextTick) return;
            nextTick = stage.Clock.RealTime + TickSeconds;
            Backend.Tick();
        }

        protected override void Destroyed() => Backend.Dispose();
    }
}
