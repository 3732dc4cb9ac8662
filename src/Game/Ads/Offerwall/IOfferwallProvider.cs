namespace Kestova.Ads;

/// <summary>An offerwall service as the <see cref="OfferwallManager"/> sees it. Texts that events carry are placement ids, unless they say otherwise.</summary>
public interface IOfferwallProvider : IDisposable
{
    event Action<string>? onOpened;

    event Action<string>? onClosed;

    /// <summary>The service has given up these credits, which must now be paid as gems.</summary>
    event Action<OfferwallReward>? onRewardCredited;

    /// <summary>Raised with the placement and the error.</summary>
    event Action<string, string>? onShowFailed;

    /// <summary>Raised with the user id that the service has accepted.</summary>
    event Action<string>? onUserIdApplied;

    void Initialize();

    void SetUserId(string userId);

    void Open(string placementId);

    void RefreshCredits();
}

public readonly record struct OfferwallReward(string placementId, int credits);
