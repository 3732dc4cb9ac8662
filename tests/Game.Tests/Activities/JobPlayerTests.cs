namespace Kestova.Game.Tests;

public sealed class JobPlayerTests
{
    [Fact]
    public void EverySideJobCanBeWonWithTheEnergyThatComesByItself()
    {
        using var player = new JobPlayer(seed: 1);
        Assert.Empty(player.Play());
        Assert.Equal(12, player.Reports.DistinctBy(static job => job.Name).Count());

        // A job leaves most of the day's energy to the main board.
        Assert.All(player.Reports, static job => Assert.InRange(job.Energy, 10, 200));
    }
}
