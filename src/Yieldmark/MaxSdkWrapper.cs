namespace Kestova.AdRevenue;

/// <summary>All that the library needs of an ad mediation that somebody else has initialised.</summary>
public interface IMaxSdkWrapper
{
    IFullscreenAds Interstitial { get; }

    IFullscreenAds Rewarded { get; }

    string? CountryCode { get; }

    void SetUserId(string userId);
}

public sealed class MaxSdkWrapper(IAdMediation mediation) : IMaxSdkWrapper
{
    public IFullscreenAds Interstitial => mediation.Interstitial;

    public IFullscreenAds Rewarded => mediation.Rewarded;

    public string? CountryCode => mediation.CountryCode;

    public void SetUserId(string userId) => mediation.SetUserId(userId);
}
