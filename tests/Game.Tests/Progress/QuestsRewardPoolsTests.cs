/*
 * Checks that the reward pools pick an entry by the player's progress and stay at the last entry
 * once progress goes past the end.
 */
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class QuestsRewardPoolsTests : BoardFixture
{
    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 2)]
    [InlineData(5, 2)]
    public void LaterEpisodesPayWhatTheLastOneDoes(int level, int coins)
    {
        ProfileStorage.numLevels = level;
        var pools = new QuestsRewardPoolsConfig();
        Assert.Empty(pools.GetCompleteRewards().Concat(pools.GetExpiredRewards()));
        pools.SetValuesFromBalanceConfig([new(Pool(0)), new(Pool(10))], Pool(20));
        // Either complete pool may be drawn, so fifty draws gather both: 1 and 11 at level 1, 2
        // and 12 later on.
        Assert.Equal([coins, 10 + coins], Enumerable.Range(0, 50).Select(_ => pools.GetCompleteRewards()[0].count).Distinct().Order());
        Assert.Equal(20 + coins, pools.GetExpiredRewards()[0].count);
    }

    /// <summary>
    /// Gives two entries paying start + 1 and start + 2 coins, so an amount reveals both pool and
    /// entry.
    /// </summary>
    static List<QuestRewards> Pool(int start) =>
    [
        .. Enumerable.Range(start + 1, 2)
            .Select(static coins => new QuestRewards([new() { type = RewardType.Coins, count = coins }])),
    ];
}
