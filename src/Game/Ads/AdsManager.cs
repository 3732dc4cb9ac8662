/*
 * Turns rule signals into ads, with one fullscreen request open at a time, and keeps the current
 * banner. Init subscribes the handlers; a show signal goes to TryShowAds, where a prepare method
 * reads it and picks the impression, whose outcome then arrives in Complete or Fail. These two,
 * like Refuse, lead to Answer, which closes the request, clears both callbacks and raises the
 * fitting one. A feature therefore has to set its callbacks before it calls Ask. The limits are
 * read from the remote values on first use and kept until ResetAll.
 */
using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Ads;

/// <summary>
/// Turns the show signals of the rule engine into ads, counts them against the limits, and answers whoever asked.
/// Features ask through <see cref="RewardedAd"/>.
/// </summary>
public static class AdsManager
{
    public const string REWARDED_VIDEO_COMPLETED = "REWARDED_VIDEO_COMPLETED", INTERSTITIAL_COMPLETED = "INTERSTITIAL_COMPLETED";

    /// <summary>Remote rules know the signal in this spelling.</summary>
    public const string ADS_FAILED = "ADS_FAILD";

    const string ADS_SKIPPED = "ADS_SKIPPED";
    const string LAST_REWARDED_TIME_KEY_INVARIANT = "AdsManager.last_rewarded_time_inv";
    const string SHOWN_REWARDED_COUNT_KEY = "AdsManager.shown_rewarded_count";

    static AdLimitConfig[]? configs;
    static IImpression? bannerImpression;
    /// <summary>
    /// Both cooldowns arrive with a show signal and leave again with the completion signal. The
    /// answers counter lets Ask see that a request was opened and closed within one call.
    /// </summary>
    static int cooldownInterstitial, cooldownRewarded, answers;
    static bool adLimitFixEnabled;
    static bool? outOfBoostsAvailable;

    /// <summary>Called once, if the next request ends well.</summary>
    public static Action? onAdSuccess { get; set; }

    /// <summary>Called once, if the next request fails or is refused.</summary>
    public static Action? onAdFailure { get; set; }

    /// <summary>The placement of the last ad.</summary>
    public static string? lastSource { get; private set; }

    /// <summary>From a show signal until its request is answered.</summary>
    public static bool IsShowing { get; private set; }

    /// <summary>
    /// The flag is kept after the first read, so a later change of the remote value counts only
    /// after ResetAll.
    /// </summary>
    public static bool outOfBoostsAvailableInRemoteConfig => outOfBoostsAvailable ??= FlexValues.GetBool("rv_out_of_boosts_enabled");

    public static void Init()
    {
        adLimitFixEnabled = FlexValues.GetBool("ad_limits_state");
        Dispatcher.Subscribe("REWARDED_VIDEO", static signal => TryShowAds(signal, PrepareRewardedVideo));
        Dispatcher.Subscribe("INTERSTITIAL", static signal => TryShowAds(signal, PrepareInterstitial));
        Dispatcher.Subscribe("BANNER_SHOW", ShowBanner);
        Dispatcher.Subscribe("BANNER_HIDE", static _ => HideBanner());
        Dispatcher.Subscribe(ADS_SKIPPED, static _ => Refuse());
        Dispatcher.Subscribe(REWARDED_VIDEO_COMPLETED, FullscreenAdsTimer.OnSignalReceived);
        Dispatcher.Subscribe(INTERSTITIAL_COMPLETED, FullscreenAdsTimer.OnSignalReceived);
        Ads.onAdLoaded += EventRvNotAvailable.AdLoadedHandler;
    }

    /// <summary>Whether the limits allow an ad there now.</summary>
    public static bool IsAdAvailable(AdsPlacement placement) => IsAdAvailable(placement.ToString());

    /// <summary>
    /// A placement that no limit applies to is available, which also holds when there is no list of
    /// limits.
    /// </summary>
    public static bool IsAdAvailable(string placement) =>
        FindLimit(placement)?.IsAdAvailable(ApplicationValues.sessionId, adLimitFixEnabled) ?? true;

    /// <summary>Negative when the limit's period is over.</summary>
    public static float GetCooldownSecondsBeforeAd(AdsPlacement placement) => GetCooldownSecondsBeforeAd(placement.ToString());

    public static float GetCooldownSecondsBeforeAd(string placement) => FindLimit(placement)?.GetCooldownSeconds(adLimitFixEnabled) ?? 0;

    /// <summary>
    /// InterruptiveAdsManager starts its ads without TryShowAds, so they leave IsShowing and the
    /// callbacks as they are and only record their placement here.
    /// </summary>
    public static void SetInterruptiveAdsPlacement(string placement) => lastSource = placement;

    public static void ClearCallbacks() => onAdSuccess = onAdFailure = null;

    public static void ResetAll()
    {
        ClearCallbacks();
        (configs, bannerImpression, lastSource, outOfBoostsAvailable) = (null, null, null, null);
        (cooldownInterstitial, cooldownRewarded, answers, IsShowing, adLimitFixEnabled) = (0, 0, 0, false, false);
    }

    /// <summary>A limit of no ads at all keeps a placement closed for its levels.</summary>
    internal static bool IsUnlocked(AdsPlacement placement) => FindLimit(placement.ToString()) is not { limitCount: <= 0 };

    /// <summary>Sends an entrance signal. The bus delivers at once, so a request that no rule has answered by then never will be.</summary>
    internal static void Ask(string entranceSignal)
    {
        // A request may start and fail within SendSignal, and IsShowing is then false again. If
        // the counter went from 4 to 5 meanwhile, the request has had its answer, and a Refuse
        // here could hit the callbacks of the next one.
        var answersBefore = answers;
        Dispatcher.SendSignal(entranceSignal);
        if (IsShowing || answers != answersBefore) return;
        Log.Warning($"No ad rule has answered the signal {entranceSignal}, so no ad is shown.");
        Refuse();
    }

    static void TryShowAds(string text, Func<AdSignal, IImpression> prepare)
    {
        if (IsShowing)
        {
            Log.Warning($"The signal {text} came while another ad was open, and is ignored.");
            return;
        }

        IImpression impression;
        try
        {
            impression = prepare(new(text));
        }
        catch (FormatException exception)
        {
            Log.Error($"The signal {text} can't be read, so no ad is shown", exception);
            Refuse();
            return;
        }
        // This must come before Start, which can fail at once and set it back to false through
        // Answer. Set afterwards, it would stay true and block the show signals that follow.
        IsShowing = true;
        impression.OnCompleted(() => Complete(impression)).OnFailed(closed => Fail(impression, closed)).Start();
    }

    static IImpression PrepareRewardedVideo(AdSignal signal)
    {
        var placement = "default";
        if (signal.Sections < 2)
        {
            cooldownRewarded = 0;
        }
        else
        {
            // Without a cooldown of its own, such a signal keeps the last one: after 30 it is
            // still 30. A signal with fewer than two sections sets it to 0 instead.
            cooldownRewarded = signal.GetNumber("cooldown") ?? cooldownRewarded;
            lastSource = placement = signal.GetText("placement") ?? placement;
            AnalyticsHub.SendEvent("rv_used", new Dictionary<string, object>
            {
                ["source"] = placement,
                ["activity_screen"] = ScreensTracker.interactionsScreen,
            });
        }
        // An interstitial can win this auction. The mark keeps InterruptiveAdsManager from
        // reporting it as an ad that nobody asked for, and is dropped when an ad completes or
        // ADS_FAILED is sent.
        InterruptiveAdsManager.SetRewardAuctionActive();
        EventRvNotAvailable.OnAdRequested();
        return Ads.GetAuctionable(placement);
    }

    static IImpression PrepareInterstitial(AdSignal signal)
    {
        if (signal.Sections != 2) return Ads.GetInterstitial("main");
        cooldownInterstitial = signal.GetNumber("cooldown") ?? 0;
        return Ads.GetInterstitial(signal.GetText("placement") ?? "main");
    }

    static void ShowBanner(string text)
    {
        // A signal without exactly one readable parameter leaves the present banner alone. Any
        // single parameter takes it down, but only "place" puts up a new one.
        if (new AdSignal(text).OnlyParameter is not var (name, value)) return;
        HideBanner();
        if (name is "place") bannerImpression = Ads.GetBanner(value).Start();
    }

    static void HideBanner()
    {
        bannerImpression?.Stop();
        bannerImpression = null;
    }

    static void Complete(IImpression impression)
    {
        // An auction knows its kind only once a unit was chosen, so the kind is asked here. An
        // interstitial that won a rewarded request goes out with the interstitial cooldown and is
        // not counted as a rewarded video below.
        var (key, cooldown) =
            impression.IsInterstitial ? (INTERSTITIAL_COMPLETED, cooldownInterstitial) : (REWARDED_VIDEO_COMPLETED, cooldownRewarded);
        // IsShowing is still true here, so a show signal sent in reply is ignored. With a cooldown
        // of 30 the text is "REWARDED_VIDEO_COMPLETED?cooldown=30".
        Dispatcher.SendSignal(string.Create(CultureInfo.InvariantCulture, $"{key}?cooldown={cooldown}"));
        if (!impression.IsInterstitial)
        {
            DataStorage.SetDateTime(LAST_REWARDED_TIME_KEY_INVARIANT, Stage.Current.Clock.Now, false);
            DataStorage.SetInt(SHOWN_REWARDED_COUNT_KEY, DataStorage.GetInt(SHOWN_REWARDED_COUNT_KEY, false, 0) + 1, false);
        }
        // The limit is marked before the callback runs, so a feature that checks the limits from
        // its callback meets the updated state.
        FindLimit(impression.placement)?.MarkAppliedForImpression(impression, ApplicationValues.sessionId, adLimitFixEnabled);
        Answer(onAdSuccess);
        DataStorage.Save(false);
    }

    static void Fail(IImpression impression, bool closed)
    {
        // The test is for the type, not for IsInterstitial: an auction won by an interstitial
        // still reports Closed or the state of the auction, though its adsType is "Interstitial".
        var reason = impression is ImpressionInterstitial ? Ads.GetAvailabilityInterstitialState()
            : closed ? Ads.ImpressionState.Closed
            : Ads.GetAvailabilityAuctionableState();
        AnalyticsHub.SendEvent("AdsShowFail", new Dictionary<string, object>
        {
            ["adsType"] = impression.IsInterstitial ? "Interstitial" : "RewardedVideo",
            ["reason"] = reason.ToString(),
        });
        Dispatcher.SendSignal(ADS_FAILED);
        Answer(onAdFailure);
    }

    /// <summary>One rule's refusal doesn't take the reward from an ad that another rule has started.</summary>
    static void Refuse()
    {
        if (!IsShowing) Answer(onAdFailure);
    }

    /// <summary>The callback may make the next request, so nothing of this one is left by then.</summary>
    static void Answer(Action? callback)
    {
        answers++;
        IsShowing = false;
        // The parameter already holds the callback to run, so clearing loses nothing. Clearing
        // after the call would wipe the callbacks that it may have set for a next request.
        ClearCallbacks();
        callback.Raise();
    }

    static AdLimitConfig? FindLimit(string placement)
    {
        // A missing list stays null and is looked up again at the next call. The first entry that
        // fits placement and level wins, so the order of the remote list matters, and a new level
        // can bring another limit.
        configs ??= FlexValues.GetObject<AdLimitConfig[]>("rv_ads_config");
        return configs?.FirstOrDefault(config => config?.IsConfigApplicable(placement, ProfileStorage.numLevels) is true);
    }
}
