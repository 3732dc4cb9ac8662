/*
 * Feeds a fullscreen unit from one ad unit of the mediation by keeping a load cycle going. A
 * failed load or a Refill calls RequestAds, which starts WaitAndLoad; its load ends in
 * HandleLoaded or in HandleLoadFailed, and a failure goes round again. The events belong to the
 * whole format, so each handler checks Owns first.
 */
using Kestova.Services;

namespace Kestova.Ads;

public sealed class RewardedVideoApplovin(string id) : RewardedUnit(new MediationSupply(ApplovinHelper.Sdk.Rewarded, id, isInterstitial: false));

public class InterstitialApplovin(string id) : InterstitialUnit(new MediationSupply(ApplovinHelper.Sdk.Interstitial, id, isInterstitial: true));

public sealed class InterstitialApplovinAuction(string id) : InterstitialApplovin(id), IAuctionable;

/// <summary>Keeps one unit of the mediation loaded. After failures it waits 1, 2, 4, … 32 seconds, and it never gives up.</summary>
sealed class MediationSupply : IAdSupply
{
    const int LongestRetry = 32, OfflineRetry = 10;

    readonly IFullscreenAds sdk;
    readonly string id;
    readonly bool isInterstitial;
    /// <summary>
    /// Seconds before the next load. Each wait doubles it for the one after, and a successful load
    /// sets it back to 1.
    /// </summary>
    int retryTime = 1;
    bool isWaiting;

    /// <summary>
    /// The handlers are attached before the first load, so that its outcome can't be missed.
    /// </summary>
    public MediationSupply(IFullscreenAds sdk, string id, bool isInterstitial)
    {
        (this.sdk, this.id, this.isInterstitial) = (sdk, id, isInterstitial);
        sdk.Events.OnAdLoadedEvent += HandleLoaded;
        sdk.Events.OnAdLoadFailedEvent += HandleLoadFailed;
        if (CanLoad) sdk.Load(id);
        else RequestAds();
    }

    public AdEvents Events => sdk.Events;

    public bool IsReady => sdk.IsReady(id);

    /// <summary>
    /// True from the start, because the constructor either loads at once or schedules a load.
    /// </summary>
    public bool IsLoading { get; private set; } = true;

    public double Bid { get; private set; }

    static bool CanLoad => Ads.internetAvailable() && ApplovinHelper.inited;

    public bool Owns(string unit) => unit == id;

    /// <summary>
    /// Returns true without knowing the outcome; a failure arrives later as OnAdDisplayFailedEvent,
    /// which FullscreenUnit handles.
    /// </summary>
    public bool Show(string placement)
    {
        sdk.Show(id, placement);
        return true;
    }

    public void Refill()
    {
        IsLoading = true;
        RequestAds();
    }

    void HandleLoaded(string unit, AdInfo? ad)
    {
        if (Owns(unit)) (IsLoading, Bid, retryTime) = (false, ad?.Revenue ?? 0, 1);
    }

    /// <summary>Reports then say "no fill" of an interstitial, and "not ready" of a rewarded video.</summary>
    void HandleLoadFailed(string unit, AdError? error)
    {
        if (!Owns(unit)) return;
        Log.Info($"No {(isInterstitial ? "interstitial" : "rewarded video")} could be loaded: {error?.LoadFailureInfo ?? error?.Message}");
        IsLoading = !isInterstitial;
        RequestAds();
    }

    void RequestAds()
    {
        // One wait serves all requests made in the meantime, so a Refill during a retry doesn't
        // cause a second load.
        if (isWaiting) return;
        isWaiting = true;
        if (isInterstitial) AdCrashReport.AddReport(AdCrashReport.ReportType.ad_loading, null);
        EngineEventsHelper.StartRoutine(WaitAndLoad());
    }

    IEnumerator<Wait> WaitAndLoad()
    {
        yield return Wait.RealSeconds(retryTime);
        retryTime = Math.Min(2 * retryTime, LongestRetry);
        while (!CanLoad) yield return Wait.RealSeconds(OfflineRetry);
        // Cleared before the load, so that a failure raised within that call can already start the
        // next wait.
        isWaiting = false;
        sdk.Load(id);
    }
}
