/*
 * Maps an HTTP method and path to the object that becomes the answer. The two account calls go
 * straight to the sessions; every other call under v2 first needs a player from the session token,
 * and only then is the rest of its path matched. Handlers read or change the shared world, and
 * several record in world.HasChanged whether they altered it. A call that can't be served leaves
 * as a Refusal.
 */
using System.Collections.Specialized;
using System.Web;

namespace Kestova.LocalServer;

/// <summary>The HTTP calls of the client library that the game makes.</summary>
sealed class Routes(World world, Sessions sessions)
{
    /// <summary>
    /// Caps the answers and also the ids that one request may name.
    /// </summary>
    const int LongestList = 100;

    static readonly object nothing = new();

    /// <summary>Bounds how much of the server's time one player can take from the others.</summary>
    readonly Quota calls = new(300, TimeSpan.FromMinutes(1));

    public object Answer(ServerRequest request)
    {
        // Splitting comes before unescaping, so an escaped slash stays inside its segment:
        // "group/a%2Fb/user" gives "group", "a/b" and "user".
        string[] path = [.. request.Address.AbsolutePath.Split('/', StringSplitOptions.RemoveEmptyEntries).Select(Uri.UnescapeDataString)];
        // The account calls must stand first, because the third pattern matches them too and would
        // demand a session from a client that is only signing in.
        return (request.Method, path) switch
        {
            ("POST", ["v2", "account", "authenticate", "custom"]) => sessions.Authenticate(request),
            ("POST", ["v2", "account", "session", "refresh"]) => sessions.Refresh(request),
            (_, ["v2", .. var rest]) => Answer(sessions.RequirePlayer(request), request, rest),
            _ => throw Refusal.NotFound("call"),
        };
    }

    object Answer(Player player, ServerRequest request, string[] path)
    {
        // Reads are free. The call is charged before its path is matched, so an unknown POST
        // counts too.
        if (request.Method != "GET") calls.Spend(player.Id, world.Now);
        var query = HttpUtility.ParseQueryString(request.Address.Query);
        // A limit of 0 becomes 1 and 500 becomes 100; a missing or unreadable one gives 100.
        var limit = int.TryParse(query["limit"], out var asked) ? Math.Clamp(asked, 1, LongestList) : LongestList;
        return (request.Method, path) switch
        {
            ("POST", ["rpc", var id]) => new { id, payload = Run(id, player, Payload.Parse(request.Body).AsText()) },
            ("GET", ["account"]) => new { user = WireFormat.User(player) },
            ("GET", ["user"]) => new { users = Players(query, "ids").Select(WireFormat.User).ToList() },
            ("GET", ["user", var id, "group"]) => new { user_groups = TeamsOf(id).Take(limit).ToList() },
            ("GET", ["group"]) => new { groups = TeamsNamed(query["name"]).Take(limit).ToList() },
            ("GET", ["group", var id, "user"]) => new { group_users = MembersOf(world.RequireTeam(id)).Take(limit).ToList() },
            ("POST", ["group", var id, "promote"]) => SetRank(player, id, query, Rank.CoLeader),
            ("POST", ["group", var id, "demote"]) => SetRank(player, id, query, Rank.Member),
            ("GET", ["channel", var id]) => new { messages = History(player, id).Take(limit).ToList() },
            ("POST", ["storage"]) => new { objects = ReadStorage(player, Payload.Parse(request.Body)) },
            ("PUT", ["storage", "delete"]) => DeleteStorage(player, Payload.Parse(request.Body)),
            ("GET", ["notification"]) => ListNotifications(player, query["cacheable_cursor"], limit),

            // This server runs no leaderboards or tournaments, and has no store that could confirm a receipt.
            ("GET", ["leaderboard", _] or ["tournament"]) or ("POST", ["iap", ..]) => nothing,
            _ => throw Refusal.NotFound("call"),
        };
    }

    string Run(string function, Player player, string payload)
    {
        // The flag is copied only after the function has returned, so a function that throws
        // leaves it as it was.
        var reply = ServerFunctions.Run(function, world, player, payload);
        world.HasChanged = reply.HasChanged;
        return reply.Text;
    }

    /// <param name="cursor">The last id of the page before. When that notification is gone, the list starts over, so that none is missed.</param>
    static object ListNotifications(Player player, string? cursor, int limit)
    {
        // FindIndex gives -1 for an unknown cursor, so nothing is skipped; a match at index 4
        // skips five entries.
        var page = player.Notifications.Skip(player.Notifications.FindIndex(known => known.Id == cursor) + 1).Take(limit).ToList();
        return new { notifications = page.ConvertAll(WireFormat.Notification), cacheable_cursor = page.LastOrDefault()?.Id ?? "" };
    }

    /// <summary>
    /// Unknown ids are dropped without an error, while an id named twice yields its player twice.
    /// </summary>
    IEnumerable<Player> Players(NameValueCollection query, string name) =>
        (query.GetValues(name) ?? []).Take(LongestList).Select(world.State.Players.GetValueOrDefault).OfType<Player>();

    IEnumerable<object> TeamsOf(string playerId) =>
        from team in world.State.Teams.Values
        let member = team.Find(playerId)
        where member is not null
        select new { @group = WireFormat.Group(team), state = member.Rank };

    IEnumerable<object> TeamsNamed(string? name) => world.State.Teams.Values.Where(team => name is null || team.IsNamed(name)).Select(WireFormat.Group);

    /// <summary>
    /// Lower rank values come first, so a limit cuts off the highest. Everyone on the roster must
    /// exist in Players, or the lookup throws.
    /// </summary>
    IEnumerable<object> MembersOf(Team team) => team.Roster.OrderBy(static member => member.Rank)
        .Select(member => new { user = WireFormat.User(world.State.Players[member.PlayerId]), state = member.Rank });

    object SetRank(Player actor, string teamId, NameValueCollection query, Rank rank)
    {
        // Only players that were found count, so a single unknown id is refused just like none.
        if (Players(query, "user_ids").ToList() is not [var target]) throw Refusal.Invalid("\"user_ids\" must name one player.");
        MemberFunctions.SetRank(world, world.RequireTeam(teamId), actor, target, rank);
        return nothing;
    }

    IEnumerable<object> History(Player player, string channelId)
    {
        // Enumerable.Reverse leaves the stored chat in order, and the limit then keeps its last
        // entries.
        var team = world.RequireChannel(channelId, player);
        return Enumerable.Reverse(team.Chat).Select(message => WireFormat.Message(team, message));
    }

    List<object> ReadStorage(Player player, Payload body)
    {
        // This POST only reads, so there is no change to report.
        world.HasChanged = false;
        return
        [
            .. from id in ObjectIds(player, body)
               where id is ("energy", "request") && player.EnergyRequest is not null
               select new { collection = id.Collection, key = id.Key, user_id = player.Id, value = WireFormat.EnergyRequest(player) },
        ];
    }

    object DeleteStorage(Player player, Payload body)
    {
        var ids = ObjectIds(player, body);
        // All ids are checked before any letter is removed, so one wrong collection refuses the
        // whole call. Ids that match no letter are ignored.
        if (ids.Any(static id => id.Collection != "mailbox")) throw Refusal.Forbidden("Only letters can be deleted.");
        world.HasChanged = player.Letters.RemoveAll(letter => ids.Any(id => id.Key == letter.Id)) > 0;
        return nothing;
    }

    /// <summary>
    /// An absent or empty owner means the caller. One foreign owner refuses the whole list.
    /// </summary>
    static List<(string Collection, string Key)> ObjectIds(Player player, Payload body) => body.List("object_ids", LongestList).ConvertAll(id =>
        id.Text("user_id", shortest: 0) is { Length: > 0 } owner && owner != player.Id
            ? throw Refusal.Forbidden("The object belongs to another player.")
            : (id.Text("collection"), id.Text("key")));
}
