/*
 * Feeds ad revenue, purchases and levels into the game and checks which analytics and attribution
 * events come out, and how often. Earn raises the impression callback directly, so most tests need
 * no ad on the screen; the later ones request and watch real local ads. Reported reads the events
 * that the fixture's reader has collected since LoadAds or StartWithAds connected it. Data is kept
 * between runs, because sending an event once has to hold over restarts too.
 */
using Kestova.Game.Shop;
using Kestova.Game.Values;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class AdRevenueReportsTests() : AdsFixture(keepsData: true)
{
    const string Formulas = "ua_monster_event_config";

    [Fact]
    public void EachNewTenCentsAndEachNewDollarIsReportedOnce()
    {
        LoadAds();
        // The negative amount must be ignored. The totals are then 0.09, 0.11, 0.15, 0.52, 1.02
        // and 1.03, which cross the ten-cent steps 1, 5 and 10. A jump over several steps, as from
        // 1 to 5, sends one event with the highest.
        foreach (var revenue in new[] { 0.09, 0.02, -1, 0.04, 0.37, 0.5, 0.01 }) Earn(revenue);

        Assert.Equal([1, 5, 10], Reported("af_ad_10c_count_an_event").Select(static details => details["count_Of_Threshold"]));
        Assert.Single(Reported("af_ad_1usd_count_an_event"));
    }

    [Fact]
    public void AFormulaSendsItsEventOnceThroughRestartsAndBrokenConfigurations()
    {
        ExpectFaults("Can't evaluate formula: no_such_metric", "can't be parsed");
        // The broken event stands first, so the second is reached only if a failing formula
        // doesn't stop the rest.
        const string events = """
            {"events": [
              {"name": "broken", "formula": "no_such_metric > 1"},
              {"name": "viewer", "formula": "mean_rv_ad_impression_value > 0.2 && total_revenue >= 1 && level_count == 6"}]}
            """;
        LoadAds(new() { Values = { [Formulas] = events } });
        FlexValues.ForceUpdate();
        // An interstitial lifts the total revenue over 1 but not the mean of rewarded ads. The
        // first rewarded 0.3 then makes the whole formula true, as the fixture has set level 6,
        // and the second must add nothing.
        Earn(5, AdInfo.InterstitialFormat);
        Assert.Empty(Reported("viewer"));
        Earn(0.3);
        Earn(0.3);

        Restart();
        LoadAds();
        var values = new GivenValues();
        FlexValues.Setup(new ValuesContainerDefault(ValuesContainerDefaultData.Load()), values);
        // Sends the sound configuration again after two unusable ones. These must not wipe the
        // memory of what was sent, or "viewer" would be reported twice.
        foreach (var text in new[] { events, "no JSON", "{}", events }) values.Send((Formulas, text));
        Assert.Single(Reported("viewer"));

        // Only an event that was taken out of a sound configuration can come again.
        foreach (var text in new[] { events.Replace("viewer", "other"), events }) values.Send((Formulas, text));
        // One report is from before the restart. The other comes because "viewer" was missing from
        // a valid configuration for a moment and then returned.
        Assert.Equal(2, Reported("viewer").Count());
    }

    /// <summary>
    /// At 47 hours the 48-hour window for level 5 is open, and level 6 counts although 5 itself was
    /// never reported. At 119 hours only the two targets remain, and at 121 they have ended as
    /// well.
    /// </summary>
    [Theory]
    [InlineData(47, "level_5_complete target_level_reached target_revenue_reached")]
    [InlineData(119, "target_level_reached target_revenue_reached")]
    [InlineData(121, "")]
    public void TargetsCountOnceAndOnlyInTheirWindow(int hours, string sent)
    {
        LoadAds(new() { Values = { ["af_level_complete_config"] = """[{"level": 5, "hours": 48}]""" } });
        List<string> tracked = [];
        ((LocalAttribution)Outside.Services.Attribution).Tracked += sent => tracked.Add(sent.Token);
        UserAttributionHelper.Init();
        Host.Frame(TimeSpan.FromHours(hours));

        foreach (var level in new[] { 6, 9, 10 }) UserAttributionHelper.LevelCompleted(level);
        Earn(1.2);
        UserAttributionHelper.PurchasedProduct("usd_0.99");
        UserAttributionHelper.PurchasedProduct("money_coins3");

        // The first product carries 0.99 in its name, which leaves 9.99 for the second.
        Assert.Equal(10.98, UserAttributionHelper.iapRevenueTotal, 0.001);
        Assert.Equal(sent, string.Join(' ', tracked.Where(static name => name.Contains("level") || name.StartsWith("target", StringComparison.Ordinal))));
    }

    /// <summary>
    /// The same 0.5 must be worth more than 1 for BR and at most 1 for NZ, so the country's factor
    /// is above 2 in one case and not in the other.
    /// </summary>
    [Theory]
    [InlineData("BR", 1)]
    [InlineData("NZ", 0)]
    public void RevenueIsWeighedByThePlayersCountry(string country, int sent)
    {
        GameSetup setup = new() { Values = { [Formulas] = """{"events": [{"name": "valuable", "formula": "total_revenue > 1"}]}""" } };
        LoadGame(setup);
        // The country is written to storage and the game restarted, so that the next start works
        // with it.
        DataStorage.SetString("CountryCodeProviderKestova.code", country, false);
        Restart();
        LoadAds(setup);
        FlexValues.ForceUpdate();
        Earn(0.5);
        Assert.Equal(sent, Reported("valuable").Count());
    }

    [Fact]
    public void TheFirstAdOfAUnitAndTheTestGroupAreReportedOnce()
    {
        StartWithAds();
        Request();
        Watch();
        Restart();
        StartWithAds();
        Assert.Single(Reported("first_ad_request"));
        Assert.Single(Reported("applovin_ab_group_received"));
    }

    [Fact]
    public void TheMediationHearsOfThePlayerOnceAlsoAfterARestartInsideTheProgram()
    {
        StartWithAds();
        List<string> heard = [];
        RestartInsideProgram();
        // Listens only after the restart inside the program. Subscriptions left over from the
        // earlier game would make a name arrive twice and break Single.
        Mediation.Tracked += (name, _) => heard.Add(name);
        Stage.Root.GetBelow<ShopFeature>()!.OpenShopTabOrWindow(null);
        Pass(8);
        Request();
        Watch();
        Assert.All(["game_shop_enter", "ad_view"], name => Assert.Single(heard, name));
    }

    [Fact]
    public void ACrashReportNamesTheAdThatWasOnTheScreen()
    {
        LoadAds();
        Request();
        // One second brings the ad onto the screen. Watch would close it again, and the report has
        // to be written while it is open.
        Pass(1);
        var crashes = (LocalCrashReporter)Outside.Services.Crashes;
        crashes.IsEnabled = true;
        crashes.Report("Out of memory");

        var report = File.ReadAllText(crashes.File.FullName);
        // The pattern doesn't cross a closing brace, so the unit has to stand in the same entry as
        // ad_show_start.
        Assert.Matches($"ad_show_start: [^}}]*{Units.RewardedUnit}", report);
    }

    /// <summary>
    /// Reports one impression with the given revenue as the mediation would, then runs two frames
    /// so that the listeners can react before the caller checks.
    /// </summary>
    void Earn(double revenue, string format = AdInfo.RewardedFormat)
    {
        Ads.Ads.OnImpressionSuccess(new(new("unit") { Format = format, Revenue = revenue }));
        Host.Frames(2);
    }
}
