namespace Kestova.LocalServer;

/// <summary>One open socket. A player has one for notifications, on which they appear online, and one for each chat.</summary>
public sealed class Connection
{
    internal Connection(string playerId, bool isOnline, Action<string> send) => (PlayerId, IsOnline, Send) = (playerId, isOnline, send);

    internal string PlayerId { get; }

    internal bool IsOnline { get; }

    internal Action<string> Send { get; }

    /// <summary>The team whose chat was joined.</summary>
    internal string? TeamId { get; set; }
}

/// <summary>The open sockets, and the messages that wait until the request that caused them is saved.</summary>
sealed class Realtime
{
    /// <summary>The game uses two, and a lost one stays open until it is noticed.</summary>
    const int MaxConnectionsOfPlayer = 16;

    readonly List<Connection> connections = [];
    readonly List<(Connection To, string Text)> outbox = [];

    /// <summary>The last notification of each kind that a player has missed, for a client that has lost its socket.</summary>
    readonly Dictionary<string, List<Notification>> backlog = [];

    public Connection? Open(string playerId, bool isOnline, Action<string> send)
    {
        if (connections.Count(connection => connection.PlayerId == playerId) >= MaxConnectionsOfPlayer) return null;

        var connection = new Connection(playerId, isOnline, send);
        connections.Add(connection);
        if (isOnline && backlog.Remove(playerId, out var missed)) missed.ForEach(notification => Queue([connection], Envelope(notification)));
        return connection;
    }

    public void Close(Connection connection) => connections.Remove(connection);

    public void Answer(Connection connection, ReadOnlyMemory<byte> message, World world)
    {
        string? cid = null;
        try
        {
            if (message.Length > GameServer.LargestRequest) throw Refusal.TooLarge();
            var request = Payload.Parse(message);
            cid = request.Text("cid", shortest: 0);
            Queue([connection], request.Has("ping") ? new { cid, pong = new { } } : Join(connection, request["channel_join"], cid, world));
        }
        catch (Refusal refusal)
        {
            Queue([connection], new { cid, error = new { code = refusal.Status, message = refusal.Message } });
        }
    }

    /// <summary>The message's sender gets it even when they have just left, so that their own lists follow.</summary>
    public void Post(Team team, ChatMessage message) => Queue(
        connections.Where(connection => connection.TeamId == team.Id
            && (team.HasMember(connection.PlayerId) || (connection.PlayerId == message.SenderId && message.Code is not MessageCode.Message))),
        new { channel_message = WireFormat.Message(team, message) });

    public void Notify(Player player, Notification notification, bool isListed)
    {
        var sockets = connections.FindAll(connection => connection.PlayerId == player.Id);
        Queue(sockets, Envelope(notification));
        if (isListed || sockets.Any(static connection => connection.IsOnline)) return;
        backlog[player.Id] = [.. backlog.GetValueOrDefault(player.Id, []).Where(older => older.Code != notification.Code), notification];
    }

    public void Flush()
    {
        foreach (var (to, text) in outbox) to.Send(text);
        outbox.Clear();
    }

    public void Discard() => outbox.Clear();

    static object Join(Connection connection, Payload join, string cid, World world)
    {
        var team = world.RequireTeam(join.Text("target"));
        team.Require(world.State.Players[connection.PlayerId], Rank.Member);
        connection.TeamId = team.Id;
        return new { cid, channel = new { id = team.ChannelId, group_id = team.Id } };
    }

    void Queue(IEnumerable<Connection> receivers, object envelope)
    {
        var text = ServerResponse.ToJson(envelope);
        outbox.AddRange(receivers.Select(receiver => (receiver, text)));
    }

    static object Envelope(Notification notification) =>
        new { notifications = new { notifications = new[] { WireFormat.Notification(notification) } } };
}
