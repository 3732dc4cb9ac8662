using Kestova.Services;

namespace Kestova.Ads;

/// <summary>An interstitial is complete when it is closed, however early.</summary>
public abstract class InterstitialUnit(IAdSupply supply) : FullscreenUnit(supply, LAST_REVENUE), IInterstitial
{
    const string LAST_REVENUE = "InterstitialApplovin.LAST_REVENUE";

    protected override void HandleClosed(AdInfo? ad)
    {
        RecordClosed(ad);
        Complete();
    }

    /// <summary>Some networks report a failure for an ad that was seen and paid for.</summary>
    protected override void HandleShowFail(AdError? error, AdInfo? ad)
    {
        if (ad is { Revenue: > 0 }) HandleClosed(ad);
        else Fail(closed: false);
    }
}
