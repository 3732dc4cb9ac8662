namespace Kestova.LocalServer;

/// <summary>
/// Accounts, teams, chat, energy requests and letters. One request runs at a time, and whatever it changes is on the disk
/// before its answer or any of its messages leaves, so a server that is stopped has never promised what it forgets.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>The most bytes of a request or a socket message.</summary>
    public const int LargestRequest = 32 * 1024;

    readonly Lock access = new();
    readonly StateFile<ServerState> file;
    readonly Realtime realtime = new();
    readonly Villagers villagers = new();
    readonly World world;
    readonly Sessions sessions;
    readonly Routes routes;

    internal GameServer(string? folder, ServerKeys keys, Func<DateTime> utcNow)
    {
        file = new(folder, "game.json");
        world = new(realtime, utcNow) { State = file.Read() ?? villagers.Seed(utcNow()) };
        sessions = new(keys, world);
        routes = new(world, sessions);
        file.Write(world.State);
    }

    internal ServerResponse Handle(ServerRequest request)
    {
        if (request.Body.Length > LargestRequest) throw Refusal.TooLarge();
        return ServerResponse.Json(Transact(() => routes.Answer(request), changes: request.Method != "GET"));
    }

    /// <summary>Opens a realtime connection for the session in the address; none when that isn't valid or has too many already.</summary>
    /// <param name="send">Takes each message for the client, in order. It must not block.</param>
    public Connection? Connect(Uri address, Action<string> send)
    {
        var query = System.Web.HttpUtility.ParseQueryString(address.Query);
        var isOnline = bool.TryParse(query["status"], out var status) && status;
        return Transact(
            () => sessions.FindPlayer(query["token"] ?? "") is { } player ? realtime.Open(player.Id, isOnline, send) : null,
            changes: false);
    }

    public void Receive(Connection connection, ReadOnlyMemory<byte> message) =>
        Transact(() => realtime.Answer(connection, message, world), changes: false);

    public void Disconnect(Connection connection) => Transact(() => realtime.Close(connection), changes: false);

    /// <summary>Changes the state from outside of any session, as an operator or a partner's server does.</summary>
    public void Change(Action<World> change) => Transact(() => change(world), changes: true);

    public void Dispose()
    {
        lock (access) file.Dispose();
    }

    internal void Tick()
    {
        lock (access)
        {
            if (villagers.HaveWork(world)) Change(villagers.Act);
        }
    }

    void Transact(Action work, bool changes) => Transact(() => { work(); return true; }, changes);

    /// <param name="changes">Whether the work may change the state. It can still find that it hasn't; see <see cref="World.HasChanged"/>.</param>
    T Transact<T>(Func<T> work, bool changes)
    {
        lock (access)
        {
            try
            {
                world.HasChanged = changes;
                var result = work();
                if (world.HasChanged) file.Write(world.State);
                realtime.Flush();
                return result;
            }
            catch (Exception exception) when (exception is not Refusal)
            {
                // A refusal comes before any change; anything else may have left half of one.
                world.State = file.LastWritten ?? world.State;
                realtime.Discard();
                throw;
            }
        }
    }
}
