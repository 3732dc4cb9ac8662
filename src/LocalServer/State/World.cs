namespace Kestova.LocalServer;

/// <summary>Everything that the game server keeps on the disk.</summary>
public sealed class ServerState
{
    public required Dictionary<string, Player> Players { get; init; }

    public required Dictionary<string, Team> Teams { get; init; }
}

/// <summary>What server functions work on: the state, the clock, and the ways to reach players.</summary>
public sealed class World
{
    const int KeptMessages = 100, MaxLetters = 100, MaxItemsInLetters = 500;

    static readonly TimeSpan letterLife = TimeSpan.FromDays(14);

    readonly Realtime realtime;
    readonly Func<DateTime> utcNow;

    /// <summary>A stranger who keeps asking to join would have every member's game load the member list again and again.</summary>
    readonly Quota joins = new(20, TimeSpan.FromHours(1));

    internal World(Realtime realtime, Func<DateTime> utcNow) => (this.realtime, this.utcNow) = (realtime, utcNow);

    public required ServerState State { get; set; }

    /// <summary>Whether the request may have changed the state, which must then be written before its answer leaves.</summary>
    internal bool HasChanged { get; set; }

    public DateTimeOffset Now => new(utcNow().Ticks, TimeSpan.Zero);

    public static string NewId() => Guid.NewGuid().ToString();

    public Player RequirePlayer(string id) => State.Players.GetValueOrDefault(id) ?? throw Refusal.NotFound("player");

    public Team RequireTeam(string id) => State.Teams.GetValueOrDefault(id) ?? throw Refusal.NotFound("team");

    /// <summary>The team whose chat this is, if the player is one of its members.</summary>
    public Team RequireChannel(string channelId, Player player) =>
        TeamOf(player) is { } team && team.ChannelId == channelId ? team : throw Refusal.Forbidden("Only members can use a team's chat.");

    public void CountJoin(Player player) => joins.Spend(player.Id, Now);

    public Team? TeamOf(Player player) => State.Teams.Values.FirstOrDefault(team => team.HasMember(player.Id));

    public void Recount(Team team) => team.Score = team.Members.Sum(member => State.Players[member.PlayerId].Level);

    /// <summary>Posts what the chat shows.</summary>
    public ChatMessage Say(Team team, Player author, MessageKind kind, string text = "", string textKey = "") =>
        Post(team, new(NewId(), MessageCode.Message, author.Id, author.Name, WireFormat.MessageContent(author, kind, text, textKey), Now)
        {
            IsNotice = kind is not MessageKind.Default,
        });

    /// <summary>Posts a change of the member list, in the name of the player whom it concerns.</summary>
    public void Announce(Team team, Player player, MessageCode code) => Post(team, new(NewId(), code, player.Id, player.Name, "{}", Now) { IsNotice = true });

    public ChatMessage Post(Team team, ChatMessage message)
    {
        // Notices go first and then the busiest writer's messages, so that a stranger who comes in can't push out what the others wrote.
        if (team.Chat.Count >= KeptMessages)
        {
            team.Chat.Remove(team.Chat.Find(static old => old.IsNotice) ?? team.Chat.GroupBy(static old => old.SenderId).MaxBy(Enumerable.Count)!.First());
        }

        team.Chat.Add(message);
        realtime.Post(team, message);
        return message;
    }

    /// <summary>Replaces a message's content, also for clients that still show one which the history has dropped.</summary>
    public void Update(Team team, ChatMessage message)
    {
        var updated = message with { Code = MessageCode.Update };
        if (team.Chat.FindIndex(old => old.Id == message.Id) is >= 0 and var index) team.Chat[index] = updated;
        realtime.Post(team, updated);
    }

    /// <param name="isListed">Whether it stays in <see cref="Player.Notifications"/>, for a reward that must not get lost.</param>
    public void Notify(Player player, NotificationCode code, string content = "{}", bool isListed = false)
    {
        var notification = new Notification(NewId(), code, content, Now);
        if (isListed) player.Notifications.Add(notification);
        realtime.Notify(player, notification, isListed);
    }

    /// <summary>Refuses letters that players cause when a mailbox is full. The server's own always arrive.</summary>
    public void RequireRoomForLetter(Player to)
    {
        to.Letters.RemoveAll(letter => letter.Expiry <= Now);
        var isFull = to.Letters.Count >= MaxLetters || to.Letters.Sum(static letter => letter.Items.Count) >= MaxItemsInLetters;
        if (isFull) throw new Refusal(429, "The mailbox is full.");
    }

    public void SendLetter(Player to, Letter letter)
    {
        // Villagers never empty a mailbox.
        if (to.IsVillager) return;
        to.Letters.Add(letter with { Time = Now, Expiry = Now + letterLife });
        Notify(to, NotificationCode.NewLetter);
    }
}
