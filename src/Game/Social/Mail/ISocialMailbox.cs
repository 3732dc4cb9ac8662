using Kestova.Game.Economy;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

/// <summary>The player's letters on the game server.</summary>
public interface ISocialMailbox
{
    void Load(int size, Action<Result, List<ISocialLetter>?>? complete);

    void Delete(ISocialLetter letter, Action<Result>? complete);

    /// <param name="expiration">How long the letter stays from now on; none to leave its expiry as it is.</param>
    void Read(ISocialLetter letter, TimeSpan? expiration, Action<Result, ISocialLetter?>? complete);
}

/// <summary>A letter with what is attached to it. Its dates are in local time.</summary>
public interface ISocialLetter
{
    string id { get; }

    string userIdFrom { get; }

    string userNameFrom { get; }

    string text { get; }

    int energyAttached { get; }

    int coinsAttached { get; }

    int gemsAttached { get; }

    List<ItemPack> itemsAttached { get; }

    bool markedAsRead { get; }

    bool canExpire { get; }

    DateTime dateReceived { get; }

    DateTime dateExpired { get; }

    LetterKind kind { get; }

    /// <summary>Since 1970 in universal time; negative for "never".</summary>
    long GetExpirationMilliseconds();
}

/// <summary>The numbers are stored and sent.</summary>
public enum LetterKind
{
    Default,
    Energy,
    Welcome,
    Rewards,
    JoinFacebook,
    CrossPromo,
    JoinInstagram,
    ScheduledGift,
    FacebookGift,
    Support,
    Purchase,
}
