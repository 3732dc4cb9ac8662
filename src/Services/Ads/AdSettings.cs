namespace Kestova.Services;

/// <summary>The game's account with the ad mediation. The local mediation needs no key and takes any unit.</summary>
public sealed record AdSettings
{
    public Secret? SdkKey { get; init; }

    public string RewardedUnit { get; init; } = "local-rewarded";

    /// <summary>For the ads that come between two moves of the player.</summary>
    public string InterstitialUnit { get; init; } = "local-interstitial";

    /// <summary>For the interstitials that bid against rewarded videos.</summary>
    public string AuctionUnit { get; init; } = "local-auction";

    /// <summary>The backend of the ad-revenue maximiser. Without one it works with the units above and reports nothing.</summary>
    public Uri? YieldmarkUrl { get; init; }

    /// <summary>Without one, every request for a banner fails.</summary>
    public string BannerUnit { get; init; } = "";
}
