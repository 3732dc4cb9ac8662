/*
 * Checks how experience fills a level and how levelling up hands out rewards. UseLevels replaces
 * the level table with one of chosen targets and two vegetables per level, and Waiting lists what
 * has reached the rewards box. Experience and level survive a restart but the replaced table does
 * not, so UseLevels is called again after it.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class ExperienceTests() : ContentFixture(keepsData: true)
{
    static ExperienceSystem Experience => CurrencyManager.instance.expSystem;

    [Fact]
    public void LeadsUpWhenThePlayerWantsItAndTakesTheRestAlong()
    {
        ExpectFaults("getEpisodeIndex is not set");
        UseLevels(100, 50, 0);
        Experience.AddExp(130, silent: false);
        // All 130 points are kept, but CurrentExp is capped at the target of 100 until the player
        // levels up.
        Assert.Equal((1, 100, 1f, true), (Experience.CurrentLevelNum, Experience.CurrentExp, Experience.CurrentProgress, Experience.levelUpReady));

        Experience.LevelUp();
        // The surplus is carried over: 130 - 100 = 30, and 30 of the next 50 is 0.6.
        Assert.Equal((2, 30, 0.6f, false), (Experience.CurrentLevelNum, Experience.CurrentExp, Experience.CurrentProgress, Experience.levelUpReady));
        Assert.Equal(["vegetable 0", "vegetable 0"], Waiting());

        Restart();
        UseLevels(100, 50, 0);
        Experience.AddExp(30, silent: true);
        Experience.LevelUp();
        // 30 + 30 points pay the target of 50 and leave 10, so the first call reaches level 3, the
        // last. The second call changes nothing and gives no reward, hence four items from two
        // level-ups.
        Experience.LevelUp();
        Assert.Equal((3, true, 1f, 10), (Experience.CurrentLevelNum, Experience.isLastLevel, Experience.CurrentProgress, Experience.curExp));
        Assert.Equal(4, Waiting().Length);
    }

    /// <summary>The level table may have changed since the player reached the level.</summary>
    [Fact]
    public void HoldsWhenThereAreFewerLevelsNow()
    {
        (ProfileStorage.PlayerLevel, ProfileStorage.numExp) = (12, 70);
        // The stored level 12 lies beyond the new table of two levels. It is brought down to the
        // last one, and the display gets 0 of 0 instead of the stored 70.
        Restart();
        UseLevels(10, 20);
        Assert.True(Experience.isLastLevel);
        var shown = (0, 0, 0, false);
        // Init calls the display callback straight away with the current state, with immediately
        // set to true.
        Experience.Init((level, experience, target, immediately) => shown = (level, experience, target, immediately), null);
        Assert.Equal((2, 0, 0, true), shown);
    }

    [Fact]
    public void TheGamesOwnLevelsGiveSomethingEachTime()
    {
        Assert.All(Experience.currentConfig.rewards, static level => Assert.True(level.targetExp > 0 && level.GetRewardsCount() > 0));
        Assert.Empty(Errors);
    }

    void UseLevels(params int[] targets) =>
        Experience.OverrideConfig(new(1, [.. targets.Select(target => new PlayerLevelReward(target, [Item("vg1"), Item("vg1")]))]));

    static string[] Waiting() => [.. RewardsBox.GetMainFieldRewards().items.Select(static item => $"{item.chainName} {item.order}")];
}
