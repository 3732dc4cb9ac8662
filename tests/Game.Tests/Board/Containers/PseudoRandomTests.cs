/*
 * Tests a random source that works like a bag: within one round every index comes up a fixed
 * number of times, and just the order is random. PseudoRandomManager holds such bags by key, and
 * saves and restores them, so that a round goes on after a restart.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class PseudoRandomTests : GameFixture
{
    /// <summary>
    /// Shares are rounded to whole draws: of 100, 0.125 would be 12.5 and gets 12, and 0.875 gets
    /// 88. The weights need not add up to 1.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1.0, 1 }, new[] { 5, 5 })]
    [InlineData(new[] { 0.25, 0.75 }, new[] { 25, 75 })]
    [InlineData(new[] { 0.125, 0.875 }, new[] { 12, 88 })]
    [InlineData(new[] { 3.0 }, new[] { 1 })]
    public void EachBagHoldsEverythingAsOftenAsItsShare(double[] weights, int[] counts)
    {
        var bag = new PseudoRandom(weights, 0.01);
        for (var round = 0; round < 3; round++)
        {
            var drawn = new int[weights.Length];
            for (var i = 0; i < counts.Sum(); i++) drawn[bag.GetNextIndex()]++;
            Assert.Equal(counts, drawn);
        }
    }

    [Fact]
    public void ASeededBagGoesOnWhereItWasStored()
    {
        double[] weights = [0.2, 0.3, 0.5];
        var bag = PseudoRandomManager.Get("7", weights, 0.01, seed: 7);
        for (var i = 0; i < 13; i++) bag.GetNextIndex();
        PseudoRandomManager.Save();
        // A bag that is already held is returned as it is, whatever weights are passed.
        Assert.Same(bag, PseudoRandomManager.Get("7", [1, 1], 0.01));

        // Forgets the bags in memory but not the saved ones. The seed alone would begin the
        // sequence again, so matching draws prove that the 13 earlier ones were stored.
        PseudoRandomManager.ResetAll();
        var restored = PseudoRandomManager.Get("7", weights, 0.01, seed: 7);
        Assert.NotSame(bag, restored);
        Assert.Equal(Draw(bag), Draw(restored));

        PseudoRandomManager.Remove("7");
        PseudoRandomManager.Save();
        Assert.Equal("{}", DataStorage.GetString("PseudoRandomManager.save", false, ""));

        static int[] Draw(PseudoRandom from) => [.. Enumerable.Range(0, 40).Select(_ => from.GetNextIndex())];
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(0, -1)]
    [InlineData(int.MaxValue, 1)]
    public void ASavedBagThatDoesNotFitIsBegunAnew(int step, int left)
    {
        var bag = new PseudoRandom([1, 1], 0.01, seed: 7, new() { distribution = [.. Enumerable.Repeat(left, 8)], step = step });
        // The indexes are 0 and 1, so their sum counts the draws of the second one: exactly 5 of
        // 10 in a fresh bag.
        Assert.Equal(5, Enumerable.Range(0, 10).Sum(_ => bag.GetNextIndex()));
    }

    [Fact]
    public void WhatCannotBeDrawnFromIsRefused()
    {
        Assert.Throws<ArgumentException>(static () => new PseudoRandom([], 0.01));
        Assert.Throws<ArgumentException>(static () => new PseudoRandom([1, 2], ["one"], 0.01));
        var bag = new PseudoRandom([1], 0.01);
        Assert.Throws<ArgumentOutOfRangeException>(() => bag.GetMinimalIndexesForDistribution([1], 1.5));
        Assert.Throws<ArgumentException>(() => bag.GetMinimalIndexesForDistribution([0.5], 0.1));
        Assert.Empty(Errors);
        // Too fine a precision is reported as an error but does not throw, unlike the calls above.
        bag.GetMinimalIndexesForDistribution([1], 0.001);
        Assert.Contains(Errors, static line => line.Contains("Distribution could be too big"));
    }
}
