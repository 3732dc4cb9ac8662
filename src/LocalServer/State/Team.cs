using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Kestova.LocalServer;

public sealed partial class Team
{
    public required string Id { get; init; }

    public required string CreatorId { get; init; }

    public string Name { get; set; } = "";

    public string Description { get; set; } = "";

    /// <summary>Names the description among the game's texts, for a team of villagers.</summary>
    public string DescriptionKey { get; set; } = "";

    public string Language { get; set; } = "en-US";

    public string Logo { get; set; } = "";

    /// <summary>The level that a player needs to join.</summary>
    public int Level { get; set; }

    public int Size { get; set; }

    public bool IsOpen { get; set; }

    public int Activity { get; set; }

    /// <summary>The sum of the members' levels.</summary>
    public int Score { get; set; }

    /// <summary>The members and those who ask to join, in the order in which they came.</summary>
    public List<Membership> Roster { get; init; } = [];

    public List<string> Bans { get; init; } = [];

    public List<string> Declines { get; init; } = [];

    /// <summary>The oldest first.</summary>
    public List<ChatMessage> Chat { get; init; } = [];

    /// <summary>When one of the team's villagers next says something or asks for energy.</summary>
    public DateTimeOffset NextVillagerTurn { get; set; }

    public string ChannelId => "team." + Id;

    [JsonIgnore]
    public IEnumerable<Membership> Members => Roster.Where(static member => member.Rank is not Rank.Enrollee);

    [JsonIgnore]
    public IEnumerable<Membership> Enrollees => Roster.Where(static member => member.Rank is Rank.Enrollee);

    public bool IsFull => Members.Count() >= Size;

    /// <summary>Names that players can't tell apart are the same. A text too long for a name would take long to compare.</summary>
    public bool IsNamed(string name) =>
        name.Length <= TeamFunctions.LongestName && Visible(Name).Equals(Visible(name), StringComparison.OrdinalIgnoreCase);

    public Membership? Find(string playerId) => Roster.Find(member => member.PlayerId == playerId);

    public bool HasMember(string playerId) => Find(playerId) is { Rank: not Rank.Enrollee };

    /// <summary>Refuses a player who doesn't have this rank or a higher one.</summary>
    public Membership Require(Player player, Rank rank) => Find(player.Id) is { } member && member.Rank <= rank
        ? member
        : throw Refusal.Forbidden($"This takes the rank {rank} in the team.");

    static string Visible(string name) => Invisible().Replace(name, "");

    /// <summary>Format characters, variation selectors and fillers.</summary>
    [GeneratedRegex(@"[\p{Cf}\u034F\u115F\u1160\u17B4\u17B5\u180B-\u180F\u3164\uFE00-\uFE0F\uFFA0]|\uDB40.")]
    private static partial Regex Invisible();
}

public sealed record Membership(string PlayerId, DateTimeOffset Since)
{
    public Rank Rank { get; set; }
}

/// <summary>The highest first; clients read the numbers.</summary>
public enum Rank
{
    Leader,
    CoLeader,
    Member,
    Enrollee,
}
