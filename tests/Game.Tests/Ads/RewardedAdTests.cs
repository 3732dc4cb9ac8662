/*
 * Puts rewarded video requests through a simulated mediation and clock and checks what the callers
 * are told. Each test calls LoadAds with remote values and, where the first load matters, a
 * callback that prepares the units. It then requests an ad, lets simulated time pass and reads the
 * answers gathered in the shared Answers list, the events in Reports and the mediation's own
 * state. The rule under test is that a request gets one answer, whatever happens to its ad, and
 * leaves the next request able to work.
 */
using Kestova.Ads;
using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class RewardedAdTests : AdsFixture
{
    public static TheoryData<string, bool> Outcomes
    {
        get
        {
            TheoryData<string, bool> rows = [];
            string[] outcomes = ["watched", "skipped", "late reward", "lost reward", "no fill", "display fails", "offline"];
            // Every outcome runs without and with the maximiser, so seven outcomes make fourteen
            // rows.
            foreach (var outcome in outcomes) rows.AddRange((outcome, false), (outcome, true));
            return rows;
        }
    }

    [Theory]
    [MemberData(nameof(Outcomes))]
    public void EveryRequestGetsOneAnswerAndTheNextOneWorks(string outcome, bool usesMaximiser)
    {
        // The lost reward case closes its ad after 3 seconds, which is over the limit of 2, so it
        // is answered with true although no reward event comes. With 30 no case reaches the limit,
        // and only a reward event can give true.
        var values = new Dictionary<string, object> { ["yieldmark_enabled"] = usesMaximiser, ["ads_auto_reward_seconds"] = outcome is "lost reward" ? 2 : 30 };
        LoadAds(new() { Values = values }, () => (RewardedUnit.HasNoFill, RewardedUnit.FailsToDisplay) = (outcome is "no fill", outcome is "display fails"));
        if (outcome is "offline") (Stage.Web.Reachability, Mediation.NeedsNetwork) = (Reachability.None, true);

        Request();
        Pass(outcome is "watched" ? 6 : 3);
        // Nothing is showing when there was no fill, no display or no network, hence the null
        // check.
        Mediation.Showing?.Close();
        Pass(0.3);
        if (outcome is "late reward") Mediation.Rewarded.Events.RaiseReward(Units.RewardedUnit, new("test", 1), null);
        // Raised for every outcome, even after the ad was closed or never shown; the answer must
        // not be given a second time.
        Mediation.Rewarded.Events.RaiseHidden(Units.RewardedUnit, null);
        Pass(1);

        // Comparing whole lists checks the count as well as the value: a missing or doubled answer
        // fails too.
        Assert.Equal([outcome is "watched" or "late reward" or "lost reward"], Answers);
        Assert.Equal(outcome is "lost reward", Reports.Events.Contains("rv_reward_preserved"));
        Assert.False(InterruptiveOverlay.isActive || Stage.Application.IsPaused);

        (RewardedUnit.HasNoFill, RewardedUnit.FailsToDisplay, Stage.Web.Reachability) = (false, false, Reachability.LocalNetwork);
        // Long enough for a unit that had no fill to try again, since its early pauses are only a
        // few seconds.
        Pass(10);
        Answers.Clear();
        Request();
        Watch();
        Assert.Equal([true], Answers);
    }

    [Theory]
    [InlineData("""{"showConditions": "1 > 2", "completionConditions": ""}""", "REWARDED_VIDEO")]
    [InlineData("""{"showConditions": "{unknown} > 2", "completionConditions": ""}""", "REWARDED_VIDEO")]
    [InlineData("""{"showConditions": "true"}""", "REWARDED_VIDEO")]
    [InlineData("""{"showConditions": "true", "completionConditions": ""}""", "REWARDED_VIDEO?cooldown=soon")]
    [InlineData("""{"showConditions": "true", "completionConditions": ""}""", "REWARDED_VIDEO?cooldown")]
    [InlineData("""{"showConditions": "true", "completionConditions": ""}""", "NOBODY_LISTENS")]
    [InlineData("""{"showConditions": "true", "completionConditions": ""}""", "INTERSTITIAL")]
    [InlineData("no JSON", "")]
    public void ARuleThatRefusesOrIsBrokenAnswersAtOnce(string step, string signal)
    {
        AllowFaults("can't be read");
        LoadAds(new() { Values = { ["selvane"] = Rules(step, signal) } });

        Request();
        // No time has passed since the request, so the refusal has to come from within the call.
        // The second check, a second later, rules out a further answer.
        Assert.Equal([false], Answers);
        Pass(1);
        Assert.Equal([false], Answers);
        Assert.Null(Mediation.Showing);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    public void TheBuiltInRulesServeEveryPlacementFromLevelFive(string sent)
    {
        LoadAds(new() { Values = { ["selvane"] = sent } });
        foreach (var placement in Enum.GetValues<AdsPlacement>())
        {
            ProfileStorage.numLevels = 4;
            Assert.False(RewardedAd.IsUnlocked(placement));
            Request(placement);
            ProfileStorage.numLevels = 5;
            Request(placement);
            Watch();
            // Answers grows over all placements, so only the last two count: refused at level 4,
            // granted at level 5.
            Assert.Equal([false, true], Answers[^2..]);
            Assert.Equal($"{placement}", Reported("rv_used").Last()["source"]);
        }
    }

    [Fact]
    public void TestAdsNeedNeitherANetworkNorConsentAndTheMediationHearsOfARefusal()
    {
        // Only the reachability is taken away. Mediation.NeedsNetwork stays untouched, unlike in
        // the offline outcome above, so the ad can still be served.
        LoadAds(prepare: () => Stage.Web.Reachability = Reachability.None);
        Assert.Equal((true, false), (Mediation.HasUserConsent, Mediation.DoNotSell));
        GDPR.Decline(GDPR.consentPlatform);
        Assert.Equal((false, true), (Mediation.HasUserConsent, Mediation.DoNotSell));

        Request();
        Watch();
        Assert.Equal([true], Answers);
    }

    [Fact]
    public void ARequestDuringAnotherIsRefusedAndLeavesItsAnswerAlone()
    {
        LoadAds(new() { Values = { ["yieldmark_enabled"] = true } });
        List<bool> second = [];
        Request();
        Pass(1);
        // Both requests for the daily gift answer into a list of their own, which shows whose
        // callback is called: this one comes while the ad is open, the next one after it was
        // closed but before its reward.
        RewardedAd.Request(AdsPlacement.DailyGift, second.Add);
        Mediation.Showing!.Close();

        // The maximiser has the next ad ready while the first one's reward may still come.
        Pass(0.2);
        RewardedAd.Request(AdsPlacement.DailyGift, second.Add);
        Mediation.Rewarded.Events.RaiseReward(Units.RewardedUnit, new("test", 1), null);
        Pass(1);

        Assert.Equal([true], Answers);
        Assert.Equal([false, false], second);
    }

    [Theory]
    [InlineData(0, 0, "REWARDED_VIDEO_COMPLETED")]
    [InlineData(0.005, 0.005, "REWARDED_VIDEO_COMPLETED")]
    [InlineData(0.002, 0.005, "INTERSTITIAL_COMPLETED")]
    public void TheHighestBidWinsAndTheVideoWinsTies(double video, double interstitial, string signal)
    {
        // The unknown format between the two real ones must not disturb the auction. Bids of 0 and
        // 0 or 0.005 and 0.005 go to the video; 0.002 against 0.005 goes to the interstitial,
        // which pays the player just the same.
        LoadAds(
            new() { Values = { ["ad_formats_config"] = """["interstitial", "hologram", "rewarded_video"]""" } },
            () => (RewardedUnit.Revenue, Mediation.Interstitial[Units.AuctionUnit].Revenue) = (video, interstitial));
        var signals = 0;
        Dispatcher.Subscribe(signal, _ => signals++);

        Request();
        Watch();

        Assert.Equal([true], Answers);
        Assert.Equal(1, signals);
    }

    [Fact]
    public void AUnitWithoutFillBacksOffUpToHalfAMinute()
    {
        List<double> times = [];
        LoadAds(prepare: () =>
        {
            RewardedUnit.HasNoFill = true;
            // Subscribed in the preparing callback so that the first failure is caught as well;
            // without it the pause of 1 second would be missing.
            Mediation.Rewarded.Events.OnAdLoadFailedEvent += (_, _) => times.Add(Stage.Clock.RealTime);
        });
        Pass(100);

        // The pauses add up to 95 seconds, so 100 seconds hold eight failures and seven gaps. The
        // cast cuts off the fraction that frames add to a pause.
        Assert.Equal([1, 2, 4, 8, 16, 32, 32], times.Zip(times.Skip(1), static (first, next) => (int)(next - first)));
        Assert.Equal(times.Count, Reported("rv_error").Count());
    }

    [Theory]
    [InlineData(0.13, 10, "rvm02n01")]
    [InlineData(0.02, 5, "rvm00n00")]
    public void TheSegmentFollowsTheFirstPriceAndTheCount(double firstRevenue, int videos, string segment)
    {
        LoadAds();
        for (var i = 0; i < videos; i++)
        {
            // Only the first video has the price under test. The later ones, and the ten
            // interstitials below, bring 9 each and must not move the price part of the segment,
            // nor may the interstitials raise the count.
            Ads.Ads.OnImpressionSuccess(new(new("unit") { Format = AdInfo.RewardedFormat, Revenue = i == 0 ? firstRevenue : 9 }));
        }
        for (var i = 0; i < 10; i++) Ads.Ads.OnImpressionSuccess(new(new("unit") { Format = AdInfo.InterstitialFormat, Revenue = 9 }));

        Assert.Equal(segment, AdWaterfallSegmentationManager.segmentName);
    }
}
