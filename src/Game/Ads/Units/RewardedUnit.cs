/*
 * Settles how a rewarded request ends, on top of the event handling in FullscreenUnit. Both
 * endings go to Decide, which completes at once if the reward has come and otherwise starts a
 * short wait before the final verdict. The request stays unanswered during that wait, so
 * isAvailable is false and no new Show can clear isRewarded.
 */
using Kestova.Game.Values;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Decides whether a closed video has earned its reward. Networks send that notice late, and some lose it.</summary>
public abstract class RewardedUnit : FullscreenUnit, IRewardedVideo, IAuctionable
{
    const string LAST_REVENUE = "RewardedVideoApplovin.LAST_REVENUE";
    const float GraceSeconds = 0.5f;
    const long Never = -1;

    bool isRewarded;

    protected RewardedUnit(IAdSupply supply) : base(supply, LAST_REVENUE) =>
        supply.Events.OnAdReceivedRewardEvent += (unit, _, _) => isRewarded |= supply.Owns(unit);

    public override void Show(string placement, AdCallbacks callbacks)
    {
        // A refused Show must leave the flag alone, since it may belong to a request that is still
        // waiting for its verdict.
        if (isAvailable) isRewarded = false;
        base.Show(placement, callbacks);
    }

    protected override void HandleClosed(AdInfo? ad)
    {
        // Recorded first, so that lastRevenue is up to date when the request's callbacks run.
        RecordClosed(ad);
        Decide(closed: true, null);
    }

    protected override void HandleShowFail(AdError? error, AdInfo? ad) => Decide(closed: false, error);

    void Decide(bool closed, AdError? error)
    {
        if (isRewarded) Complete();
        else EngineEventsHelper.StartRoutine(DelayedRewardedVideoAdHandle(closed, error));
    }

    IEnumerator<Wait> DelayedRewardedVideoAdHandle(bool closed, AdError? error)
    {
        // The grace period counts as viewing time. With the default of 30, an ad opened at 100 and
        // closed at 129.6 is judged at about 130.1 and completes.
        yield return Wait.RealSeconds(GraceSeconds);
        if (isRewarded)
        {
            Complete();
        }
        else if (FlexValues.GetLong("ads_auto_reward_seconds", 30) is not Never and var enough && Stage.Current.Clock.RealTime - OpenTime >= enough)
        {
            var network = string.IsNullOrEmpty(LastAdNetwork) ? "unknown" : LastAdNetwork;
            AnalyticsHub.SendEvent("rv_reward_preserved", new Dictionary<string, object> { ["ad_source"] = network });
            Complete();
        }
        else
        {
            if (error is not null) Log.Info($"{GetType().Name}.HandleRewardedVideoShowFail: {error.Message}");
            Fail(closed);
        }
    }
}
