using Kestova.Game.Tutorials;
using Kestova.Game.Values;
using Kestova.Services;
using AdFormat = Kestova.Ads.AdImpressionData.AdFormat;

namespace Kestova.Ads;

/// <summary>Wires the ads into the game's start, and fills the registry with the units that the remote values ask for.</summary>
public static class AdsInitializer
{
    const float Delay = 5;

    /// <summary>Answers whether the player has bought freedom from unasked ads; the purchases install it.</summary>
    public static Func<bool>? ownsNoAds { get; set; }

    internal static bool HasNoAds => ownsNoAds?.Invoke() is true;

    /// <summary>Comes right after the remote values, so that every request of a feature finds its rules.</summary>
    public static void InitRules()
    {
        FullscreenAdsTimer.Reset(0);
        Selvane.AddDataGetter("{#ofsessionsplayed}", static () => ApplicationValues.sessionId);
        Selvane.AddDataGetter("{fullscreen_ads_cooldown}", static () => FullscreenAdsTimer.cooldown);
        AdsManager.Init();
        ApplovinUserEventsBinder.Init();
        Ads.onImpressionSuccess += MergeAnalytics.OnImpressionSuccessEvent;
        Selvane.Init(ReadRules());
        FlexValues.onUpdated += static () => Selvane.SetConfig(ReadRules());
    }

    /// <summary>Comes when the main scene is there. The units themselves wait until the first tutorial is over.</summary>
    public static void Start()
    {
        InterruptiveAdsManager.Init();
        EventAdFirstRequest.Init();
        TestAdViews.Init();
        EngineEventsHelper.StartRoutine(InitAfterTutorials());
    }

    public static IEnumerator<Wait> Init(float delaySeconds)
    {
        while (!Ads.internetAvailable() && ApplovinHelper.inited) yield return Wait.NextFrame;
        yield return Wait.RealSeconds(delaySeconds + 0.5);
        yield return Wait.NextFrame;

        var formats = ReadFormats();
        if (FlexValues.GetBool("yieldmark_enabled", false)) RegisterYieldmarkAds(formats);
        else RegisterMediationUnits(formats);
        if (ApplovinHelper.Settings.BannerUnit is { Length: > 0 } banner && !HasNoAds)
        {
            Ads.Add(new BannerApplovin(banner, BannerPosition.Top), addAsFirst: true);
        }
        EventRewardedVideoError.Init();
        AdWaterfallSegmentationManager.Init();
        Dispatcher.SendSignal("ads_initialized");
    }

    public static void ResetAll()
    {
        ownsNoAds = null;
        Ads.ResetAll();
        AdsManager.ResetAll();
        Selvane.ResetAll();
        FullscreenAdsTimer.ResetAll();
        InterruptiveAdsManager.ResetAll();
        EventRvNotAvailable.ResetAll();
        EventRewardedVideoError.ignoreLoadFailures = false;
        ApplovinUserEvents.ResetAll();
        YieldmarkStartup.ResetAll();
        ApplovinHelper.ResetAll();
    }

    static IEnumerator<Wait> InitAfterTutorials()
    {
        yield return Wait.NextFrame;
        while (FTUEManager.instance is null || FTUEManager.hasActiveFtue || !FTUEFirstController.FTUEIsCompleted)
        {
            yield return Wait.RealSeconds(1);
        }
        yield return Wait.For(Init(Delay));
    }

    /// <summary>An empty record stands for the built-in rules. Without any, no ad would be offered.</summary>
    static string ReadRules() => FlexValues.GetString("selvane") is var rules && RecordTexts.IsNone(rules)
        ? FlexValues.GetString("selvane", forceDefault: true)
        : rules;

    static List<AdFormat> ReadFormats()
    {
        List<AdFormat> formats = [];
        foreach (var name in FlexValues.GetObject<string[]>("ad_formats_config", JsonUtil.SerializerMode.FastWithWrapper) ?? [])
        {
            if (Enum.GetNames<AdFormat>().Contains(name)) formats.Add(Enum.Parse<AdFormat>(name));
            else Log.Warning($"ad_formats_config names the unknown format '{name}', which is skipped.");
        }
        return formats;
    }

    static void RegisterYieldmarkAds(List<AdFormat> formats)
    {
        DebugEx.Log(LogModule.ApplicationLoader, "[Ads] Yieldmark enabled");
        EventRewardedVideoError.ignoreLoadFailures = true;
        var interstitial = new YieldmarkInterstitialAdapter();
        Register(formats, new YieldmarkRewardedAdapter(), () => interstitial, () => interstitial);
        YieldmarkStartup.Start();
    }

    static void RegisterMediationUnits(List<AdFormat> formats)
    {
        DebugEx.Log(LogModule.ApplicationLoader, "[Ads] Yieldmark disabled, AppLovin ad units");
        var settings = ApplovinHelper.Settings;
        ApplovinHelper.Init(AdWaterfallSegmentationManager.segmentName);
        List<string> ids = [settings.RewardedUnit];
        Register(
            formats,
            new RewardedVideoApplovin(settings.RewardedUnit),
            () => new InterstitialApplovin(Watch(settings.InterstitialUnit)),
            () => new InterstitialApplovinAuction(Watch(settings.AuctionUnit)));
        EventAbGroupReceived.Init(ids);

        string Watch(string id)
        {
            ids.Add(id);
            return id;
        }
    }

    /// <summary>A unit loads from the moment it is made, so only those are made that will be shown. The rewarded one wins ties.</summary>
    static void Register(List<AdFormat> formats, RewardedUnit rewarded, Func<IInterstitial> interruptive, Func<IAuctionable> auctionable)
    {
        if (InterruptiveAdsManager.enabled)
        {
            Ads.Add((IRewardedVideo)rewarded, addAsFirst: true);
            if (!HasNoAds) Ads.Add(interruptive(), addAsFirst: true);
        }
        if (formats.Contains(AdFormat.interstitial)) Ads.Add(auctionable(), addAsFirst: true);
        if (formats.Contains(AdFormat.rewarded_video)) Ads.Add((IAuctionable)rewarded, addAsFirst: true);
    }
}
