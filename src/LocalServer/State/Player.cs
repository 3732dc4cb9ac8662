using System.Text.Json.Serialization;

namespace Kestova.LocalServer;

public sealed class Player
{
    public required string Id { get; init; }

    /// <summary>The digest of the custom id. A villager has none, so nobody can sign in as one.</summary>
    public string? Login { get; init; }

    public required string UserName { get; init; }

    public string DisplayName { get; set; } = "";

    public int Level { get; set; }

    public int Helps { get; set; }

    public EnergyRequest? EnergyRequest { get; set; }

    /// <summary>The oldest first.</summary>
    public List<Letter> Letters { get; init; } = [];

    /// <summary>The notifications that are listed until a function removes them.</summary>
    public List<Notification> Notifications { get; init; } = [];

    /// <summary>What functions remember about the player, under keys of their own.</summary>
    public Dictionary<string, string> Records { get; init; } = [];

    public bool IsVillager => Login is null;

    public string Name => DisplayName.Length > 0 ? DisplayName : UserName;

    /// <summary>Removes the oldest records of a kind, so that one more makes no more than the limit.</summary>
    public void MakeRoom(string keyPrefix, int limit, Func<string, DateTimeOffset> timeOf)
    {
        var records = Records.Where(record => record.Key.StartsWith(keyPrefix, StringComparison.Ordinal));
        foreach (var (key, _) in records.OrderByDescending(record => timeOf(record.Value)).Skip(limit - 1).ToList()) Records.Remove(key);
    }
}

/// <param name="MaxHelps">Kept on disk under its earlier name, since servers in use have such files.</param>
public sealed record EnergyRequest(string MessageId, DateTimeOffset Time, [property: JsonPropertyName("MostHelps")] int MaxHelps, int CooldownSeconds)
{
    public List<string> Helpers { get; init; } = [];

    public bool IsComplete => Helpers.Count >= MaxHelps;

    /// <summary>Whether the player has to wait with the next one. A time ahead of now was stored while the clock was wrong, and doesn't count.</summary>
    public bool IsCoolingDown(DateTimeOffset now) => Time <= now && now < Time.AddSeconds(CooldownSeconds);
}

public sealed record Notification(string Id, NotificationCode Code, string Content, DateTimeOffset Time);

public enum NotificationCode
{
    Default = 101,
    Accepted,
    Declined,
    Ban,
    NewLetter,
    TeamDeleted,
    OfferwallReward,
    WebShopPurchase,
}
