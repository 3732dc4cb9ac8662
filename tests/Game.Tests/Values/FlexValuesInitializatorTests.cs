/*
 * Measures how long a start-up waits for the platform, the network and remote files, and which
 * values are in force afterwards. Start runs one launch frame by frame on the stage's clock and
 * returns its seconds, and StartNext begins a new launch before it does the same. The built-in
 * energy is 5, so another number shows that a server's value got through. Analytics are connected
 * in the constructor, before any launch can report.
 */
using Kestova.Game.App;
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Tests;

public sealed class FlexValuesInitializatorTests : ValuesFixture
{
    static readonly StartWaits insistent = StartWaits.Local with { NeedsConnection = true };

    readonly AnalyticsReader analytics = new();
    int alerts;

    public FlexValuesInitializatorTests() => AnalyticsHub.Connect(analytics);

    [Fact]
    public void WithLocalServicesTheFirstStartWaitsForNothingAndAsksNobody()
    {
        Assert.InRange(Start(StartWaits.Local), 0, 1);
        Assert.InRange(StartNext(StartWaits.Local), 0, 0.5);
        Assert.Empty(Files.Asked);
        Assert.Equal("default", analytics.Parameters["ab_value_7"]);
    }

    [Fact]
    public void TheFirstLaunchReportsItsVariantsBeforeItAsksForTheValuesThatFollowFromThem()
    {
        SetOnServer(new { ab_value = "blue", energy = 1 });
        var time = Start(null, () =>
        {
            // The server changes its answer only once the variants have been flushed. Energy can
            // be 2 at the end only if the values are asked for after that.
            if (analytics.Events.Contains("flush")) SetOnServer(new { ab_value = "blue", energy = 2 });
        });

        Assert.InRange(time, 8, 8.5);
        Assert.Equal(("blue", "default"), (analytics.Parameters["ab_value"], analytics.Parameters["ab_value_2"]));
        Assert.Equal(2, FlexValues.GetLong("energy"));
    }

    [Fact]
    public void TheFirstLaunchDoesntGoOnWithoutANetwork()
    {
        Stage.Web.Reachability = Reachability.None;
        Start(insistent, () =>
        {
            // Each alert lasts a second and the network returns during the third, so exactly three
            // show that the launch kept asking and then went on.
            if (alerts == 3) Stage.Web.Reachability = Reachability.Carrier;
        });
        Assert.Equal(3, alerts);
    }

    [Fact]
    public void APlatformThatWillNeverBeReadyIsntWaitedFor()
    {
        Start(StartWaits.Local with { ForRemoteValues = 4 }, isUnavailable: true);
        Assert.Contains("[FlexValuesInitializator] AB values addition timed out", Warnings);
        Assert.Contains(Warnings, static line => line.EndsWith("Load timed out. isUnavailable: True, isReady: False", StringComparison.Ordinal));
    }

    /// <summary>
    /// An answer after one second is taken, and the launch then lasts 1 second with a store and 3
    /// without. An answer that needs 60 seconds is given up after 5, and without a network there is
    /// no wait. In both of these cases the 6 of the launch before stays.
    /// </summary>
    [Theory]
    [InlineData(Reachability.LocalNetwork, 1, true, 1, 1.5, 7)]
    [InlineData(Reachability.LocalNetwork, 1, false, 3, 3.5, 7)]
    [InlineData(Reachability.Carrier, 60, true, 5, 5.5, 6)]
    [InlineData(Reachability.None, 60, true, 0, 0.5, 6)]
    public void ALaterLaunchGivesTheServerAShortWhile(Reachability network, double delay, bool hasStore, double least, double most, long energy)
    {
        SetOnServer(new { energy = 6 });
        Start(StartWaits.Local);
        SetOnServer(new { energy = 7 });
        (Stage.Web.Reachability, Server.Delay, Purchaser.initialized) = (network, delay, hasStore);

        Assert.InRange(StartNext(null), least, most);

        Assert.Equal(energy, FlexValues.GetLong("energy"));
        // This outlasts the delay of 60 seconds: an answer that comes too late must not change
        // values in the middle of a session.
        Host.Wait(70);
        Assert.Equal(energy, FlexValues.GetLong("energy"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EachLaunchAnnouncesTheValuesOfTheDevice(bool isUnavailable)
    {
        for (var launch = 0; launch < 2; launch++)
        {
            // Starts at 0, so the 5 can only come from the announcement. Each launch subscribes
            // anew.
            var energy = 0L;
            FlexValues.onUpdated += () => energy = FlexValues.GetLong("energy");
            Start(StartWaits.Local, isUnavailable: isUnavailable);
            Assert.Equal(5, energy);
            StartAgain();
        }
    }

    [Fact]
    public void FilesThatDontComeHoldUpOnlyTheFirstLaunch()
    {
        ExpectFaults("no answer within 30 seconds");
        Start(StartWaits.Local);
        Files.IsHolding = true;
        Assert.InRange(StartNext(StartWaits.Local, File("price")), 5, 5.5);
        // After this the launch counts as a first one again, which is held up longer than the 5
        // seconds above.
        FlexValuesInitializator.Reset();
        StartAgain();
        StartPlatform();
        // Started by hand, because the Start helper returns only when the launch has ended, and
        // this one must still be running after 26 seconds.
        var start = Stage.Routines.Start(new FlexValuesInitializator(BuiltIn(File("price")), insistent).OnStart(Alert));
        Host.Wait(26);
        Assert.True(start.IsRunning);
    }

    public override void Dispose()
    {
        // The flag is static and would otherwise carry over into later tests.
        Purchaser.initialized = false;
        base.Dispose();
    }

    double StartNext(StartWaits? waits, params ValuesContainerDefaultEntry[] entries)
    {
        StartAgain();
        return Start(waits, entries: entries);
    }

    /// <summary>Runs a whole start-up and returns how many seconds it took.</summary>
    double Start(StartWaits? waits, Action? eachFrame = null, bool isUnavailable = false, params ValuesContainerDefaultEntry[] entries)
    {
        StartPlatform(isUnavailable);
        var initializator = new FlexValuesInitializator(BuiltIn([Number("energy", 5), .. entries]), waits);
        var begin = Stage.Clock.Time;
        var start = Stage.Routines.Start(initializator.OnStart(Alert));
        // The callback runs before the check for the end, so a test can change the surroundings in
        // each frame, the last included.
        Until(() =>
        {
            eachFrame?.Invoke();
            return !start.IsRunning;
        });
        return Stage.Clock.Time - begin;
    }

    IEnumerator<Wait> Alert()
    {
        // An iterator's body runs only when it is advanced, so this counts alerts that were really
        // shown and not mere calls.
        alerts++;
        yield return Wait.Seconds(1);
    }
}
