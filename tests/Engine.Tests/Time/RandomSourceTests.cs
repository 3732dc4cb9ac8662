/*
 * Pins the number sequence of a seeded random source, and checks that its ranges are even and
 * leave out the upper end, unless both ends are equal.
 */
namespace Kestova.Engine.Tests;

public sealed class RandomSourceTests
{
    /// <summary>Saved games and daily challenges rely on these very numbers.</summary>
    [Fact]
    public void ASeedGivesTheSameNumbersForEver()
    {
        var chance = new RandomSource(2026);

        Assert.Equal([85, 47, 66, 38, 79, 72, 95, 80], Enumerable.Range(0, 8).Select(_ => chance.Range(0, 100)));
    }

    [Fact]
    public void ARangeIsEvenAndKeepsToItsEnds()
    {
        var chance = new RandomSource(1);
        var counts = new int[6];
        // Adding 3 turns -3 to 2 into the indexes 0 to 5; a drawn 3 would fall outside the array.
        for (var i = 0; i < 60_000; i++) counts[chance.Range(-3, 3) + 3]++;

        Assert.All(counts, count => Assert.InRange(count, 9_500, 10_500));
        Assert.All(Enumerable.Range(0, 1000), _ => Assert.InRange(chance.Range(2f, 3f), 2, 3));
        Assert.Equal(7, chance.Range(7, 7));
        Assert.InRange(chance.Range(int.MinValue, int.MaxValue), int.MinValue, int.MaxValue - 1);
        Assert.Throws<ArgumentOutOfRangeException>(() => chance.Range(1, 0));
    }
}
