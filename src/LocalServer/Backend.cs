namespace Kestova.LocalServer;

/// <summary>
/// The game server and the cloud saves behind one address. It knows no transport: the game calls it inside the process, and
/// the server program calls it for HTTP requests. Each half is loaded by its first request. Any thread may use it.
/// </summary>
public sealed class Backend : IDisposable
{
    /// <summary>The path under which the cloud saves answer.</summary>
    public const string CloudPath = "/cloud/";

    readonly Lazy<GameServer> game;
    readonly Lazy<CloudSaveServer> cloud;
    readonly Lock cloudAccess = new();

    bool isDisposed;

    /// <param name="folder">Where the state is kept; none to keep it in memory.</param>
    /// <exception cref="UnusableFolderException">The folder can't be used.</exception>
    public Backend(string? folder, Func<DateTime> utcNow)
    {
        Keys = ServerKeys.ReadOrCreate(folder);
        game = new(() => new(folder, Keys, utcNow));
        cloud = new(() => new(folder, Keys, utcNow));
    }

    public ServerKeys Keys { get; }

    public GameServer Game => game.Value;

    public ServerResponse Handle(ServerRequest request) => ServerResponse.Of(() =>
    {
        if (!request.Address.AbsolutePath.StartsWith(CloudPath, StringComparison.Ordinal)) return Game.Handle(request);
        lock (cloudAccess) return isDisposed ? throw new Refusal(503, "The server has stopped.") : cloud.Value.Handle(request);
    });

    /// <summary>Lets the villagers do what is due. Call it every few seconds.</summary>
    public void Tick()
    {
        if (game.IsValueCreated) Game.Tick();
    }

    public void Dispose()
    {
        if (game.IsValueCreated) Game.Dispose();
        lock (cloudAccess)
        {
            isDisposed = true;
            if (cloud.IsValueCreated) cloud.Value.Dispose();
        }
    }
}
