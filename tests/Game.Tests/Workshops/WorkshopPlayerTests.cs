/*
 * Lets a simulated player go through whole workshops with a fixed seed, and compares the levels,
 * the rank and the faults of a diligent player with those of one who spends little energy; a rank
 * up to 3 means a chest.
 */
namespace Kestova.Game.Tests;

public sealed class WorkshopPlayerTests
{
    [Theory]
    [InlineData("ws_kites")]
    [InlineData("ws_boats")]
    [InlineData("ws_royal")]
    public void TwoVisitsADayWinEveryLevelAndAChest(string variant)
    {
        using var player = new WorkshopPlayer(variant, seed: 1);

        var outcome = player.Play(energyPerVisit: 75);

        Assert.Empty(outcome.Faults);
        Assert.True(outcome is { Levels: 10, Rank: <= 3 }, $"{outcome}");
    }

    [Fact]
    public void WhoHardlyPlaysWinsNoChest()
    {
        using var player = new WorkshopPlayer("ws_kites", seed: 1);

        var outcome = player.Play(energyPerVisit: 8);

        Assert.True(outcome is { Levels: < 6, Rank: > 3, Faults: [] }, $"{outcome}");
    }
}
