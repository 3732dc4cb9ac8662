using System.Globalization;
using System.Text.Json.Serialization;
using Kestova.Game.Economy;
using Kestova.Game.Social;

namespace Kestova.Game.Mail;

/// <summary>The stored form of a letter. Its fields have the names that the server uses.</summary>
public sealed class Letter : ILetter
{
    /// <summary>The server hasn't confirmed yet that it was read.</summary>
    public bool dirty;

    public bool deleted;

    /// <summary>Only gifts from the schedule have one.</summary>
    public string? uniqueId;

    public string? l_id;

    /// <summary>The sender's id; on a reward letter, the text key of what has sent it.</summary>
    public string from = "";

    public string message = "";
    public int energy;
    public int coins;
    public int gems;

    /// <summary>In milliseconds since 1970; negative for "now".</summary>
    public long date;

    /// <summary>In milliseconds since 1970; negative for "never".</summary>
    public long expiration;

    public bool read;

    /// <summary>The sender's name, or the text key of the title.</summary>
    public string name = "";

    public List<ItemPack>? items;
    public bool can_expire = true;
    public LetterKind k;

    /// <summary>The server was asked to delete it. If it is gone there and the answer never came, its attachments are still owed.</summary>
    public bool deleteRequested;

    [JsonIgnore]
    public string id =>
        !string.IsNullOrEmpty(l_id) ? l_id : IsGift ? uniqueId! : date == 0 ? "" : date.ToString(CultureInfo.InvariantCulture);

    [JsonIgnore] public string userIdFrom => from;
    [JsonIgnore] public string userNameFrom => name;
    [JsonIgnore] public string text => message;
    [JsonIgnore] public int energyAttached => energy;
    [JsonIgnore] public int coinsAttached => coins;
    [JsonIgnore] public int gemsAttached => gems;
    [JsonIgnore] public List<ItemPack> itemsAttached => items ?? [];
    [JsonIgnore] public bool markedAsRead => read;
    [JsonIgnore] public bool canExpire => can_expire;
    [JsonIgnore] public LetterKind kind => k;
    [JsonIgnore] public bool hasItems => items is [_, ..];
    [JsonIgnore] public bool hasAttachments => energy > 0 || coins > 0 || gems > 0 || hasItems;
    [JsonIgnore] public DateTime dateReceived => date < 0 ? Stage.Current.Clock.Now : ToDate(date);
    [JsonIgnore] public DateTime dateExpired => can_expire && expiration < 0 ? DateTime.MaxValue : ToDate(expiration);

    internal bool IsGift => !string.IsNullOrEmpty(uniqueId);

    /// <summary>A letter from the game itself, whose texts are keys.</summary>
    public static Letter Create(LetterKind kind, string title, string sender, string body, DateTime dateUtc, TimeSpan lifetime) => new()
    {
        k = kind,
        name = title,
        from = sender,
        message = body,
        date = (long)dateUtc.TotalMilliseconds(utc: true),
        expiration = (long)Stage.Current.Clock.UtcNow.After(lifetime).TotalMilliseconds(utc: true),
    };

    public long GetExpirationMilliseconds() => expiration;

    /// <summary>Older saves have energy letters without a kind.</summary>
    public void Validate()
    {
        if (k is LetterKind.Default && energy > 0) k = LetterKind.Energy;
    }

    /// <summary>Takes over what the server has, except that a reading which it hasn't heard of yet stays.</summary>
    public void SetRemote(ISocialLetter remote)
    {
        (l_id, k, from, name, message) = (remote.id, remote.kind, remote.userIdFrom, remote.userNameFrom, remote.text);
        (energy, coins, gems, items) = (remote.energyAttached, remote.coinsAttached, remote.gemsAttached, remote.itemsAttached);
        date = (long)remote.dateReceived.TotalMilliseconds(utc: false);
        (expiration, can_expire) = (remote.GetExpirationMilliseconds(), remote.canExpire);
        read = remote.markedAsRead || (dirty && read);
    }

    public override string ToString() => $"{date} {name} {message}";

    static DateTime ToDate(long milliseconds) => DateTimeExtensions.UnixTimeStampMillisecondsToDateTime(milliseconds);
}
