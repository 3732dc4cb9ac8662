/*
 * Simulates whole treasure hunts with a fixed seed and checks that the grand prize is won without
 * faults, but only after 42 hours.
 */
namespace Kestova.Game.Tests;

public sealed class HuntPlayerTests
{
    [Theory]
    [InlineData("mt_river", 2)]
    [InlineData("mt_moon", 3)]
    public void AFewVisitsADayWinTheGrandPrizeOnTheLastDay(string variant, int visitsPerDay)
    {
        using var player = new HuntPlayer(variant, seed: 1);

        var outcome = player.Play(visitsPerDay);

        Assert.Empty(outcome.Faults);
        Assert.True(outcome is { IsWon: true, Time.TotalHours: > 42 }, $"{outcome}");
    }
}
