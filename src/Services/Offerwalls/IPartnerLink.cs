namespace Kestova.Services;

/// <summary>The offerwall partner's account link, with screens of its own that cover the game.</summary>
public interface IPartnerLink
{
    event Action<PartnerStatus>? StatusChanged;

    event Action? LinkCompleted;

    event Action<PartnerScreen>? ScreenPresented;

    event Action<PartnerScreen>? ScreenDismissed;

    /// <summary>A grant may be delivered more than once.</summary>
    event Action<PartnerGrant>? RewardGranted;

    PartnerStatus Status { get; }

    bool CanShow(PartnerScreen screen);

    void Initialize(string accountId);

    void Show(PartnerScreen screen);

    /// <summary>Asks for the grants of a linked player.</summary>
    void FetchNotifications();
}

public enum PartnerStatus
{
    NotInitialized,
    Eligible,
    Linked,
    NotAvailable,
    Blocked,
    Disabled,
}

public enum PartnerScreen
{
    Linking,
    RewardHub,
    Offer,
}

/// <summary>A milestone that the player has reached with the partner.</summary>
/// <param name="Timestamp">As the partner wrote it, which may not be a date.</param>
public sealed record PartnerGrant(string Id, string Timestamp);
