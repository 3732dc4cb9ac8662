using Kestova.AdRevenue;
using Kestova.Services;

namespace Kestova.Ads;

public sealed class YieldmarkRewardedAdapter() : RewardedUnit(
    new YieldmarkSupply(Yieldmark.Rewarded, Yieldmark.GetBestRewardedAdInfo, static placement => Yieldmark.ShowBestRewarded(placement)));

public sealed class YieldmarkInterstitialAdapter() : InterstitialUnit(
    new YieldmarkSupply(Yieldmark.Interstitial, Yieldmark.GetBestInterstitialAdInfo, static placement => Yieldmark.ShowBestInterstitial(placement))),
    IAuctionable;

/// <summary>All of the maximiser's units of one format, as if they were one.</summary>
sealed class YieldmarkSupply : IAdSupply
{
    readonly Func<AdInfo?> getBest;
    readonly Func<string, bool> showBest;

    /// <summary>Until its first load has ended, the maximiser may still be starting, and logs every question.</summary>
    bool sdkReady;

    public YieldmarkSupply(AdEvents events, Func<AdInfo?> getBest, Func<string, bool> showBest)
    {
        (Events, this.getBest, this.showBest) = (events, getBest, showBest);
        events.OnAdLoadedEvent += (_, _) => sdkReady = true;
        events.OnAdLoadFailedEvent += (_, _) => sdkReady = true;
    }

    public AdEvents Events { get; }

    public bool IsReady => Best is not null;

    public bool IsLoading => !IsReady;

    public double Bid => Math.Max(0, Best?.Revenue ?? 0);

    AdInfo? Best => sdkReady ? getBest() : null;

    public bool Owns(string unit) => true;

    public bool Show(string placement) => showBest(placement);

    /// <summary>The maximiser reloads its units by itself.</summary>
    public void Refill()
    {
    }
}
