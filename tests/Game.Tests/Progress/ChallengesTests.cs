/*
 * Pins the daily orders that ChallengesConfig draws: which ones a given clock yields, and how they
 * are merged, priced, stored and renewed. Build makes a config from nine small pools and
 * initializes it, and GetGoals then yields five orders. Configs from Build save under the same
 * name, "Test", so a second one picks up what the first has stored. Tests that depend on the day
 * set Host.Time before they call Build.
 */
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class ChallengesTests : ContentFixture
{
    /// <summary>
    /// The day turns at 04:00 local time: 18:59Z is 03:59 in Tokyo and still yields the orders of 1
    /// March, while 19:00Z is 04:00 and yields those of 2 March. In July, 02:00Z is 04:00 in Berlin
    /// as well.
    /// </summary>
    [Theory]
    [InlineData("2026-03-01T12:00Z", "UTC", "96+25 60+50 70+61 71+30 95+40")]
    [InlineData("2026-03-01T18:59Z", "Asia/Tokyo", "96+25 60+50 70+61 71+30 95+40")]
    [InlineData("2026-03-01T19:00Z", "Asia/Tokyo", "65+35 95+76 75+10 96+55 66+40")]
    [InlineData("2026-03-02T12:00Z", "UTC", "65+35 95+76 75+10 96+55 66+40")]
    [InlineData("2026-07-02T12:00Z", "UTC", "70+25 91+35 66+10 90+55 65+71")]
    [InlineData("2026-07-02T02:00Z", "Europe/Berlin", "70+25 91+35 66+10 90+55 65+71")]
    public void ADaysOrdersAreTheSameEverywhereAndBeginAtFour(string time, string zone, string orders)
    {
        Host.Time.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);
        Host.Time.SetWallClock(DateTimeOffset.Parse(time));
        var challenge = Build();
        // Called for what it leaves behind: the draw is read from currentSave, where the two
        // wishes of an order are still apart.
        challenge.GetGoals();
        var amounts = challenge.currentSave!.values
            .Select(static pair => string.Join('+', pair.items.Select(static item => item.amount)));
        Assert.Equal(orders, string.Join(' ', amounts));
    }

    [Fact]
    public void AnItemThatIsDrawnTwiceForAnOrderIsAskedForOnceWithBothAmounts()
    {
        Host.Time.SetWallClock(DateTimeOffset.Parse("2026-03-01T12:00Z"));
        // The draw of this day is 96+25, 60+50 and so on. Both wishes are for the same item, so
        // 96+25 becomes one target of 121; unmerged targets would show a plus sign.
        Assert.Equal("121 110 131 101 135", Write(Build().GetGoals()));
    }

    /// <summary>
    /// An order combines two wishes, so it costs twice the given energy: 4 makes 8, 5 makes 10, 9
    /// makes 18 and 10 makes 20. From 10 on it pays dr2, and from 20, the threshold of the second
    /// reward row in Build, more experience and vg2.
    /// </summary>
    [Theory]
    [InlineData(4, 1, "vg1 dr1")]
    [InlineData(5, 1, "vg1 dr2")]
    [InlineData(9, 1, "vg1 dr2")]
    [InlineData(10, 2, "vg2 dr2")]
    [InlineData(99, 2, "vg2 dr2")]
    public void TheMoreAnOrderCostsTheMoreItPays(int energy, int experience, string rewards) => Assert.All(Build(energy).GetGoals(), goal =>
        Assert.Equal((experience, rewards), (goal.rewardsExp, string.Join(' ', goal.rewardsData))));

    [Fact]
    public void OrdersStayCompletedUntilTheDayIsOver()
    {
        Host.Time.SetWallClock(DateTimeOffset.Parse("2026-03-01T12:00Z"));
        Build().GetGoals()[2].Completed = true;
        var later = Build();
        Assert.Equal([false, false, true, false, false], later.GetGoals().Select(static goal => goal.Completed));
        Assert.StartsWith(
            """{"seed":1520,"time":"03/01/2026 12:00:00","values":[{"items":[{"chainType":0,"chainName":"vegetable","order":""",
            ProfileStorage.GetChallengesSave("Test"));

        Host.Time.SetWallClock(DateTimeOffset.Parse("2026-03-02T04:00Z"));
        // Even past four o'clock, GetGoals returns the old orders until RecalculateGoals runs. Had
        // it redrawn them itself, both texts would be equal.
        var before = Write(later.GetGoals());
        later.RecalculateGoals();
        Assert.DoesNotContain(later.GetGoals(), static goal => goal.Completed);
        Assert.NotEqual(before, Write(later.GetGoals()));
    }

    [Fact]
    public void WithTooLittleContentThereAreNoOrders()
    {
        var challenge = new ChallengesConfig();
        Assert.Empty(challenge.GetGoals());
        challenge.Init(Pack);
        Assert.Empty(challenge.GetGoals());
        // Asking again must not report the shortage again: Errors has to end with two messages.
        Assert.Empty(challenge.GetGoals());
        Assert.Equal(["[INFO] ChallengesConfig with ID:  not initialized!", " has too little to draw 5 orders from."], Errors);
    }

    /// <summary>Each pool offers two orders, which can be told apart by their amounts.</summary>
    ChallengesConfig Build(int energy = 1)
    {
        var challenge = new ChallengesConfig();
        // Amounts reveal their origin: pool 6 offers 60 with 61, or 65 with 66, so 66 is the
        // second wish of its second pair. Pairs below 60 hold a single wish.
        challenge.SetValuesFromBalanceConfig(
            [.. Enumerable.Range(1, 9).Select(pool => new ChallengesPool([Pair(10 * pool), Pair((10 * pool) + 5)]))],
            new([]),
            [Item("dr1")],
            [Item("dr2")],
            [new(10, 1, [Item("vg1")]), new(20, 2, [Item("vg2")])],
            "Test");
        challenge.SetClients(Pack.clients);
        challenge.Init(Pack);
        return challenge;

        ChallengesPoolPair Pair(int amount) => new() { items = amount >= 60 ? [Wish(amount), Wish(amount + 1)] : [Wish(amount)] };

        ChallengesGoal Wish(int amount) => new() { chainName = "vegetable", order = 1, amount = amount, eCost = energy };
    }

    static string Write(List<Goal> goals) => string.Join(' ', goals.Select(static goal =>
        string.Join('+', goal.goalTarget.Select(static target => target.targetAmount))));
}
