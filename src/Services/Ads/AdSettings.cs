namespace Kestova.Services;

/// <summary>The game's account with the ad mediation. The local mediation takes any key and any unit.</summary>
public sealed record AdSettings
{
    public string SdkKey { get; init; } = "local";

    public string RewardedUnit { get; init; } = "local-rewarded";

    /// <summary>For the ads that come between two moves of the player.</summary>
    public string InterstitialUnit { get; init; } = "local-interstitial";

    /// <summary>For the interstitials that bid against rewarded videos.</summary>
    public string AuctionUnit { get; init; } = "local-auction";

    /// <summary>The backend of the ad-revenue maximiser. Without one it works with the units above and reports nothing.</summary>
    public string YieldmarkUrl { get; init; } = "";

    /// <summary>Keeps the key out of the log.</summary>
    public override string ToString() => nameof(AdSettings);
}
