/*
 * The village's star chest and level chest are driven through a started game and judged by stored
 * counters, chest targets and the rewards box. A test may write counters first, because Start
 * makes the game read them at its launch, and then taps a chest or goes to the board. Restart ends
 * the run while the stored data stays, so a second start shows what was really saved. Start puts a
 * two-entry list in place of the built-in one; the last test loads the built-in lists instead.
 */
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Tests.Events;

/// <summary>Each of the first levels has three orders, so it proves three stars.</summary>
public sealed class VillageChestsTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// When star chests run past the list, its last target is used again, so the costs run 4, 7, 7
    /// and so on. The level chests end with their second entry.
    /// </summary>
    const string Lists = """
        {
          "starChestsReward": [{ "target": 4, "rewardItems": ["en1", "en1"] }, { "target": 7, "rewardItems": ["co1"] }],
          "levelChestsReward": [{ "target": 3, "rewardItems": ["ge1", "ge1"] }, { "target": 5, "rewardItems": ["ge2"] }]
        }
        """;

    ChestManager Chests => Stage.Root.GetBelow<ChestsFeature>()!.Manager;

    static int Stars => DataStorage.GetInt(StarsChest.NUM_STARS, false, 0);

    static int ItemsInBox => RewardsBox.GetMainFieldRewards().items.Count;

    /// <summary>
    /// Expected stars are three per completed level minus the cost of the opened chests, and never
    /// below zero. Level 8 with three opened gives 7 * 3 - (4 + 7 + 7) = 3, while level 3 with two
    /// opened gives 6 - 11, so 0. A larger stored count wins, as with 9 over 6. An impossible count
    /// of opened chests is worked out from the earned stars: 21 - 17 = 4 means one chest.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 1, 0, 6, 4)]
    [InlineData(3, 0, 9, 0, 9, 4)]
    [InlineData(8, 3, 0, 0, 3, 7)]
    [InlineData(3, 2, 0, 0, 0, 7)]
    [InlineData(8, -1, 3, 21, 3, 7)]
    [InlineData(8, int.MaxValue, 17, 21, 17, 7)]
    [InlineData(8, 3, 3, 1, 3, 7)]
    public void The_start_corrects_the_stars_from_the_completed_orders(
        int level, int opened, int stored, int earned, int stars, int target)
    {
        DataStorage.SetInt(StarsChest.TOTAL_STARS_EARNED, earned, false);
        DataStorage.SetInt(StarsChest.STAR_CHESTS_OPENED, opened, false);
        DataStorage.SetInt(StarsChest.NUM_STARS, stored, false);
        Start(level);
        Assert.Equal((stars, target), (Stars, Chests.starsChest.Target));
    }

    /// <summary>
    /// Level 4 is past the first target of 3 but not the second of 5. A count that can't be true
    /// therefore becomes 1, so the first chest is not offered again.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void A_damaged_count_of_level_chests_pays_none_twice(int opened)
    {
        Stage.Settings.SetInt("level_chests_opened", opened);
        Start(level: 4);
        Assert.Equal((1, 5), (ProfileStorage.levelChestsOpened, Chests.levelChest.Target));
    }

    [Theory]
    [InlineData("star chest", 0)]
    [InlineData("star chest", 4)]
    [InlineData("level chest", 0)]
    [InlineData("level chest", 4)]
    public void A_chest_pays_once_whenever_the_game_is_killed(string name, int seconds)
    {
        // Level 3 makes both chests ready: six stars exceed 4, and the level meets 3. Either first
        // entry holds two items.
        Start(level: 3);
        var items = ItemsInBox;
        Host.Tap(Stage.Root.Find(name)!);
        if (seconds > 0) Host.FastForward(TimeSpan.FromSeconds(seconds));

        Restart(isKilled: true);
        Start();
        Host.Tap(Stage.Root.Find(name)!);
        Host.Wait(0.5);
        // Two more items prove one payment, wherever the kill fell. The second tap must bring up
        // the not-ready popup, as two stars are left for a target of 7 and the next level chest
        // needs level 5.
        Assert.Equal(items + 2, ItemsInBox);
        Assert.True(Stage.Root.GetBelow<ChestNotReadyPopup>()!.IsShown);
    }

    [Fact]
    public void The_level_chest_leaves_after_its_last_opening()
    {
        // With one chest opened, level 5 meets the last entry of the level list. The star chest
        // stays live because its list has no end.
        ProfileStorage.levelChestsOpened = 1;
        Start(level: 5);
        Host.Tap(Chests.levelChest.Node);
        Assert.Equal((false, true), (Chests.levelChest.Node.IsLive, Chests.starsChest.Node.IsLive));
    }

    [Theory]
    [InlineData(2, true, false)]
    [InlineData(3, false, false)]
    [InlineData(3, true, true)]
    public void Only_a_chest_that_the_player_can_open_marks_the_way_home(int level, bool isOn, bool isSeen)
    {
        // A star target of 1 is met by the three stars of level 2, so the first row shows that the
        // level, not the stars, keeps the chest hidden there.
        StartGame(new()
        {
            Level = level,
            Values =
            {
                ["star_level_chests_config"] = Lists.Replace("\"target\": 4", "\"target\": 1"),
                ["stars_chest_enabled"] = isOn,
                ["level_chest_enabled"] = isOn,
            },
        });
        Assert.Equal(isSeen, Chests.starsChest.Node.IsLive);
        Host.GoToBoard();
        Assert.Equal(isSeen, CTAController.IsReminderActive(CTAType.BackButton));
    }

    [Fact]
    public void A_chest_that_was_opened_after_a_restart_no_longer_marks_the_way_home()
    {
        // Counting the first level chest as opened leaves only the star chest ready at level 3, so
        // the reminder depends on it alone.
        ProfileStorage.levelChestsOpened = 1;
        Start(level: 3);
        Host.GoToBoard();
        Assert.True(CTAController.IsReminderActive(CTAType.BackButton));

        Restart();
        Start();
        // Opening costs four of the six stars. The remaining two are short of 7, so nothing is
        // left to mark.
        Host.Tap(Chests.starsChest.Node);
        while (OpenedPopupTracker.anyPopupsOpened) Host.Continue();
        Host.GoToBoard();
        Assert.False(CTAController.IsReminderActive(CTAType.BackButton));
    }

    [Fact]
    public void The_built_in_chests_reach_the_last_level_and_hold_only_what_can_be_paid()
    {
        LoadGame();
        var config = ChestsConfig.InitChests(ResourcesPack.instance);
        var episodes = ResourcesPack.instance.builtInSeasons.seasons!.SelectMany(static season => season.episodes!);
        // The last level target must equal the number of built-in levels. Adding levels without
        // extending the chest list fails here.
        Assert.Equal(episodes.Sum(static episode => episode.levels!.Length), config.LevelChestsReward[^1].target);
        var pool = FlexValues.GetObject<RandomChestsPoolData>("random_chests_pool")!.records.Values;
        var gifts = FlexValues.GetObject<Game.Mail.LocalMailPoolConfig>("gift_letters_pool")!.lettersPool!;
        Assert.All(pool.SelectMany(RandomChestRewardsCalculator.CalculateRewards).Concat(gifts.SelectMany(static gift => gift.items!)),
            static pack => Assert.True(pack.CheckIfEligible(), pack.s));
    }

    void Start(int? level = null) => StartGame(new() { Level = level, Values = { ["star_level_chests_config"] = Lists } });
}
