/*
 * Tests the maximiser, which keeps several ad units loaded and shows the one with the best
 * revenue. Most tests call Start, which initialises the static Yieldmark on the simulated
 * mediation, and follow its events and loads; one builds a YieldmarkAdManager directly to read its
 * last report. Where a backend takes part, the nested Backend answers real HTTP requests on
 * loopback, so those tests wait with Await for a condition instead of only passing simulated time.
 * Yieldmark keeps its state between calls, so Dispose has to reset it after each test.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text.Json.Nodes;
using Kestova.AdRevenue;

namespace Kestova.Game.Tests;

public sealed class YieldmarkTests : AdsFixture
{
    public override void Dispose()
    {
        // Goes before the base class, while the mediation that Yieldmark was started with is still
        // in place. Without the reset the next test's Start would be ignored as a repeated one.
        Yieldmark.ResetAll();
        base.Dispose();
    }

    /// <param name="revenues">Of the units a, b and c. Negative for no price, not a number for no ad.</param>
    [Theory]
    [InlineData("a", 0.5, 0.5, 0.1)]
    [InlineData("b", -1.0, 0.0, -1.0)]
    [InlineData("c", 0.2, -1.0, 0.3)]
    [InlineData("b", double.NaN, -1.0, -1.0)]
    [InlineData(null, double.NaN, double.NaN, double.NaN)]
    public void TheReadyUnitWithTheBestRevenueIsShown(string? best, params double[] revenues)
    {
        string[] ids = ["a", "b", "c"];
        // Equal revenues go to the earlier unit, so 0.5 and 0.5 give a. A revenue of 0 beats a
        // missing price, and units without a price can still be shown: with no ad for a, b wins
        // over c. When none has an ad, nothing is shown.
        foreach (var (id, revenue) in ids.Zip(revenues))
        {
            (Mediation.Rewarded[id].Revenue, Mediation.Rewarded[id].HasNoFill) = (revenue, double.IsNaN(revenue));
        }
        string? shown = null;
        Yieldmark.Rewarded.OnAdDisplayedEvent += (id, _) => shown = id;
        Start(new() { FallbackRewardedIds = ids });
        Pass(0.5);

        // The return value tells at once whether an ad was found; the displayed event only follows
        // with time, hence the second wait.
        Assert.Equal(best is not null, Yieldmark.ShowBestRewarded("place"));
        Pass(0.5);
        Assert.Equal(best, shown);
    }

    [Theory]
    [InlineData(new float[0], new[] { 2, 4, 8, 16, 32, 64, 64 })]
    [InlineData(new[] { 5f, 10f }, new[] { 5, 10, 10 })]
    [InlineData(new[] { 5f, 0f }, new[] { 2, 4, 8 })]
    public void FailedLoadsBackOffUntilOneSucceeds(float[] intervals, int[] pauses)
    {
        var unit = Mediation.Rewarded["a"];
        List<double> times = [];
        Yieldmark.Rewarded.OnAdLoadFailedEvent += (_, _) => times.Add(Stage.Clock.RealTime);
        unit.HasNoFill = true;
        // Without intervals the pauses double from 2 up to 64 seconds. Given intervals are used in
        // order and the last one repeats, so 5 and 10 give 5, 10, 10. A 0 among them discards the
        // whole list and brings back the doubling.
        Start(new() { LocalConfig = new() { Rewarded = new() { AdId = { ["a"] = new() { RetryIntervalsSeconds = intervals } } } } });

        // Three seconds more than the pauses cover the first load and the delay of frames, yet are
        // too short for one further failure.
        Pass(pauses.Sum() + 3);
        Assert.Equal(pauses, Pauses());

        unit.HasNoFill = false;
        // Outlasts the longest pause of 64 seconds, so the unit has its ad before loads begin to
        // fail again.
        Pass(65);
        times.Clear();
        unit.HasNoFill = true;
        Assert.True(Yieldmark.ShowBestRewarded("place"));
        Watch(1);
        Pass(pauses[0]);
        // The successful load in between has reset the back-off: the first pause after the shown
        // ad is the shortest again, not a continuation of the earlier row.
        Assert.Equal(pauses[0], Pauses().First());

        IEnumerable<int> Pauses() => times.Zip(times.Skip(1), static (first, next) => (int)(next - first));
    }

    /// <summary>
    /// A format may be null, and so may a unit's intervals and parameters; the case of "Config"
    /// does not matter. One fault anywhere discards the whole answer: no format at all, no unit
    /// list, a null unit, text for a boolean, an empty list of intervals or a wrong type of
    /// parameters. 1e39 is a valid JSON number but overflows a float.
    /// </summary>
    [Theory]
    [InlineData("""{"config": {"interstitial": null}}""", true)]
    [InlineData("""{"Config": {"rewarded": {"ad_id": {"a": {"enabled": false, "retry_intervals_seconds": null, "extra_parameters": null}}}}}""", true)]
    [InlineData("""{"config": {}}""", false)]
    [InlineData("""[1]""", false)]
    [InlineData("""{"config": {"rewarded": {}}}""", false)]
    [InlineData("""{"config": {"rewarded": {"ad_id": {"a": null}}}}""", false)]
    [InlineData("""{"config": {"rewarded": {"ad_id": {"a": {"enabled": "true"}}}}}""", false)]
    [InlineData("""{"config": {"rewarded": {"ad_id": {"a": {"enabled": true, "retry_intervals_seconds": []}}}}}""", false)]
    [InlineData("""{"config": {"rewarded": {"ad_id": {"a": {"enabled": true, "retry_intervals_seconds": [1, 1e39]}}}}}""", false)]
    [InlineData("""{"config": {"rewarded": {"ad_id": {"a": {"enabled": true, "extra_parameters": []}}}}}""", false)]
    public void AnAnswerWithAnyFaultIsNoConfiguration(string answer, bool isValid) =>
        Assert.Equal(isValid, YieldmarkRemoteConfigFetcher.ParseRemoteConfig(answer) is not null);

    [Fact]
    public void TheBackendChoosesTheUnitsHearsOfThemAndPatchesThem()
    {
        using var backend = new Backend
        {
            Config = """{"config": {"rewarded": {"ad_id": {"a": {"enabled": true}, "b": {"enabled": false}}}}}""",
            Patch = """
                {"config": {"rewarded": {"ad_id": {
                  "a": {"enabled": false},
                  "b": {"enabled": true, "extra_parameters": {"floor": "2"}},
                  "new": {"enabled": true}}}}}
                """,
        };
        Mediation.Rewarded["a"].Revenue = 1;
        // The slash at the end of the address must not be doubled in the path, and the user's name
        // holds characters that need escaping in the query.
        Start(new() { BaseUrl = backend.Address + "/", UserId = "ann & bob", FallbackRewardedIds = ["fallback"] });
        // The fallback unit is not used while the backend's answer is still due, so nothing is
        // ready yet.
        Assert.False(Yieldmark.IsRewardedReady());

        // Unit b was off in the first answer. It can only become ready through the patch that came
        // back with an event.
        Await(static () => Mediation.Rewarded.IsReady("b"));
        Assert.Matches(@"^/config\?platform=\w+&.*&user_id=ann%20%26%20bob&session_id=[0-9a-f]{32}&.*&ad_formats=REWARDED$", backend.Query);
        Assert.Equal("2", Mediation.Rewarded["b"].ExtraParameters["floor"]);

        // The unit that was switched off still shows the ad that it holds, and then stays empty.
        Assert.True(Yieldmark.ShowBestRewarded("place"));
        Watch(0.5);
        Await(() => backend.Events.Any(static report => Is(report, "ad_hidden")) && backend.Events.Any(static report => Is(report, "ad_show_succeeded")));
        string[] ids = ["a", "b", "new", "fallback"];
        // Unit a was loaded once and, being switched off, not again after its ad. The patch
        // changes known units only, so "new" is never loaded, and the fallback is not needed once
        // a configuration has arrived.
        Assert.Equal([1, 1, 0, 0], ids.Select(static id => Mediation.Rewarded[id].Loads));

        var choice = backend.Events.Single(static report => Is(report, "ad_show_succeeded"));
        // The revenue is compared as JSON text because a number would not tell 1.0 from 1.
        Assert.Equal(("a", "1.0", "ann & bob"), ((string)choice["ad_unit_id"]!, choice["selected_revenue"]!.ToJsonString(), (string)choice["user_id"]!));
        Assert.True((bool)choice["ad_config_status"]!["rewarded"]!["b"]!["is_loaded"]!);

        static bool Is(JsonNode report, string name) => (string)report["event_name"]! == name;
    }

    [Fact]
    public void AFailingBackendLeavesTheLocalUnitsAtWork()
    {
        // The body would switch rewarded ads off if it were read. With status 500 it has to be
        // ignored, so that the fallback unit stays in use.
        using var backend = new Backend { Status = 500, Config = """{"config": {"rewarded": null}}""" };
        Start(new() { BaseUrl = backend.Address, FallbackRewardedIds = ["a"] });

        Await(() => Lines.Contains("[Yieldmark] Event log failed: HTTP 500"));
        Assert.True(Yieldmark.IsRewardedReady());
    }

    [Fact]
    public void WithoutThePlayersConsentTheBackendHearsNothing()
    {
        using var backend = new Backend { Config = """{"config": {"rewarded": null}}""" };
        var mayReport = false;
        // The condition is passed as a function, so the change further down takes effect without
        // another start.
        Start(new() { BaseUrl = backend.Address, FallbackRewardedIds = ["a"], IsReportingAllowed = () => mayReport });
        Pass(1);
        Assert.True(Yieldmark.IsRewardedReady());

        mayReport = true;
        Assert.True(Yieldmark.ShowBestRewarded("place"));
        Await(() => !backend.Events.IsEmpty);
        // The unit was loaded before the consent. That event must be dropped for good, not kept
        // and sent once reporting is allowed.
        Assert.DoesNotContain(backend.Events, static report => (string)report["event_name"]! == "ad_loaded");
    }

    [Fact]
    public void UnitsOfExcludedNetworksAreLeftOutUnderAnySpelling()
    {
        (Mediation.Rewarded["a"].Network, Mediation.Rewarded["a"].Revenue, Mediation.Rewarded["b"].Network) = ("FACE-book", 1, "Vungle");
        var config = new YieldmarkAdConfig { LocalConfig = new() { Rewarded = new() { AdId = { ["a"] = new(), ["b"] = new() } } } };
        var reports = new LastReport();
        // Built without Yieldmark so that the test's own logger receives the reports.
        using var manager = new YieldmarkAdManager(new(new MaxSdkWrapper(Mediation), config, null, new()), reports, new(), new());
        manager.StartLoading();
        Pass(0.5);

        // Unit a has the better price but its network, "FACE-book", counts as Meta whatever its
        // case and hyphen, so b is left.
        Assert.Equal("b", manager.Rewarded.GetBestAdInfo([YieldmarkAdNetwork.Meta])?.AdUnitId);
        // "Vungle" counts as Liftoff Monetize, so now both units are excluded. Meta is passed
        // twice but is reported once.
        Assert.False(
            manager.Rewarded.ShowBest("place", null, [YieldmarkAdNetwork.Meta, YieldmarkAdNetwork.LiftoffMonetize, YieldmarkAdNetwork.Meta]));
        Assert.Equal("all_candidates_excluded", (string)reports.Payload["failure_reason"]!);
        Assert.Equal("""["Facebook","Liftoff Monetize"]""", reports.Payload["excluded_networks"]!.ToJsonString());
    }

    [Fact]
    public void AContradictoryConfigurationIsRefusedAndOnlyTheNextOneStarts()
    {
        YieldmarkAdUnitsConfig units = new() { Rewarded = new() { AdId = { ["a"] = null } } };
        Assert.Contains("null config for ad unit 'a'", Assert.Throws<ArgumentException>(() => Start(new() { LocalConfig = units })).Message);
        // A valid fallback does not rescue a faulty local configuration.
        Assert.Throws<ArgumentException>(() => Start(new() { LocalConfig = units, FallbackRewardedIds = ["b"] }));

        // The refused attempts have not used up the one start. Blank and repeated ids are dropped,
        // and the second valid Start does nothing, which leaves a single load of b.
        Start(new() { FallbackRewardedIds = ["b", " ", "b"] });
        Start(new() { FallbackRewardedIds = ["b"] });
        Assert.Equal(1, Mediation.Rewarded["b"].Loads);
    }

    static void Start(YieldmarkAdConfig config) => Yieldmark.InitializeAds(new MaxSdkWrapper(Mediation), config, [YieldmarkAdFormat.Rewarded]);

    /// <summary>
    /// Keeps the host running while it waits, since the answers come over a real connection and are
    /// not bound to the simulated clock.
    /// </summary>
    void Await(Func<bool> condition) => LoopbackServer.Await(Host, condition);

    sealed class LastReport : IEventLogger
    {
        public JsonObject Payload { get; private set; } = [];

        /// <summary>
        /// Keeps only the latest event and never calls back with a configuration.
        /// </summary>
        public void LogEvent(JsonObject eventData, Action<YieldmarkAdUnitsConfig>? onConfigUpdated) => Payload = eventData;
    }

    /// <summary>The maximiser's backend on loopback.</summary>
    sealed class Backend : HttpMessageHandler
    {
        readonly LoopbackServer server;

        public Backend() => server = new(this);

        public string Address => server.Address;

        /// <summary>
        /// Applies to configuration requests and events alike.
        /// </summary>
        public int Status { get; init; } = 200;

        public string Config { get; init; } = "";

        /// <summary>The answer to every event.</summary>
        public string Patch { get; init; } = "";

        public string? Query { get; private set; }

        /// <summary>
        /// Filled while requests are served and read by the test's conditions at the same time, so
        /// it has to be a concurrent collection.
        /// </summary>
        public ConcurrentQueue<JsonNode> Events { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var isEvent = request is { Method.Method: "POST", RequestUri.PathAndQuery: "/event" };
            // An event is queued before its answer is returned. Any other request counts as one
            // for the configuration, and only the latest path and query are kept.
            if (isEvent) Events.Enqueue(JsonNode.Parse(await request.Content!.ReadAsStringAsync(cancellationToken))!);
            else Query = request.RequestUri!.PathAndQuery;
            return new((HttpStatusCode)Status) { Content = new StringContent(isEvent ? Patch : Config) };
        }

        protected override void Dispose(bool disposing)
        {
            // The server goes first, so that it passes no more requests to a handler that is
            // already disposed.
            server.Dispose();
            base.Dispose(disposing);
        }
    }
}
