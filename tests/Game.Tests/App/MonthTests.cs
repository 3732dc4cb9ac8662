namespace Kestova.Game.Tests;

/// <summary>A short form of the simulated player's <c>--month</c>, late in the game, where every feature is open.</summary>
public sealed class MonthTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void DaysInTheWholeGameLogNoErrorLockNothingAndAccountForEveryCoin(bool isRough)
    {
        using var player = new MonthPlayer(new() { Days = 2, Hours = [9, 20], Level = 21, MovesPerBoard = 40, IsRough = isRough });

        var problems = player.Play();

        Assert.True(problems is [], string.Join("\n", problems));
        Assert.Equal(isRough, player.Kills > 0);
        Assert.All(player.Days, static day => Assert.True(day.EnergyUsed > 0));
    }
}
