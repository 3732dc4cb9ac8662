/*
 * The rules of the lucky wheel are checked mostly without playing it: how a pool fills the eight
 * slots, how a spin picks one, and when the schedule names a wheel. Block builds small pools,
 * SelectItems turns a pool into slots, and GetItemIdx draws from them. WinLimitations is made from
 * those same slots and must be told of each win, since the next draw depends on its counts. The
 * last test runs the built-in pools through the same filling.
 */
using Kestova.Game.Events;
using static Kestova.Game.Events.LuckyWheelPoolsConfig;

namespace Kestova.Game.Tests;

public sealed class LuckyWheelRulesTests : GameFixture
{
    /// <summary>
    /// The letters are the initials of the slots' qualities. Legend picks first, then rare, and
    /// common takes what is left. In the second row legend gets slots 0 and 2 and the one rare gets
    /// 6, so the order of filling is not the order on the wheel. Nine legends are cut to eight
    /// slots.
    /// </summary>
    [Theory]
    [InlineData(1, 3, "LCRCRCRC")]
    [InlineData(2, 1, "LCLCCCRC")]
    [InlineData(0, 0, "CCCCCCCC")]
    [InlineData(9, 3, "LLLLLLLL")]
    public void TheBestQualitiesTakeTheirSlotsFirst(int legend, int rare, string expected)
    {
        var pool = new Pool { common = Block("coins", 0, 1), rare = Block("energy", rare, 1), legend = Block("gems", legend, 1) };

        var slots = new LuckyWheelRewardsDistribution(pool).SelectItems();

        Assert.Equal(expected, string.Concat(slots.Select(static slot => $"{slot.quality}"[0])));
    }

    [Fact]
    public void RewardsRepeatOnlyWhenNoOtherSuitsTheLevel()
    {
        ProfileStorage.numLevels = 12;
        // At level 12 only the amounts 1 to 3 suit: levelTo 12 already shuts out the fourth, and
        // levelFrom 13 the fifth and the legend.
        var pool = new Pool { common = Block("coins", 0, 1, amounts: 5), legend = Block("gems", 1, 5) };
        (pool.common.rewards[3].levelTo, pool.common.rewards[4].levelFrom, pool.legend.rewards[0].levelFrom) = (12, 13, 13);
        ExpectFaults("No suitable items in pool");

        for (var filling = 0; filling < 20; filling++)
        {
            var slots = new LuckyWheelRewardsDistribution(pool).SelectItems();

            // With no legend for this level, its slot falls back to one en1 with a drop chance of
            // 1, and the expected fault is reported.
            Assert.Equal(("en1", 1f), (slots[0].itemPack.s, slots[0].dropChance));
            // Slots 2, 6 and 4 use up the three suitable amounts without a repeat. The other
            // common slots then have to repeat them.
            Assert.Equal([1, 2, 3], new[] { slots[2], slots[6], slots[4] }.Select(static slot => slot.itemPack.x).Order());
            Assert.All(slots, static slot => Assert.InRange(slot.itemPack.x, 1, 3));
        }
    }

    [Fact]
    public void ManySpinsFollowTheWeights()
    {
        const int Spins = 40_000;
        Stage.RandomSource = new(7);
        var wheel = new LuckyWheelRewardsDistribution(
            new() { common = Block("coins", 0, 10), rare = Block("energy", 3, 3), legend = Block("gems", 1, 1) });
        var slots = wheel.SelectItems();
        var counted = new WinLimitations(slots);

        for (var spin = 0; spin < Spins; spin++) counted.IncreaseRewardCounter(wheel.GetItemIdx(slots, counted));

        // A weight counts for each slot of its quality. Four common, three rare and one legend
        // slot make 4 * 10 + 3 * 3 + 1 = 50, so the shares are 10/50, 3/50 and 1/50.
        double[] shares = [0.02, 0.2, 0.06, 0.2, 0.06, 0.2, 0.06, 0.2];
        Assert.All(shares, (share, slot) => Assert.Equal(share, (double)counted.WinsOf(slot) / Spins, tolerance: 0.006));
    }

    [Fact]
    public void ASlotWinsNoEarlierAndNoMoreOftenThanItsQualityAllows()
    {
        Stage.RandomSource = new(7);
        // The huge legend weight makes slot 0 win practically whenever it is allowed, so only the
        // limits can hold it back.
        var pool = new Pool { common = Block("coins", 0, 1), legend = Block("gems", 1, 1e6f) };
        (pool.common.maxWins, pool.legend.maxWins, pool.legend.startSpin) = (1, 2, 2);
        var wheel = new LuckyWheelRewardsDistribution(pool);
        var slots = wheel.SelectItems();
        var (counted, won) = (new WinLimitations(slots), new List<int>());

        for (var spin = 0; spin < 9; spin++)
        {
            won.Add(wheel.GetItemIdx(slots, counted));
            counted.IncreaseRewardCounter(won[^1]);
        }

        // Draws are counted from zero. The legend may win from draw 2 and only twice, so it takes
        // draws 2 and 3. The other seven draws use up the common slots, one win each.
        Assert.Equal([0, 0], won[2..4]);
        Assert.Equal([0, 0, 1, 2, 3, 4, 5, 6, 7], won.Order());
        Assert.Empty(Errors);
        // After nine draws no slot may win any more. The draw then returns index 0 and reports the
        // fault expected below, which is why the errors are checked as empty first.
        Assert.Equal(0, wheel.GetItemIdx(slots, counted));
        ExpectFaults("Something went wrong with LW rewards chances");
    }

    /// <summary>
    /// The first entry runs from Monday 3 March at 10:00 for 48 hours, its last minute included.
    /// The second, given by the number of Tuesday, overlaps it from Tuesday on but runs only when
    /// the first is over. The misspelt day is passed over, and a start date that is unreadable or
    /// still ahead gives no wheel.
    /// </summary>
    [Theory]
    [InlineData("01/01/2020 10:00:00", "2031-03-03 09:59", null)]
    [InlineData("01/01/2020 10:00:00", "2031-03-03 10:00", "first")]
    [InlineData("01/01/2020 10:00:00", "2031-03-05 10:00", "first")]
    [InlineData("01/01/2020 10:00:00", "2031-03-05 10:01", "second")]
    [InlineData("01/01/2020 10:00:00", "2031-03-06 10:01", null)]
    [InlineData("01/01/2032 10:00:00", "2031-03-03 12:00", null)]
    [InlineData("soon", "2031-03-03 12:00", null)]
    public void TheFirstEntryThatCoversTheMomentRuns(string startDate, string now, string? expected)
    {
        object[] entries = [new { id = "typo", day = "Mondy" }, new { id = "first", day = "monday" }, new { id = "second", day = "2" }];
        LoadGame(new() { Values = { [LuckyWheelSchedule.LW_SCHEDULE] = new { isActive = true, startDate, durationH = 48, entries } } });

        Host.Time.SetWallClock(InvariantDate.Read(now)!.Value);

        Assert.Equal(expected, new LuckyWheelSchedule(new()).TryGetId()?.id);
    }

    /// <summary>
    /// Each row breaks one part: 13 can't be a month, a duration of 0 leaves no time to run, and
    /// the day's name is misspelt.
    /// </summary>
    [Theory]
    [InlineData("13/12/2026", 48, "Monday")]
    [InlineData("2020-01-01", 0, "Monday")]
    [InlineData("2020-01-01", 48, "Mondy")]
    public void APlanThatCanNeverStartAWheelIsReported(string startDate, int durationH, string day)
    {
        object[] entries = [new { id = "fair", day }];
        LoadGame(new() { Values = { [LuckyWheelSchedule.LW_SCHEDULE] = new { isActive = true, startDate, durationH, entries } } });
        Assert.Null(new LuckyWheelSchedule(new()).TryGetId());
        Assert.Contains(Warnings, line => line.Contains("lucky wheel", StringComparison.Ordinal));
    }

    [Fact]
    public void EveryBuiltInWheelHasEightDifferentRewardsThatCanBePaidAtAnyLevel()
    {
        StartGame(new() { Level = 12, LuckyWheel = true });
        var pools = Host.Wheel().Save.Data.rewardsPools;
        var records = Values.FlexValues.GetObject<LuckyWheelConfig>(LuckyWheelInitializer.LUCKY_WHEEL_CONFIG)!.records;

        foreach (var milestone in records.SelectMany(static record => record.milestones))
        {
            var pool = pools.Find(milestone.poolID)!;
            Assert.True(milestone.reward.CheckIfEligible(), milestone.reward.s);
            Assert.All([.. pool.common.rewards, .. pool.rare.rewards, .. pool.legend.rewards], static (PoolElement element) =>
                Assert.True(element.item.CheckIfEligible(), element.item.s));
            foreach (var level in (int[])[12, 25, 500])
            {
                // Filling looks at the player's level, so it is set before SelectItems. A repeated
                // pair of code and amount would mean that the pool has too few rewards for that
                // level.
                ProfileStorage.numLevels = level;
                var slots = new LuckyWheelRewardsDistribution(pool).SelectItems();
                Assert.Distinct(slots.Select(static slot => (slot.itemPack.s, slot.itemPack.x)));
            }
        }
    }

    /// <summary>
    /// Makes rewards of one code with the amounts 1 to amounts. A levelTo of -1 means no upper
    /// level. The pickAmount of common blocks has no effect, since common fills the remaining
    /// slots.
    /// </summary>
    static Quality Block(string code, int pickAmount, float weight, int amounts = 1) => new()
    {
        pickAmount = pickAmount,
        weight = weight,
        maxWins = Quality.Unlimited,
        rewards = [.. Enumerable.Range(1, amounts).Select(amount => new PoolElement { item = new(code, amount), levelTo = -1 })],
    };
}
