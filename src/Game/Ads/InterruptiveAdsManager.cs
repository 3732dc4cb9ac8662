using Kestova.Game.Values;

namespace Kestova.Ads;

/// <summary>Shows ads that nobody asked for, between two moves of the player. By default the remote values allow none.</summary>
public static class InterruptiveAdsManager
{
    const string INTERRUPTIVE_ADS_KEY = "interruptive_ads";
    const string SIGNAL_COMPLETED_INTERSTITIAL = "completed_interstitial";

    static Config[] configs = [];
    static DateTime lastAdsTime;
    static bool isRewardAuctionActive;

    public static bool enabled => configs.Length > 0;

    /// <summary>The first ad of a run waits one cooldown from here.</summary>
    public static void Init()
    {
        lastAdsTime = Stage.Current.Clock.Now;
        Ads.onCompletedInterstitial += CompletedInterstitial;
        Ads.onCompletedRewarded += CompletedRewarded;
        ApplovinHelper.Sdk.Interstitial.Events.OnAdDisplayedEvent += static (_, _) => CompletedInterstitial();
        ApplovinHelper.Sdk.Rewarded.Events.OnAdDisplayedEvent += static (_, _) => CompletedRewarded();
        configs = FlexValues.GetObject<Config[]>(INTERRUPTIVE_ADS_KEY, JsonUtil.SerializerMode.FastWithWrapper) ?? [];
        Dispatcher.Subscribe(AdsManager.ADS_FAILED, static _ => isRewardAuctionActive = false);
    }

    /// <param name="placement">What the player has just done: "merge" or "order_completed".</param>
    public static void TryShow(string placement)
    {
        if (!enabled || AdsInitializer.HasNoAds || InterruptiveOverlay.isActive) return;
        if (Array.Find(configs, config => config?.Serves(placement, ProfileStorage.numLevels) is true) is not { queue.Length: > 0 } rule) return;
        if (Stage.Current.Clock.Now < lastAdsTime.AddSeconds(rule.cooldown)) return;

        var impression =
            rule.queue[rule.queueIndex % rule.queue.Length] is "rv" ? Ads.GetRewardedVideo(placement) : Ads.GetInterstitial(placement);
        if (!impression.available) return;
        AdsManager.SetInterruptiveAdsPlacement(placement);
        impression.OnCompleted(() => rule.queueIndex++).Start();
    }

    /// <summary>An interstitial that wins the coming auction is one that the player asked for.</summary>
    public static void SetRewardAuctionActive() => isRewardAuctionActive = true;

    public static void ResetAll() => (configs, lastAdsTime, isRewardAuctionActive) = ([], default, false);

    static void CompletedRewarded() => (lastAdsTime, isRewardAuctionActive) = (Stage.Current.Clock.Now, false);

    static void CompletedInterstitial()
    {
        var wasAskedFor = isRewardAuctionActive;
        CompletedRewarded();
        if (!wasAskedFor) Dispatcher.SendSignal(SIGNAL_COMPLETED_INTERSTITIAL);
    }

    public sealed class Config
    {
        public string[]? placements;

        /// <summary>The formats in turn: "rv" is a rewarded video, anything else an interstitial.</summary>
        public string[]? queue;

        /// <summary>The seconds since the last fullscreen ad of any kind.</summary>
        public int cooldown;

        public int level_from, level_to;

        internal int queueIndex;

        internal bool Serves(string placement, int level) => placements?.Contains(placement) is true && level >= level_from && level <= level_to;
    }
}
