/*
 * Pins down the arithmetic of a workshop's leaderboard: how opponents score in a tick, when ticks
 * are due, which places are rewarded and how opponents are named. The scoring tests run on 29
 * opponents and read the first six afterwards. The rules are called directly with ticks, hours and
 * dates, so no game has to be played.
 */
using Kestova.Game.Workshops;

namespace Kestova.Game.Tests;

/// <summary>Opponents start at 290, 280 … 10 points, and score 10 in a normal tick and 2 in a slow one.</summary>
public sealed class LeaderboardRulesTests : GameFixture
{
    /// <summary>
    /// The range from 10 to 10 leaves no room for chance, so exact scores can be expected.
    /// </summary>
    readonly LeaderboardBotsAdjustmentsConfig config = new()
    {
        skillLevels = [.. Enumerable.Repeat(new WorkshopLeaderboardBotSkillLevel { scoreRangeMin = 10, scoreRangeMax = 10 }, 5)],
    };

    /// <summary>
    /// Listed from the lowest score to the highest. The calculation sorts this same list, which is
    /// why Leaders finds the best opponents at its start.
    /// </summary>
    readonly List<WorkshopLeaderboardParticipantSaveData> bots =
        [.. Enumerable.Range(1, 29).Select(static i => new WorkshopLeaderboardParticipantSaveData { score = 10 * i, state = LBBotsStates.Normal })];

    string Leaders => string.Join(' ', bots.Take(6).Select(static bot => bot.score));

    /// <summary>
    /// With a player at 500 in tick 5, the first three opponents jump to 510, and the fourth only
    /// goes from 260 to 270. If the player already had 500 before, the fourth jumps too. A player
    /// at 100, or one who stands still at 255, slows the tick to 2 points. In tick 63 nobody jumps.
    /// </summary>
    [Theory]
    [InlineData(12, 300, 0, "1010 1010 1010 310 310 242")]
    [InlineData(5, 500, 0, "510 510 510 270 260 250")]
    [InlineData(5, 500, 500, "510 510 510 510 260 250")]
    [InlineData(5, 255, 0, "300 290 280 270 260 250")]
    [InlineData(5, 100, 0, "292 282 272 262 252 242")]
    [InlineData(5, 255, 255, "292 282 272 262 252 242")]
    [InlineData(63, 500, 0, "300 290 280 270 260 250")]
    public void OpponentsKeepCloseToThePlayer(int tick, int playerScore, int previousScore, string leaders)
    {
        new LeaderboardBotsTickScoreUpdate(bots, config).CalculateBotsScore(tick, playerScore, previousScore);

        Assert.Equal(leaders, Leaders);
    }

    [Fact]
    public void OpponentsGiveUpOnAPlayerBeyondTheLastTarget()
    {
        var ticks = new LeaderboardBotsTickScoreUpdate(bots, config);

        ticks.CalculateBotsScore(62, 7000, 0);
        ticks.CalculateBotsScore(63, 7000, 0);

        // The first four gained 12, one normal and one slow tick, and the next two gained 4, two
        // slow ones. Nobody jumped towards 7000.
        Assert.Equal("302 292 282 272 254 244", Leaders);
    }

    /// <summary>
    /// After 30 hours two opponents are far ahead. The list isn't sorted again after the raise, so
    /// 270 stands before 275.
    /// </summary>
    [Theory]
    [InlineData(5, "300 290 280 270 260 250")]
    [InlineData(30, "2510 2510 280 270 275 270")]
    public void OpponentsMakeUpForALateStart(int hours, string leaders)
    {
        new LeaderboardBotsTickScoreUpdate(bots, config).ApplyStartScore(hours);

        Assert.Equal(leaders, Leaders);
    }

    /// <summary>
    /// From hour 10 to hour 21.5 there are nine hourly ticks, 11 to 19, and seven after the end at
    /// 20. By hour 999 the push has stopped at thirteen, which makes 22.
    /// </summary>
    [Theory]
    [InlineData(10, 10.9, 0, 11)]
    [InlineData(10, 15.75, 5, 16)]
    [InlineData(10, 21.5, 16, 20)]
    [InlineData(10, 999, 22, 20)]
    [InlineData(19, 20.01, 0, 20)]
    [InlineData(19, 21.5, 7, 20)]
    public void TicksComeHourlyAndInAShortPushAfterTheEnd(int lastHour, double hour, int ticks, int nextHour)
    {
        var day = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        var record = new WorkshopLeaderboardSaveData { opponents = bots, lastScoreUpdate = At(lastHour), nextScoreUpdate = At(lastHour + 1), endDate = At(20) };

        WorkshopLeaderboardBotsScoreUpdater.Update(record, day.AddHours(hour));

        // A second call at the same moment finds nothing due.
        Assert.False(WorkshopLeaderboardBotsScoreUpdater.Update(record, day.AddHours(hour)));
        Assert.Equal((ticks, At(nextHour)), (record.currentTick, record.nextScoreUpdate));

        string At(int time) => WorkshopLeaderboardSaveData.Write(day.AddHours(time));
    }

    /// <summary>
    /// Place 0 counts as 1, a range beyond 30 is cut off, and a reversed or unreadable range
    /// rewards nobody.
    /// </summary>
    [Theory]
    [InlineData("1-3", "1 2 3")]
    [InlineData("0", "1")]
    [InlineData("3-1", "")]
    [InlineData("29-40", "29 30")]
    [InlineData("first-2", "")]
    public void RewardsGoToThePlacesThatExist(string positions, string ranks)
    {
        var table = WorkshopLeaderboardConfig.ParseRewards(new() { lRewards = [new() { positions = positions, rewards = [new("coins", 1)] }] });

        Assert.Equal(ranks, string.Join(' ', Enumerable.Range(1, 30).Where(rank => table[rank - 1].itemPacks.Count > 0)));
    }

    [Fact]
    public void ShortWordListsStillGiveDifferentNames() =>
        Assert.Equal(29, new WorkshopLeaderboardBotsNames { prefixes = ["Otter"] }.GetNames(29).Distinct().Count());
}
