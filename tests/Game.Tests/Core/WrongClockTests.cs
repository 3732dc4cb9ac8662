/*
 * Plays visits under a clock that is wrong for a while and then right again, and checks that
 * nothing keeps a time taken from the wrong one. Restart moves the clock by the given span between
 * visits, and Visit gives the game a minute to settle. One test goes a year ahead, the other back
 * to 2020.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Kestova.Game.Tests;

/// <summary>The clock is put right after the game was started once while it was wrong.</summary>
public sealed partial class WrongClockTests() : GameFixture(keepsData: true)
{
    const int LongestWaitDays = 30;

    static readonly GameSetup events =
        new() { Albums = true, LuckyWheel = true, PiggyBank = true, Activities = true, Offers = true, ShopOffers = true, Tower = true, DailyChallenge = true };

    [Fact]
    public void NothingWaitsForTheYearToPass()
    {
        var (year, days) = (TimeSpan.FromDays(365), TimeSpan.FromDays(12));
        Visit(events with { Level = 25, PlayerLevel = 30 });
        Restart(year);
        Visit(events);
        // The second shift is 12 days minus 365, so the last visit is 12 days after the first.
        Restart(days - year);
        Visit(events);

        // A running label with more than 30 days left would be a countdown still bound to the year
        // ahead.
        var waits = Stage.Root.AllBelow<Label>().Where(static label => label.IsRunning && DaysLeft(label) > LongestWaitDays);
        Assert.Empty(waits.Select(static label => $"{label.Node.Parent?.Path}: {label.Text}"));
        Assert.All(["daily_challenge", "lucky_wheel", "piggy_bank"], badge => Assert.True(Stage.Root.Find(badge) is { IsLive: true }, $"{badge} is away."));
    }

    [Fact]
    public void AClockThatHasLostTheDateEndsNoJob()
    {
        var player = new GameSetup { Level = 12, Activities = true, Values = { ["activities_schedule"] = Jobs.Daily(("sidejob", "sj_nests")) } };
        Visit(player);
        Host.StartJob();
        // The distance back to the start of 2020; the same span later restores the clock, and the
        // job must still be there.
        var lost = Host.Time.GetUtcNow() - new DateTimeOffset(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);
        Restart(-lost);
        Visit(player);
        Restart(lost);
        Visit(player);
        Assert.Single(Host.StartedJobs());
    }

    /// <summary>
    /// Labels that do not begin with a number of days, such as "12d", count as 0.
    /// </summary>
    static int DaysLeft(Label label) => Days().Match(label.Text) is { Success: true } match
        ? int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture)
        : 0;

    [GeneratedRegex(@"^(\d+)d\b")]
    private static partial Regex Days();

    void Visit(GameSetup setup)
    {
        StartGame(setup);
        // Popups are closed twice, because more may open during the minute between.
        Host.ClosePopups();
        Host.FastForward(TimeSpan.FromMinutes(1));
        Host.ClosePopups();
    }
}
