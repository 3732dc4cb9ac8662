/*
 * Brings up the mediation first and the maximiser on top of it. Start calls InitializeYieldmark
 * directly if the mediation is ready, or leaves it to the Initialized event. ResetAll has an
 * effect only after Start has stored the reset action.
 */
using Kestova.AdRevenue;
using Kestova.Game.Platform;

namespace Kestova.Ads;

/// <summary>Starts the maximiser as soon as the mediation is ready.</summary>
static class YieldmarkStartup
{
    /// <summary>Set only once the maximiser is used, so that a reset doesn't load its library.</summary>
    static Action? reset;

    public static void Start()
    {
        reset = Yieldmark.ResetAll;
        // Returns at once if the mediation was told to start before, so it may be called here
        // whoever came first.
        ApplovinHelper.Init(AdWaterfallSegmentationManager.segmentName);
        if (ApplovinHelper.Sdk.IsInitialized)
        {
            InitializeYieldmark();
            return;
        }
        LogStep("Waiting for MAX SDK before Yieldmark.InitializeAds");
        ApplovinHelper.Sdk.Initialized += InitializeYieldmark;
    }

    public static void ResetAll()
    {
        reset?.Invoke();
        reset = null;
    }

    static void InitializeYieldmark()
    {
        // Keeps a repeated Start or Initialized event from setting up the maximiser twice.
        if (Yieldmark.IsInitialized)
        {
            LogStep("Yieldmark.InitializeAds skipped, already initialized");
            return;
        }

        var settings = ApplovinHelper.Settings;
        // Consent is a function, so each call sees the current state, while the user id and the
        // version are read once, here. A missing address becomes an empty string.
        var config = new YieldmarkAdConfig
        {
            BaseUrl = settings.YieldmarkUrl?.AbsoluteUri ?? "",
            IsReportingAllowed = static () => GDPR.state is GDPR.State.Accepted,
            PackageName = "com.kestova.cobbleford",
            AppVersion = ApplicationValues.version,
            UserId = UserIdentifiers.userId,
            FallbackInterstitialIds = [settings.AuctionUnit, settings.InterstitialUnit],
            FallbackRewardedIds = [settings.RewardedUnit],
        };
        Yieldmark.InitializeAds(new MaxSdkWrapper(ApplovinHelper.Sdk), config, [YieldmarkAdFormat.Interstitial, YieldmarkAdFormat.Rewarded]);
        LogStep(
            $"Yieldmark.InitializeAds called, IsInitialized={Yieldmark.IsInitialized}. "
            + "Unit loading continues asynchronously, see [Yieldmark] Ads initialized");
    }

    static void LogStep(string message) => DebugEx.Log(LogModule.ApplicationLoader, $"[Ads] {message}");
}
