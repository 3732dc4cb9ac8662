/*
 * Checks how energy recovers, is spent and is spared by endless energy, across restarts, pauses,
 * clock changes and uneven frames. One unit returns every 120 seconds until there are 100. Set
 * brings a fresh player from 100 to the wanted amount, and Spend fills in the arguments that most
 * tests don't care about. Stored data survives Restart, whose argument is the time spent away;
 * Endless must be initialised by the test after each restart.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Game.Tests;

public sealed class EnergyTests() : ContentFixture(keepsData: true)
{
    static EnergySystem Energy => CurrencyManager.instance.energySystem;

    static EndlessEnergySystem Endless => CurrencyManager.instance.endlessEnergySystem;

    /// <summary>In the last row the player has set the clock back.</summary>
    [Theory]
    [InlineData(40, 250, 42, 110)]
    [InlineData(40, 36_000, 100, 0)]
    [InlineData(99, 119, 99, 1)]
    [InlineData(99, 120, 100, 0)]
    [InlineData(130, 36_000, 130, 0)]
    [InlineData(40, -3600, 40, 120)]
    public void ComesBackWhileThePlayerIsAway(int energy, int away, int expected, int secondsLeft)
    {
        AllowFaults("Seconds passed negative");
        Set(energy);
        Restart(TimeSpan.FromSeconds(away));
        Assert.Equal((expected, secondsLeft), (ProfileStorage.numEnergy, Energy.currentTime));

        // Waiting out the remainder must give exactly one more unit, and none when the energy was
        // already full.
        Host.Wait(secondsLeft + 0.1);
        Assert.Equal(expected < 100 ? expected + 1 : expected, ProfileStorage.numEnergy);
    }

    [Theory]
    [InlineData(40, 250, 42, 110)]
    [InlineData(40, 119.5, 40, 1)]
    [InlineData(99, 119.5, 99, 1)]
    [InlineData(99, 120, 100, 0)]
    public void ComesBackWhileTheWindowIsAside(int energy, double away, int expected, int secondsLeft)
    {
        Set(energy);
        Stage.Application.Pause(true);
        // Time moves on while the application is paused, without frames being played. After 119.5
        // seconds half a second is left, which currentTime reports rounded up as 1.
        Host.Time.Advance(TimeSpan.FromSeconds(away));
        Stage.Application.Pause(false);
        Assert.Equal((expected, secondsLeft), (ProfileStorage.numEnergy, Energy.currentTime));

        Host.Wait(secondsLeft + 0.1);
        Assert.Equal(Math.Min(100, expected + 1), ProfileStorage.numEnergy);
    }

    [Fact]
    public void ComesBackWhileSummerTimeEnds()
    {
        Host.Time.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
        // This is one minute before clocks in Berlin go back from 3:00 to 2:00, so local time
        // drops by an hour during the wait. 200 seconds must still give one unit, neither none nor
        // many.
        Host.Time.SetWallClock(new(2026, 10, 25, 0, 59, 0, TimeSpan.Zero));
        Set(40);
        Host.Wait(200);
        Assert.Equal(41, ProfileStorage.numEnergy);
    }

    /// <summary>At the full rate, without focus, and on a machine so slow that the game's own time falls behind.</summary>
    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(0.2508)]
    [InlineData(0.9)]
    public void ComesBackOnTimeHoweverLongTheFramesAre(double frame)
    {
        Set(40);
        // Plays a little over 30 minutes in frames of the given length. 1800 / 120 = 15 units, so
        // 40 becomes 55; the extra second keeps the last unit clear of rounding.
        for (double played = 0; played < 30 * 60 + 1; played += frame) Host.Frame(TimeSpan.FromSeconds(frame));
        Assert.Equal(55, ProfileStorage.numEnergy);
    }

    [Theory]
    [InlineData(EnumNotEnoughTrigger.speedup_container, 5, "spent_currency_energy")]
    [InlineData(EnumNotEnoughTrigger.drop_from_container, 5, "")]
    [InlineData(EnumNotEnoughTrigger.unknown, 0, "")]
    public void IsCountedByWhatItWasSpentOn(EnumNotEnoughTrigger trigger, int counted, string report)
    {
        var analytics = new AnalyticsReader();
        AnalyticsHub.Connect(analytics);
        Spend(5, trigger);
        // Speeding up and dropping from a container both add to the stored counter, but only the
        // speed-up is reported at once. An unknown trigger is not counted.
        Assert.Equal((95, counted), (ProfileStorage.numEnergy, DataStorage.GetInt(EnergySystem.CURRENCY_SPENT, false, 0)));
        Assert.Equal(report, string.Join(' ', analytics.Events));

        // Spending more than the 95 left stops at 0 instead of going negative, and reports that
        // the resource ran out.
        Spend(200, EnumNotEnoughTrigger.unknown);
        Assert.Equal(0, ProfileStorage.numEnergy);
        Assert.Contains("resource_over", analytics.Events);
    }

    [Fact]
    public void ManyTapsAreReportedTogether()
    {
        var analytics = new AnalyticsReader();
        AnalyticsHub.Connect(analytics);
        for (var tap = 0; tap < 5; tap++) Spend(1, EnumNotEnoughTrigger.drop_from_container);
        // Drops are gathered for about a minute: nothing is sent after 59 seconds, and one event
        // covers all five after 61.
        Host.Wait(59);
        Assert.Empty(analytics.Events);
        Host.Wait(2);
        Assert.Equal(["spent_currency_energy"], analytics.Events);
    }

    [Fact]
    public void EndlessEnergySavesEnergyUntilItsTimeIsOverAlsoAfterARestart()
    {
        Endless.AddSeconds(600, silent: true);
        Endless.AddSeconds(300, silent: true);
        Assert.False(Endless.isActive);
        // Silent additions are added up, 600 + 300, but do not start the effect; this call does.
        Endless.SendUpdateEvent(0);
        Spend(10);
        Assert.Equal((true, 100), (Endless.isActive, ProfileStorage.numEnergy));

        // 800 of the 900 seconds pass while the game is closed, which leaves about 100.
        Restart(TimeSpan.FromSeconds(800));
        var calls = new List<string>();
        Endless.onStart += () => calls.Add("start");
        Endless.onEnd += () => calls.Add("end");
        // The handlers are attached before Init, because resuming the remaining time raises
        // onStart.
        Endless.Init();
        Spend(10);
        Assert.Equal((true, 100), (Endless.isActive, ProfileStorage.numEnergy));

        // 107 seconds outlast the remaining 100, so this spending costs energy again.
        Host.Wait(107);
        Spend(10);
        Assert.Equal((false, 90), (Endless.isActive, ProfileStorage.numEnergy));
        Assert.Equal(["start", "end"], calls);

        // Once used up, the effect must not come back with the next start.
        Restart();
        Endless.Init();
        Assert.False(Endless.isActive);
        Assert.Empty(Errors);
    }

    [Fact]
    public void EndlessEnergyEndsWhileTheGameIsClosed()
    {
        Endless.AddSeconds(60, silent: false);
        Assert.True(Endless.isActive);
        Restart(TimeSpan.FromMinutes(2));
        Endless.Init();
        Assert.False(Endless.isActive);
    }

    static void Set(int energy)
    {
        // Counts from the 100 units of a new player, so it gives the wanted amount only when
        // nothing was spent or added before.
        if (energy < 100) Spend(100 - energy);
        else Energy.AddEnergy(energy - 100, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, "pack");
    }

    static void Spend(int amount, EnumNotEnoughTrigger trigger = EnumNotEnoughTrigger.drop_from_container) =>
        Energy.SpendEnergy(
            amount,
            GameplayInterfaceState.Main,
            FieldGroup.CreateCommon(),
            new(trigger, EnumCurrencySink.GF_SpawnFromContainer, EnumCurrencySinkType.GameField));
}
