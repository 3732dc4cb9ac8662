namespace Kestova.Ads;

/// <summary>The registry of all ad units. It makes one <see cref="IImpression"/> per request, and raises the game-wide ad events.</summary>
public static class Ads
{
    static readonly List<IRewardedVideo> rewardedVideo = [];
    static readonly List<IAuctionable> auctionables = [];
    static readonly List<IInterstitial> interstitial = [];
    static readonly List<IBanner> banners = [];
    static readonly List<IBanner> customBanners = [];

    /// <summary>An ad is about to cover the game.</summary>
    public static event Action? onShow;

    /// <summary>A request has ended, whether or not anything was shown.</summary>
    public static event Action? onHidden;

    public static event Action? onCompletedInterstitial;

    public static event Action? onCompletedRewarded;

    /// <summary>An ad has earned its revenue.</summary>
    public static event Action<AdImpressionData>? onImpressionSuccess;

    public static event Action<AdImpressionData>? onAdLoaded;

    public static event Action<AdImpressionData>? onAdClicked;

    public enum ImpressionState
    {
        /// <summary>No unit is registered.</summary>
        None,
        Ready,

        /// <summary>A unit is loading.</summary>
        NotReady,
        NoFill,
        NoConnection,
        Closed,
    }

    /// <summary>Whether the mediation can be reached, which a local one always can.</summary>
    public static bool internetAvailable() => ApplicationValues.internetAvailable || !ApplovinHelper.Sdk.NeedsNetwork;

    public static void Add(IRewardedVideo item, bool addAsFirst) => Add(rewardedVideo, item, addAsFirst);

    public static void Add(IInterstitial item, bool addAsFirst) => Add(interstitial, item, addAsFirst);

    public static void Add(IAuctionable item, bool addAsFirst) => Add(auctionables, item, addAsFirst);

    public static void Add(IBanner item, bool addAsFirst) => Add(banners, item, addAsFirst);

    public static void AddCustom(IBanner item, bool addAsFirst) => Add(customBanners, item, addAsFirst);

    public static IImpression GetRewardedVideo(string placement) =>
        Announce(new ImpressionRewardedVideo(placement, rewardedVideo), static () => onCompletedRewarded.Raise());

    public static IImpression GetInterstitial(string adUnitKey) =>
        Announce(new ImpressionInterstitial(adUnitKey, interstitial), static () => onCompletedInterstitial.Raise());

    /// <summary>A rewarded ad of whichever format bids most. Unlike <see cref="RewardedAd"/>, it asks no rules and no limits.</summary>
    public static IImpression GetAuctionable(string placement) =>
        Announce(new ImpressionAuction(placement, auctionables), static () => onCompletedRewarded.Raise());

    public static IImpression GetBanner(string adUnitKey) => AnnounceEnd(new ImpressionBanner(adUnitKey, banners));

    public static IImpression GetBannerCustom(string adUnitKey) =>
        AnnounceEnd(new ImpressionBannerCustom(adUnitKey, customBanners).OnShow(RaiseShow));

    public static IImpression BindFullscreenOverlay(IImpression impression)
    {
        // A request that shows nothing must not end the overlay of another one.
        var isOpen = false;
        return impression.OnShow(Begin).OnCompleted(End).OnFailed(_ => End());

        void Begin()
        {
            isOpen = true;
            InterruptiveOverlay.Begin();
        }

        void End()
        {
            if (isOpen) InterruptiveOverlay.End();
        }
    }

    public static ImpressionState GetAvailabilityInterstitialState() => StateOf(interstitial);

    public static ImpressionState GetAvailabilityRewardedState() => StateOf(rewardedVideo);

    public static ImpressionState GetAvailabilityAuctionableState() => StateOf(auctionables);

    public static bool GetAvailabilityInterstitial() => interstitial.Exists(static unit => unit.isAvailable);

    public static bool GetAvailabilityRewardedVideo() => StateOf(rewardedVideo) is ImpressionState.Ready;

    public static bool GetAvailabilityAuctionable() => StateOf(auctionables) is ImpressionState.Ready;

    public static bool GetAvailabilityBanner() => banners.Exists(static banner => banner.isAvailable);

    public static bool GetAvailabilityBannerCustom() => customBanners.Exists(static banner => banner.isAvailable);

    public static void OnImpressionSuccess(AdImpressionData data) => onImpressionSuccess.Raise(data);

    public static void OnAdLoaded(AdImpressionData data)
    {
        AdCrashReport.AddReport(AdCrashReport.ReportType.ad_loaded, data);
        onAdLoaded.Raise(data);
    }

    public static void OnAdClicked(AdImpressionData data) => onAdClicked.Raise(data);

    /// <summary>Ends all ads that come unasked. Rewarded ones stay.</summary>
    public static void DisableAds()
    {
        interstitial.Clear();
        foreach (var banner in banners.Concat(customBanners)) banner.Dispose();
        banners.Clear();
        customBanners.Clear();
    }

    /// <summary>Forgets all listeners and all units; the next start registers its own.</summary>
    public static void ResetAll()
    {
        onShow = onHidden = onCompletedInterstitial = onCompletedRewarded = null;
        onImpressionSuccess = onAdLoaded = onAdClicked = null;
        DisableAds();
        rewardedVideo.Clear();
        auctionables.Clear();
    }

    internal static void RaiseShow() => onShow.Raise();

    internal static void RaiseHidden() => onHidden.Raise();

    static void Add<T>(List<T> list, T item, bool addAsFirst) => list.Insert(addAsFirst ? 0 : list.Count, item);

    static IImpression Announce(IImpression impression, Action completed) =>
        BindFullscreenOverlay(AnnounceEnd(impression.OnShow(RaiseShow)).OnCompleted(completed));

    static IImpression AnnounceEnd(IImpression impression) => impression.OnCompleted(RaiseHidden).OnFailed(static _ => RaiseHidden());

    static ImpressionState StateOf(IReadOnlyList<IFullscreenUnit> units)
    {
        if (units.Count == 0) return ImpressionState.None;
        if (!internetAvailable()) return ImpressionState.NoConnection;
        if (units.Any(static unit => unit.isAvailable)) return ImpressionState.Ready;
        return units.Any(static unit => unit.isLoading) ? ImpressionState.NotReady : ImpressionState.NoFill;
    }
}
