/*
 * Shapes players, teams, messages, notifications and letters into anonymous objects for
 * ServerResponse.ToJson. Their property names become the JSON names, so renaming one changes what
 * clients receive. Some members are JSON written into a text, which a client must parse a second
 * time. The three team shapes share Metadata and LevelText, but pack the metadata differently: as
 * a text, as a nested object, or as a list of UTF-8 byte values.
 */
using System.Globalization;
using System.Text;

namespace Kestova.LocalServer;

/// <summary>
/// The records as clients read them. A team has three spellings, and in each the description field carries the required
/// level, while the real description stands in the metadata.
/// </summary>
static class WireFormat
{
    /// <summary>
    /// The metadata is a text that holds JSON, not a nested object.
    /// </summary>
    public static object User(Player player) => new
    {
        id = player.Id,
        username = player.UserName,
        display_name = player.DisplayName,
        metadata = ServerResponse.ToJson(new { level = player.Level, helps = player.Helps, computer = player.IsVillager }),
    };

    /// <summary>For the calls of the client library.</summary>
    public static object Group(Team team) => new
    {
        id = team.Id,
        creator_id = team.CreatorId,
        name = team.Name,
        lang_tag = team.Language,
        description = LevelText(team),
        avatar_url = team.Logo,
        edge_count = team.Members.Count(),
        max_count = team.Size,
        open = team.IsOpen,
        metadata = ServerResponse.ToJson(Metadata(team)),
    };

    /// <summary>For functions that answer with one team.</summary>
    public static object GroupRecord(Team team) => new
    {
        id = team.Id,
        creatorId = team.CreatorId,
        name = team.Name,
        langTag = team.Language,
        description = LevelText(team),
        avatarUrl = team.Logo,
        edgeCount = team.Members.Count(),
        maxCount = team.Size,
        open = team.IsOpen,
        metadata = Metadata(team),
    };

    /// <summary>For functions that answer with a list.</summary>
    public static object GroupRow(Team team) => new
    {
        id = team.Id,
        creator_id = team.CreatorId,
        name = team.Name,
        lang_tag = team.Language,
        description = LevelText(team),
        avatar_url = team.Logo,
        edge_count = team.Members.Count(),
        max_count = team.Size,
        state = team.IsOpen ? 0 : 1,
        metadata = Array.ConvertAll(Encoding.UTF8.GetBytes(ServerResponse.ToJson(Metadata(team))), static value => (int)value),
    };

    /// <summary>
    /// Serves both the chat history and the live socket, so a message looks the same in either. The
    /// content is passed on as the text it already is.
    /// </summary>
    public static object Message(Team team, ChatMessage message) => new
    {
        channel_id = team.ChannelId,
        message_id = message.Id,
        code = message.Code,
        sender_id = message.SenderId,
        username = message.UserName,
        content = message.Content,
        create_time = TimeText(message.Time),
    };

    /// <summary>
    /// Enums are written as numbers with these serializer options, so a Join appears as 3.
    /// </summary>
    public static string MessageContent(Player author, MessageKind kind, string message = "", string textKey = "") =>
        ServerResponse.ToJson(new { userName = author.Name, message, kind, textKey });

    public static object Notification(Notification notification) =>
        new { id = notification.Id, code = notification.Code, content = notification.Content, create_time = TimeText(notification.Time) };

    /// <summary>
    /// Returns JSON text for a storage value. A player without a request gets an empty object,
    /// though ReadStorage leaves such a player's entry out altogether.
    /// </summary>
    public static string EnergyRequest(Player player) => player.EnergyRequest is not { } request ? "{}" : ServerResponse.ToJson(new
    {
        userId = player.Id,
        date = request.Time.ToUnixTimeMilliseconds(),
        responses = request.Helpers,
        maxResponses = request.MaxHelps,
        cooldownSeconds = request.CooldownSeconds,
    });

    /// <summary>
    /// Times are Unix milliseconds here, unlike the date texts of messages and notifications. The
    /// kind goes out as its number, such as 3 for Rewards.
    /// </summary>
    public static object Letter(Letter letter) => new
    {
        l_id = letter.Id,
        from = letter.From,
        message = letter.Text,
        energy = letter.Energy,
        coins = letter.Coins,
        gems = letter.Gems,
        date = letter.Time.ToUnixTimeMilliseconds(),
        expiration = letter.Expiry.ToUnixTimeMilliseconds(),
        read = letter.IsRead,
        name = letter.SenderName,
        items = letter.Items.ConvertAll(static item => new { s = item.Code, x = item.Amount }),
        can_expire = true,
        k = letter.Kind,
    };

    /// <summary>
    /// Builds a new object on each call, so hiding the declines of an open team leaves the stored
    /// list intact, and they show again once the team is closed.
    /// </summary>
    static object Metadata(Team team) => new
    {
        group_id = team.Id,
        description = team.Description,
        score = team.Score,
        activity = team.Activity,
        bans = team.Bans,

        // Whoever was declined, perhaps by mistake, may come into an open team like everybody else.
        declines = team.IsOpen ? [] : team.Declines,
        descriptionKey = team.DescriptionKey,
    };

    /// <summary>
    /// The level is sent as a text, so 12 becomes "12"; the invariant culture keeps it independent
    /// of the server's regional settings.
    /// </summary>
    static string LevelText(Team team) => team.Level.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The "s" format has neither zone nor fractions, so the time is turned to UTC first and the
    /// "Z" added by hand: 14:30:05.7 at +02:00 ends in "T12:30:05Z".
    /// </summary>
    static string TimeText(DateTimeOffset time) => time.UtcDateTime.ToString("s", CultureInfo.InvariantCulture) + "Z";
}
