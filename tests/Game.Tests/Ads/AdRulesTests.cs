/*
 * Checks the rules that decide whether an ad may be shown: the formula evaluator, limits by time
 * and session, strategies with steps, cooldowns, interruptions between moves, and banners. The
 * tests give the rules as remote values before LoadAds or LoadGame, then drive time by frames and
 * send requests or signals. Answers records how each request ended, in order, and CountPasses does
 * the same for strategies without showing an ad. Counters are stored, so several tests restart to
 * see what is kept.
 */
using Kestova.Ads;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class AdRulesTests() : AdsFixture(keepsData: true)
{
    /// <summary>
    /// A null result means that the text must be refused with a FormatException. That holds for
    /// names, calls and factorials, for a number where a truth value is needed, and for one more
    /// level of brackets than the accepted case has.
    /// </summary>
    [Theory]
    [InlineData("1 + 2 * 3 == 7 && !(4 % 2 != 0)", true)]
    [InlineData("0.50000 >= 1 / 2 || false", true)]
    [InlineData("!true || -1.5 > 0", false)]
    [InlineData("((((((((1 < 2))))))))", true)]
    [InlineData("(((((((((1 < 2)))))))))", null)]
    [InlineData("1 + 2", null)]
    [InlineData("1 <", null)]
    [InlineData("level > 2", null)]
    [InlineData("Pow(9, 9) > 2", null)]
    [InlineData("999999999! > 2", null)]
    public void FormulasHoldOnlyNumbersAndOperators(string formula, bool? result)
    {
        if (result is null) Assert.Throws<FormatException>(() => Formula.IsTrue(formula));
        else Assert.Equal(result, Formula.IsTrue(formula));
    }

    /// <summary>
    /// The period lasts 1200 seconds. If the question before the 600-second pause starts it, 600
    /// remain; if the first ad does, nearly all 1200 do.
    /// </summary>
    [Theory]
    [InlineData(false, 1200)]
    [InlineData(true, 600)]
    public void ATimeLimitEndsOnePeriodAfterItsFirstAdOrQuestion(bool startsWithQuestion, int wait)
    {
        LoadAds(new() { Values = { ["rv_ads_config"] = Limit("time"), ["ad_limits_state"] = startsWithQuestion } });
        Assert.True(AdsManager.IsAdAvailable(AdsPlacement.OutOfEnergy));
        Host.Frame(TimeSpan.FromSeconds(600));

        // The first ad is closed after one second and earns nothing, so it doesn't use up the
        // limit of two. The next two do, and the fourth request is refused.
        foreach (var seconds in new[] { 1, 6, 6 })
        {
            Request();
            Watch(seconds);
        }
        Request();

        Assert.Equal([false, true, true, false], Answers);
        Assert.Equal(2, DataStorage.GetInt("AdsManager.Config.COUNTER763890514", true, 0));
        // Closing and reloading the three ads takes about 20 seconds of the period, which the
        // margin of 25 allows for.
        Assert.InRange(AdsManager.GetCooldownSecondsBeforeAd(AdsPlacement.OutOfEnergy), wait - 25, wait);
        // The limit names only OutOfEnergy, so another placement stays open.
        Assert.True(AdsManager.IsAdAvailable(AdsPlacement.DailyGift));
        Host.Frame(TimeSpan.FromSeconds(wait));
        Assert.True(AdsManager.IsAdAvailable(AdsPlacement.OutOfEnergy));
    }

    [Theory]
    [InlineData("time", false)]
    [InlineData("session", true)]
    public void OnlyASessionLimitEndsWithTheProgram(string type, bool isAvailable)
    {
        LoadAds(new() { Values = { ["rv_ads_config"] = Limit(type) } });
        for (var i = 0; i < 2; i++)
        {
            Request();
            Watch();
        }
        MergeAnalytics.RVOffered(AdsPlacement.OutOfEnergy);
        Pass(2);
        Assert.Equal("AdLimit", Assert.Single(Reported("rv_not_available"))["reason"]);

        // Both limits are used up at this point. The stored count of a time limit must outlive the
        // program, while that of a session must not.
        Restart();
        LoadAds(new() { Values = { ["rv_ads_config"] = Limit(type) } });

        Assert.Equal(isAvailable, AdsManager.IsAdAvailable(AdsPlacement.OutOfEnergy));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void RemoteValuesMayLiftTheLimitForSpeedUps(bool isLifted)
    {
        LoadAds(new()
        {
            Values =
            {
                ["rv_ads_config"] = Limit("session").Replace("OutOfEnergy", "ContainerSpeedUp"),
                ["rv_out_of_boosts_enabled"] = isLifted,
            },
        });
        for (var i = 0; i < 2; i++)
        {
            Request(AdsPlacement.ContainerSpeedUp);
            Watch();
        }

        // The limit itself is reached in both cases. Lifting it shows only in RewardedAd.IsReady
        // and in the answer to the request.
        Assert.False(AdsManager.IsAdAvailable(AdsPlacement.ContainerSpeedUp));
        Assert.Equal(isLifted, RewardedAd.IsReady(AdsPlacement.ContainerSpeedUp));
        Request(AdsPlacement.ContainerSpeedUp);
        if (isLifted) Watch();
        Assert.Equal([true, true, isLifted], Answers);
    }

    [Fact]
    public void AStrategyKeepsItsStepOverRestartsUntilANewVersion()
    {
        // The first step shows twice and ends with the third session; the second shows once. Four
        // signals in each run therefore pass 2, 0 and 1 times, provided that the counters are kept
        // between runs.
        var steps = $"{Step("{#ofappearances} < 2", "{#ofsessionsplayed} >= 3")}, {Step("true", "{#ofappearances} >= 1")}";
        // The runs depend on each other's stored counters, so they must happen in this order.
        int[] passes = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            if (Selvane.installDateUtc is not null) Restart();
            LoadGame(new() { Values = { ["selvane"] = Rules(steps, "PASSED") } });
            return CountPasses();
        })];
        Assert.Equal([2, 0, 1], passes);

        Selvane.SetConfig(Rules(steps, "PASSED"));
        Assert.Equal(0, CountPasses());
        // A new version starts the steps afresh. Three sessions have been played by now, so the
        // first step ends at once and only the single showing of the second remains.
        Selvane.SetConfig(Rules(steps, "PASSED", version: "next"));
        Assert.Equal(1, CountPasses());
        foreach (var isOldSave in new[] { false, true })
        {
            // Version 1.0.0 mostly stored the counters without their rules.
            if (isOldSave) DataStorage.DeleteKey("RemoteAppConfig.config");
            Restart();
            // The version text contains the flag, so it is new in both passes and the counters
            // have to be dropped each time, with or without stored rules.
            LoadGame(new() { Values = { ["selvane"] = Rules(steps, "PASSED", version: $"came between two runs, old save: {isOldSave}") } });
            Assert.Equal(1, CountPasses());
        }
    }

    [Fact]
    public void AnUnknownProfileFallsBackToTheDefaultOne()
    {
        ExpectFaults("SetProfile failed: test gone");
        // Puts a profile without actions in front of the default one. It lets no signal pass, so
        // the four passes after the unknown name can only come from the default profile.
        LoadGame(new() { Values = { ["selvane"] = Rules(Step(), "PASSED").Replace("\"profiles\": [", """ "profiles": [{"profile_name": "quiet"}, """) } });

        Dispatcher.SendSignal("SET_PROFILE?profile=quiet");
        Assert.Equal(0, CountPasses());
        Dispatcher.SendSignal("SET_PROFILE?profile=gone");
        Assert.Equal(4, CountPasses());
    }

    [Fact]
    public void ARuleCanWaitForTheCooldownOfTheLastAd()
    {
        LoadAds(new() { Values = { ["selvane"] = Rules(Step("{fullscreen_ads_cooldown} == 0")) } });
        Request();
        Watch();
        Request();
        Host.Frame(TimeSpan.FromSeconds(30));
        Request();
        Watch();

        // The middle request comes right after the first ad, within its cooldown of 30 seconds,
        // and is refused without disturbing the next.
        Assert.Equal([true, false, true], Answers);
    }

    [Fact]
    public void InterruptionsTakeTurnsKeepTheirCooldownAndEndWithNoAds()
    {
        const string rule = """[{"placements": ["merge"], "queue": ["int", "rv"], "cooldown": 120, "level_from": 1, "level_to": 9}]""";
        LoadAds(new() { Values = { ["interruptive_ads"] = rule } });

        // The cooldown of 120 seconds also runs from the start, so 100 is too early and 130 shows
        // "int". Later the time is up again, but "order_completed" isn't in the rule and must not
        // use up the turn: "merge" gets "rv" without further waiting.
        string[] seen = [After(100), After(30), After(100), After(30, "order_completed"), After(0), After(130)];
        Assert.Equal(["none", "int", "none", "none", "rv", "int"], seen);
        AdsInitializer.ownsNoAds = static () => true;
        Assert.Equal("none", After(130));

        string After(int seconds, string placement = "merge")
        {
            Host.Frame(TimeSpan.FromSeconds(seconds));
            InterruptiveAdsManager.TryShow(placement);
            Pass(0.3);
            // The ad is taken before Watch closes it, since Showing must not be asked for its kind
            // afterwards.
            if (Mediation.Showing is not { } ad) return "none";
            Watch();
            return ad.IsRewarded ? "rv" : "int";
        }
    }

    [Fact]
    public void ABannerIsOnlySeenWhileItIsWantedAndComesBackAfterAFailedLoad()
    {
        // The first load fails on purpose. The next line lets later loads succeed, so a visible
        // banner proves that the game tried again.
        LoadAds(new() { Services = new() { Settings = new() { Ads = new() { BannerUnit = "banner" } } } }, static () => Mediation.Banners.HasNoFill = true);
        Mediation.Banners.HasNoFill = false;

        bool[] seen = [After("BANNER_SHOW?place=main", "BANNER_HIDE"), After("BANNER_SHOW?place=main"), After("BANNER_SHOW?a=1&b=2"), After("BANNER_HIDE")];
        Assert.Equal([false, true, true, false], seen);
        Ads.Ads.DisableAds();
        Assert.False(After("BANNER_SHOW?place=main"));

        bool After(params string[] signals)
        {
            // Sends the signals without a frame between them, so a show that is followed at once
            // by a hide must leave nothing visible.
            Array.ForEach(signals, Dispatcher.SendSignal);
            Pass(0.5);
            return Mediation.Banners.Visible is BannerPosition.Top;
        }
    }

    /// <summary>
    /// Allows two rewarded ads in 1200 seconds. The level range includes the 6 that LoadAds sets.
    /// </summary>
    static string Limit(string type) => $$"""
        [{"placements": ["OutOfEnergy"], "limit_ad_formats": ["rv"], "limit_type": "{{type}}", "limit_period": 1200, "count": 2,
          "level_from": 1, "level_to": 100}]
        """;

    /// <summary>
    /// Sends four signals and counts the successes, so 4 means that nothing was held back. Each
    /// call adds its own subscriber with its own counter, and earlier ones don't change the result.
    /// </summary>
    static int CountPasses()
    {
        var passes = 0;
        Dispatcher.Subscribe("PASSED", _ => passes++);
        for (var i = 0; i < 4; i++) Dispatcher.SendSignal("OUT_OF_ENERGY");
        return passes;
    }
}
