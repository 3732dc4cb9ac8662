/*
 * Checks one second after a video was offered whether one is ready, and reports the lack if not.
 * DelaySend starts the delayed check, a loaded ad cancels all pending ones, and OnAdRequested sets
 * the time from which the reported wait is counted.
 */
using Kestova.Ads;

namespace Kestova.Analytics;

/// <summary>Reports that a video was offered, and that a second later there still is none to show.</summary>
public sealed class EventRvNotAvailable : AnalyticsEvent
{
    const float Patience = 1;

    static readonly List<Tween> delayTweens = [];
    static DateTime? adStartLoadTime;

    EventRvNotAvailable(AdsPlacement source) : base("rv_not_available")
    {
        var now = Stage.Current.Clock.UtcNow;
        // Without a recorded request the wait starts with this report, which then says 0 seconds;
        // later reports count from here until OnAdRequested sets a new time.
        adStartLoadTime ??= now;
        data["activity_screen"] = ScreensTracker.interactionsScreen;
        data["source"] = source.ToString();
        // A placement that AdsManager doesn't allow counts as "AdLimit"; otherwise the reason is
        // the state that the ads layer gives.
        data["reason"] = AdsManager.IsAdAvailable(source) ? Ads.Ads.GetAvailabilityAuctionableState().ToString() : "AdLimit";
        data["time_passed_1s"] = (int)(now - adStartLoadTime.Value).TotalSeconds;
    }

    public static void OnAdRequested() => adStartLoadTime = Stage.Current.Clock.UtcNow;

    public static void DelaySend(AdsPlacement source)
    {
        if (RewardedAd.IsReady(source)) return;
        delayTweens.RemoveAll(static tween => !tween.IsActive);
        delayTweens.Add(Motions.After(Patience, () =>
        {
            if (!RewardedAd.IsReady(source)) Analytics.SendEvent(new EventRvNotAvailable(source));
        }));
    }

    public static void AdLoadedHandler(AdImpressionData ad) => CancelPending();

    public static void ResetAll()
    {
        CancelPending();
        adStartLoadTime = null;
    }

    static void CancelPending()
    {
        foreach (var tween in delayTweens) tween.Stop();
        delayTweens.Clear();
    }
}
