/*
 * Checks what an order or level works out by itself: weight and readiness from its targets, its
 * place from its id, the rewards in force, and completion. Goals are built directly with the few
 * properties that a case needs. Completion goes through DataStorage under the id, so objects with
 * equal ids share it there, although each caches what it has read.
 */
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class GoalTests : ContentFixture
{
    /// <summary>
    /// The numbers fit a sum: 1000 for a filled target, the held amount for an unfilled one, and
    /// 10,000 once nothing is missing. So 3 of 5 and 4 of 4 make 1003, and two filled targets make
    /// 12,000. A completed order weighs 100,000 and isn't ready.
    /// </summary>
    [Theory]
    [InlineData(false, 1003, false, 3, 5, 4, 4)]
    [InlineData(false, 12_000, true, 5, 5, 4, 4)]
    [InlineData(false, 10_000, true)]
    [InlineData(true, 100_000, false, 0, 5)]
    public void TheNearerAnOrderIsToItsEndTheHeavierItIs(bool isCompleted, int weight, bool isReady, params int[] heldAndWanted)
    {
        var goal = new Goal
        {
            id = "1/1/1",
            goalTarget = [.. heldAndWanted.Chunk(2).Select(pair => new GoalTarget(Item("vg1"), pair[1]) { currentAmount = pair[0] })],
            Completed = isCompleted,
        };
        Assert.Equal((weight, isReady), (goal.Weight, goal.Ready));
    }

    /// <summary>
    /// Parts that are absent or not numeric become -1, but the message comes just for absent ones:
    /// "17a" lacks two, "1/x" lacks one.
    /// </summary>
    [Theory]
    [InlineData("2/5/3", 2, 5, 3, 0)]
    [InlineData("17a", -1, -1, -1, 2)]
    [InlineData("1/x", 1, -1, -1, 1)]
    public void AnOrdersIdSaysWhereItBelongs(string id, int season, int level, int order, int errors)
    {
        var goal = new Goal { id = id };
        Assert.Equal((season, level, order), (goal.seasonNumber, goal.levelIndex, goal.orderIndex));
        Assert.Equal(errors, Errors.Count(static error => error == "Can't get array element"));
    }

    /// <summary>
    /// Import stops at the first unsupported code and keeps those before it, so gems is lost after
    /// nothing. An empty list leaves the order's own rewards in force.
    /// </summary>
    [Theory]
    [InlineData("coins vg2 CSTEP", "", "coins vg2 CSTEP")]
    [InlineData("coins nothing gems", "Not supported nothing", "coins")]
    [InlineData("coins event_tokens", "Not supported event_tokens", "coins")]
    [InlineData("", "Null or empty rewards", "vg1")]
    public void ImportedRewardsHoldUntilTheyAreReset(string codes, string error, string inForce)
    {
        AllowFaults("Can't find suitable item", "Not supported", "Null or empty rewards");
        var goal = new Goal { rewardsItems = [new("vg1", 1)] };
        var rewards = codes.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static code => new ItemPack(code, 1));
        var isTaken = goal.ImportRewards([.. rewards], out var message);
        Assert.Equal((error.Length == 0, error, inForce), (isTaken, message, string.Join(' ', goal.rewardsData)));

        goal.ResetRewards();
        Assert.Equal("vg1", string.Join(' ', goal.rewardsData));
    }

    [Fact]
    public void CompletionIsStoredAndReadOnce()
    {
        var (level, other) = (new Level { id = "1_1" }, new Level { id = "1_1" });
        // This read matters: it caches false, which is why the change made through the other
        // object stays unseen until ResetCache.
        Assert.False(other.Completed);
        level.Completed = true;
        Assert.Equal(1, DataStorage.GetInt("ProfileStorage_GoalCompletedState/1_1", false, 0));
        Assert.True(level.Clone().Completed);
        Assert.False(other.Completed);

        other.ResetCache();
        Assert.True(other.Completed);
    }
}
