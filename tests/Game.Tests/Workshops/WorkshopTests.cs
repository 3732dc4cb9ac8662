/*
 * Plays workshops from start to payout in a simulated game, including restarts, long absences and
 * changed configuration. The constructor fills Values with a small workshop, its weekly schedule
 * and a leaderboard, and a test that clears them gets the built-in configuration instead. Begin
 * enters the game and starts the job, and Again restarts it on the same saves after some time
 * away. Values and old saves are therefore changed before one of these calls, so that the game
 * meets them when it starts.
 */
using Kestova.Game.Activities;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Game.Workshops;
using Kestova.Services;
using Status = Kestova.Game.Activities.Activity.Status;

namespace Kestova.Game.Tests;

public sealed class WorkshopTests : JobsFixture
{
    /// <summary>Three levels that pay 1, 10 and 100 gems, on a board that is named by its title.</summary>
    const string Small = """
        {"workshopTypes":[{"title":"small","subtype":0}],"variants":[{"variantID":"ws_kites","scores":[10,20,30],
        "field":{"size":{"x":2,"y":1},"fieldGroup":{"type":"workshops","subtype":"small"},"tiles":[{"itemTileData":{"itemCode":"wx3"}},null]},
        "rewards":[{"items":[{"s":"gems","x":1}]},{"items":[{"s":"gems","x":10}]},{"items":[{"s":"gems","x":100}]}],
        "nameTitle":"ws_kites_name","tabDescription":"ws_kites_description","tabPortraitSprite":"painter"}]}
        """;

    public WorkshopTests()
    {
        Values["activities_schedule"] = Jobs.WeeklyWorkshop("ws_kites");
        Values["workshop_config"] = Small;
        // The two entries overlap at place 1. The later one replaces the earlier one there, so the
        // winner gets 700 coins and not 707.
        Values["workshop_leaderboard_config"] = """
            {"records":[{"id":"lb_village","botId":"bots_three_days","lRewards":[
            {"positions":"1-30","rewards":[{"s":"coins","x":7}]},{"positions":"1","rewards":[{"s":"coins","x":700}]}]}]}
            """;
    }

    /// <summary>
    /// Searches anew at each use, so after a restart it finds the activity of the new run. It
    /// throws if no workshop is shown.
    /// </summary>
    Activity Workshop => Activities.Shown.First(static activity => activity.IsWorkshop);

    [Fact]
    public void LevelsAreEarnedAcrossARestartAndEachPaysOnce()
    {
        Begin();
        var gems = ProfileStorage.numGems;
        var medal = ItemOf("wx3").Node;
        // The first tap selects the medal and the second one uses it, which earns experience.
        Host.Tap(medal);
        Host.Wait(0.6);
        Host.Tap(medal);
        Host.Wait(0.6);

        Again(hoursAway: 1);
        Host.TapJob(Status.InProgress);
        Host.EarnInWorkshop(25);
        // The medal's 8 points survived the restart: 8 + 25 = 33, less 10 and 20 for the first two
        // levels, leaves 3 of the 30 for the third.
        Assert.Equal(new(3, 3, false, 3, 30), WSExpRuntimeData.Of(Workshop.wsData, Experience.level, Experience.curExp));
        // The points went past level 1 as well, but the one report names level 2.
        Assert.Equal(2, Assert.Single(ReportsOf("activity_milestone_reached"))["activity_milestone"]);

        Host.Tap(Scene.orders.FirstCustomer);
        Host.Wait(1);
        // Claims level 2 ahead of level 1, which stays open until the workshop has ended.
        Host.Tap(Stage.Root.GetBelow<WorkshopGoalsPopup>()!.Node.Find("Level 2")!.GetBelow<Button>()!.Node);
        Host.Wait(1);
        Host.ClosePopups();
        Assert.Equal((gems + 10, true), (ProfileStorage.numGems, CurrencyBarState.Panel!.IsTouchable));

        Again(hoursAway: 70, isKilled: true);
        Host.TapJob(Status.ResultsReady);
        Host.ConfirmJob();
        Again(isKilled: true);

        // Confirming the results added just the 1 gem of level 1 to the 10 claimed before, and the
        // killed run didn't bring either back.
        Assert.Equal((gems + 11, "ws_kites StartsSoon"), (ProfileStorage.numGems, Shown));
        // Once its results are confirmed, a workshop leaves no save behind.
        Assert.Null(WorkshopsManager.LoadSave("0"));
    }

    /// <summary>
    /// 30 points complete levels 1 and 2, which pay 1 + 10 = 11 gems. If level 1 has been claimed
    /// already, the row offers the remaining 10.
    /// </summary>
    [Theory]
    [InlineData(0, false, "OK")]
    [InlineData(30, false, "Collect 11")]
    [InlineData(30, true, "Collect 10")]
    public void TheRowOfAnEndedWorkshopShowsWhatItPays(int points, bool takesFirstLevel, string words)
    {
        Begin();
        Host.EarnInWorkshop(points);
        Again(hoursAway: 75);
        Host.GoToJobs();
        if (takesFirstLevel)
        {
            Host.TapJob(Status.ResultsReady);
            Host.Tap(Host.Activities().Screens.Current!.Node.Find("Level 1")!.GetBelow<Button>()!.Node);
            Host.FastForward(TimeSpan.FromSeconds(5));
            Host.ClosePopups();
        }

        var row = Host.Activities().Jobs.Rows.First(static row => row.activity.status is Status.ResultsReady);
        var rewards = row.Node.Find("Rewards")!;
        // Joins the text of the row's button with the amounts beside it, so one string covers
        // both.
        Assert.Equal(words, string.Join(' ', row.FTUEPointer!.AllBelow<Label>().Concat(rewards.AllBelow<Label>()).Select(static label => label.Text)));
    }

    [Fact]
    public void LevelsThatTheWorkshopLacksForAWhileStayEarned()
    {
        Begin();
        Host.EarnInWorkshop(30);

        // Cuts the rewards down to the first level but leaves the three scores. The next assertion
        // shows that the workshop then counts one level.
        Values["workshop_config"] = Small.Replace(""","x":1}]},{"items":[{"s":"gems","x":10}]},{"items":[{"s":"gems","x":100}]}]""", ""","x":1}]}]""");
        Again();
        Host.TapJob(Status.InProgress);
        Assert.Equal(1, Workshop.wsData.LevelCount);
        // Earns points while there is no further level to reach, which mustn't cost the player
        // level 2.
        Host.EarnInWorkshop(5);

        Values["workshop_config"] = Small;
        Again();
        Assert.Equal([1, 2], WorkshopsManager.GetUnclaimedLevels(Workshop));
    }

    /// <summary>
    /// 5000 points win the first place, 5 points a lower one, and without points there is neither a
    /// popup nor pay.
    /// </summary>
    [Theory]
    [InlineData(5000, 700)]
    [InlineData(5, 7)]
    [InlineData(0, 0)]
    public void ALeaderboardPaysThePlaceOnceAlsoAfterAMonth(int points, int pay)
    {
        Begin();
        var coins = ProfileStorage.numCoins;
        // After 60 hours the workshop is still open, and the player earns points only now, when
        // the opponents have had time to score.
        Again(hoursAway: 60);
        Host.TapJob(Status.InProgress);
        Host.EarnInWorkshop(points);

        Again(hoursAway: 30 * 24);
        Assert.Equal(pay > 0, Stage.Root.GetBelow<WorkshopLeaderboardInProgressPopup>() is not null);
        // Kills the game while the result may still be on screen. The coins must arrive all the
        // same, and the second kill mustn't bring them again.
        Again(isKilled: true);
        Host.ClosePopups();
        Again(isKilled: true);
        Host.ClosePopups();

        // From 10 points on, level 1 was reached but never claimed, so its reward comes as a
        // letter.
        Assert.Equal((coins + pay, points >= 10 ? 1 : 0), (ProfileStorage.numCoins, Letters));
        // The end is reported once, even for a player without points.
        Assert.Single(ReportsOf("leaderboard_complete"));
    }

    [Fact]
    public void ALeaderboardsResultFollowsItsWorkshops()
    {
        Values["activities_schedule"] = Jobs.Plan([[("workshop", "ws_kites"), ("merge_treasures", "mt_river")], [], [], [], [], [], []]);
        Play(level: 15);
        Host.StartJob();
        Host.EarnInWorkshop(15);
        Restart(TimeSpan.FromHours(70));
        Play(level: 15);
        Host.PressKey(Key.Escape);
        Host.FastForward(TimeSpan.FromSeconds(3));
        // The leaderboard has ended too, but its result is held back while the workshop's own
        // results are unconfirmed.
        Assert.Null(Stage.Root.GetBelow<WorkshopLeaderboardInProgressPopup>());

        Host.TapJob(Status.ResultsReady);
        Host.ConfirmJob();
        Host.FastForward(TimeSpan.FromSeconds(6));
        Assert.True(Stage.Root.GetBelow<WorkshopLeaderboardInProgressPopup>()?.IsShown);
    }

    [Fact]
    public void AVariantThatIsGoneEndsItsLeaderboardAndBlocksNothing()
    {
        Begin();
        Host.EarnInWorkshop(15);
        Values["workshop_config"] = Small.Replace("\"ws_kites\"", "\"ws_boats\"");
        Values["activities_schedule"] = Jobs.WeeklyWorkshop("ws_boats");
        // Announced before the restart, because the saved leaderboard still refers to ws_kites,
        // which the new configuration lacks.
        ExpectFaults("Activity not found: workshop / ws_kites");

        Again(hoursAway: 7 * 24);
        Host.StartJob();
        Host.EarnInWorkshop(4);

        // The 4 points count for the new leaderboard alone. The old one, with its 15 points, is no
        // longer running.
        Assert.Equal(4, Assert.Single(Host.Leaderboards().Running).currentScore);
        Assert.Equal((0, 4), (Experience.level, Experience.curExp));
    }

    [Fact]
    public void AnEndDuringADragGivesTheMainBoardBackAsItWas()
    {
        Play(level: 10);
        Host.ClosePopups();
        Host.GoToBoard();
        Host.Drag(Scene.gameState.fieldItems.First(static item => item.interactable).Node, Scene.inventorySmall.Node);
        // The reward belongs to the main board's field, not to the workshop's.
        RewardsBox.AddRewardItem("pottery", 0, FieldGroup.CreateSeasons(0));
        Host.Wait(1);
        // Taken after the item went into the inventory and before the job starts, because the
        // scene shows the workshop's items from then on.
        var board = MainBoard();
        Host.StartJob();
        // Tapping the box inside the workshop mustn't hand out the main board's reward, which is
        // still expected in the box at the end.
        Host.Tap(Scene.rewardsBox.Node);
        Host.Press(Host.PointOf(ItemOf("wx3").Node));
        Host.Frames(2);
        Host.Move(Host.PointOf(Scene.bottomRow.Middle));
        Host.Frames(2);
        Assert.True(Scene.board.dragging);

        Host.Time.Zone = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(13), null, null);
        Host.Time.Advance(TimeSpan.FromHours(66));
        Host.FastForward(TimeSpan.FromSeconds(4));
        // The button is released only after the workshop has ended, so the drag finishes when the
        // board it began on is gone.
        Host.Release();
        Stage.Root.GetBelow<MainScene>()!.parts.Navigation.Play();
        Host.FastForward(TimeSpan.FromSeconds(3));

        Assert.Equal(("ws_kites ResultsReady", board), (Shown, MainBoard()));
        Assert.Single(Scene.gameState.gameStateSave.Inventory);
        Assert.Single(Scene.gameState.GetRewardBoxItems());
        Assert.Null(Scene.orders.Substitute);
        Assert.Null(Stage.Root.GetBelow<BackgroundController>()!.Override);

        // Sorted, so that a different order of the same items doesn't count as a change.
        string MainBoard() => string.Join(' ', Scene.gameState.fieldItems.Select(static item => $"{item.coordinates}{item.GetItemCode()}").Order());
    }

    [Fact]
    public void WithoutEarlyClaimsTheLevelsHaveNoButtons()
    {
        Values["switch_on_rewards_in_ws_popup"] = "false";
        Begin();
        // More than the 10 + 20 + 30 = 60 points of all three levels, so each of them would have
        // something to claim.
        Host.EarnInWorkshop(100);
        Host.Tap(Scene.orders.FirstCustomer);
        Host.Wait(1);

        Assert.Equal([ButtonRole.Dismiss], Host.Activities().Screens.Current!.Node.AllBelow<Button>().Select(static button => button.Role));
        Assert.Equal([1, 10, 100], WorkshopsManager.GetRewardsForWorkshop(Workshop).Select(static pack => pack.x));
    }

    [Theory]
    [InlineData(8, 0, RoyalWsBadgeState.Hidden)]
    [InlineData(9, 0, RoyalWsBadgeState.ReachLevel)]
    [InlineData(10, 0, RoyalWsBadgeState.WaitingFourDay)]
    [InlineData(10, 72, RoyalWsBadgeState.Hidden)]
    public void TheRoyalWorkshopIsAnnouncedUntilItOpens(int level, int hours, RoyalWsBadgeState state)
    {
        Values.Clear();
        Play(level);
        // The tolerance of 0.1 hours allows for the time that passes while the game starts.
        Assert.Equal(66, (RoyalWs.GetNextFourDayStartUtc() - Stage.Clock.UtcNow)!.Value.TotalHours, 0.1);

        // 72 hours lead past the opening after 66, so the badge has nothing left to announce.
        StayAway(hours);

        Assert.Equal(state, Stage.Root.GetBelow<RoyalWs>()!.State);
    }

    [Theory]
    [InlineData(true, "milestone_1_completed milestone_7_completed completed")]
    [InlineData(false, "")]
    public void OnlyTheRoyalWorkshopsLevelsAreReportedForAttribution(bool isRoyal, string sent)
    {
        Values.Clear();
        Values["activities_schedule"] = Jobs.WeeklyWorkshop(isRoyal ? "ws_royal" : "ws_boats");
        Begin();
        List<string> tracked = [];
        ((LocalAttribution)Outside.Services.Attribution).Tracked += report => tracked.Add(report.Token);

        // Only level 10 is reported, and for both variants, since player levels don't depend on
        // the workshop.
        foreach (var level in (int[])[8, 9, 10]) AnalyticsHub.SendEvent(new EventLevelComplete(level, 0, 0, 0, 0));
        // Each step adds exactly the points of one level, so the levels are completed one after
        // another.
        foreach (var score in Workshop.Score) Experience.AddExp(score, silent: true);

        Assert.Equal(
            $"level_10_reached {sent}".Trim(),
            string.Join(' ', tracked.Where(static token => token.StartsWith("royal_ws_", StringComparison.Ordinal))).Replace("royal_ws_", ""));
    }

    /// <summary>
    /// The episode picks the percentage: episode 1 gives 10 * 150 % = 15 coins. Episode 99 lies
    /// beyond the list and takes the last entry, 200 %. Gems aren't scaled.
    /// </summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(1, 15)]
    [InlineData(99, 20)]
    public void CoinsGrowWithTheEpisodeInWhichAWorkshopWasStarted(int episode, int coins)
    {
        // The closing brace keeps the 100 gems of level 3 from matching, so only level 2 pays
        // coins.
        Values["workshop_config"] = Small
            .Replace("\"gems\",\"x\":10}", "\"coins\",\"x\":10}")
            .Replace("\"scores\"", "\"percentByEpisode\":[100,150,200],\"scores\"");
        Play(level: 10);
        // Written after the start, because the key needs the instance ID of the running workshop.
        DataStorage.SetString(WorkshopsManager.SAVE_KEY + Workshop.instanceID, $$"""{"episodeForCurrentLevel":{{episode}},"currentExpLevel":3}""", false);

        Assert.Equal([1, coins, 100], WorkshopsManager.GetRewardsForWorkshop(Workshop).Select(static pack => pack.x));
    }

    [Fact]
    public void TheBuiltInWorkshopsAreSoundAndOnlyThePlannedOnesArePreloaded()
    {
        Values.Clear();
        Values["activities_schedule"] = Jobs.WeeklyWorkshop("ws_royal");
        Values["ftue_activities_config"] = """[{"activityType":"workshop","variantId":"ws_kites"}]""";
        DataStorage.SetString("FtueActivitiesProvider.save", """{"activityIdToFtueInstanceId":{"workshop":"played"}}""", false);
        Play(level: 10);

        Assert.Empty(WorkshopRules.FaultsOf(ResourcesPack.instance));
        Assert.Equal([0, 2], ScheduledWorkshopAssets.Resolve(7)!.FieldSubtypes.Order());
        Assert.Equal(
            "album_chest_basic 3, random_chest_river 1, gems 65, energy 130, cc2 1",
            string.Join(", ", WorkshopsManager.GetBestRewardsForWorkshop(Workshop).Select(static pack => $"{pack.s} {pack.x}")));
    }

    [Fact]
    public void TheCheckerNamesWhatIsBroken()
    {
        // Each replacement breaks one thing: the item that gives experience, the third reward and
        // the title. The fourth fault arises because this configuration has no ws_boats.
        Values["workshop_config"] = Small.Replace("wx3", "fr1").Replace("\"gems\",\"x\":100", "\"gold\",\"x\":1").Replace("ws_kites_name", "nameless");
        // The unknown reward is also reported as a fault while the game runs, which would
        // otherwise fail the test.
        AllowFaults("gold");
        Play(level: 2);

        Assert.Equal(
            [
                "ws_kites has nothing on its field that leads to experience", "ws_kites gives 'gold', which is no reward",
                "ws_kites lacks the text nameless", "ws_boats has a leaderboard, but is no workshop",
            ],
            WorkshopRules.FaultsOf(ResourcesPack.instance).Take(4));
    }

    /// <summary>
    /// The configuration lists two old levels. A saved level of 2 brings one letter, and a level of
    /// 3, beyond the list, brings none.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 0)]
    public void AnOldWorkshopIsMadeUpForOnce(int oldLevels, int letters)
    {
        const string Level = """{"rewardsPerEpisode":[{"episodeNum":1,"rewards":["en2"]}]}""";
        Values["workshop_exp_levels_config"] = $$"""{"rewards":[{{Level}},{{Level}}]}""";
        // The old save lies under the bare key, while the saves of current workshops have their
        // instance ID appended.
        DataStorage.SetString(WorkshopsManager.SAVE_KEY, """{"openCount":3,"episodeForCurrentLevel":1}""", false);
        DataStorage.SetInt("ProfileStorage_workshop_level", oldLevels, false);

        Play();
        Host.FastForward(TimeSpan.FromSeconds(4));
        // A further start mustn't send the letter a second time.
        PlayAgain();

        Assert.Equal(letters, Letters);
    }

    static WorkshopExperienceSystem Experience => CurrencyManager.instance.workshopExpSystem;

    void Begin()
    {
        Play(level: 10);
        Host.StartJob();
    }

    /// <summary>
    /// Returns to the game at level 10 without opening the workshop, so a test that wants to earn
    /// points there has to tap the job first.
    /// </summary>
    void Again(double hoursAway = 0, bool isKilled = false)
    {
        // What happened last is on the disk by then.
        if (isKilled) Host.Wait(2);
        Restart(TimeSpan.FromHours(hoursAway), isKilled);
        Play(level: 10);
    }
}
