/*
 * Plays a timed side job from the player's side: starting it, merging, handing over its order,
 * losing it, leaving it alone, and restarting or killing the game in between. The fixture's Play
 * opens a fresh game and PlayAgain continues from what was stored, so a check after PlayAgain is a
 * check of the save. Shown lists the known jobs with their states, and most scenarios end by
 * comparing it. Rewards come from SidejobRewards and must be read while the finished job still
 * stands first in Activities.Shown.
 */
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Status = Kestova.Game.Activities.Activity.Status;

namespace Kestova.Game.Tests;

public sealed class SideJobTests : JobsFixture
{
    /// <summary>
    /// Holds the stored board of a job. The tests expect it to read as an empty string once a job
    /// is over, so that the next one can't inherit old items.
    /// </summary>
    const string BoardKey = "ProfileStorage_GameStateSave3.40";

    /// <summary>
    /// Joins three raw saves of the main game into one text, so a single comparison notices a
    /// change in any of them. It reads storage afresh on each use.
    /// </summary>
    static string MainHoldings => string.Join(
        '\n',
        ((string[])["ProfileStorage_GameStateSave20", ProfileStorage.INVENTORY_SAVE, "ProfileStorage_rewards_items"])
            .Select(static key => DataStorage.GetString(key, false, "")));

    [Fact]
    public void AJobIsWonAcrossARestartAndPaysOnce()
    {
        Play();
        Assert.IsType<SidejobWelcomeScreen>(Host.Activities().Screens.Current);
        Host.ConfirmJob();
        Host.Drag(ItemOf("sj_nests1").Node, ItemOf("sj_nests1", skip: 1).Node);
        Host.Wait(0.5);

        // The merge was made half a second before this restart. Finding sj_nests2 afterwards
        // proves that the job's board was stored and five hours didn't end the job.
        PlayAgain(hoursAway: 5);
        Host.TapJob(Status.InProgress);
        Assert.NotNull(ItemOf("sj_nests2"));
        MakeOrder();
        // Pay and energy are read before the hand-over, because afterwards the first entry of
        // Activities.Shown is the next job.
        var pay = SidejobRewards.GetWin(Activities.Shown[0]).Single(static pack => pack.s == ItemPack.ENERGY).x;
        var energy = ProfileStorage.numEnergy;

        // From the main board, the widget of a job that is ready leads straight to its order.
        Host.Tap(Stage.Root.Find("Switch field")!);
        Host.FastForward(TimeSpan.FromSeconds(2));
        Host.Tap(Stage.Root.GetBelow<SidejobWidgetView>()!.Node);
        Host.FastForward(TimeSpan.FromSeconds(3));
        Host.ConfirmJob();
        Assert.Equal(GameScreen.mainMenu, GameScreensTranslator.CurrentGameScreen);

        // Killing the game right after the win shows that the reward was already stored, and the
        // exact sum shows that the new start doesn't pay again.
        PlayAgain(isKilled: true);
        Assert.Equal(energy + pay, ProfileStorage.numEnergy);
        Assert.Equal("sj_nests StartsSoon", Shown);
        Assert.Equal("", DataStorage.GetString(BoardKey, false, ""));
        var report = Assert.Single(ReportsOf("activity_complete"));
        // The single merge is the drag of one sj_nests1 onto another at the beginning, so the
        // count has to survive two restarts.
        Assert.Equal<object>(
            ["manual", 1, 1, 3],
            [report["completion_way"], report["completion_result"], report["merges_count"], report["activity_open_count"]]);
    }

    [Fact]
    public void AnItemOfTheOrderIsExplainedInFrontOfTheJob()
    {
        Play();
        Host.StartJob();
        Host.Tap(Scene.orders.FirstCustomer);
        Host.FastForward(TimeSpan.FromSeconds(1));
        var job = Host.Activities().Screens.Current!;
        Host.Tap(job.Node.GetBelow<GoalsPopupGoalTargetElement>()!.Node);
        Host.FastForward(TimeSpan.FromSeconds(1));

        var information = Stage.Root.GetBelow<InfoPopupView>()!;
        Assert.True(information.IsShown);
        Host.Tap(information.closeButtonTransform);
        Host.FastForward(TimeSpan.FromSeconds(1));
        // Closing the information must take away that popup alone: it is hidden while the job's
        // screen behind it is still shown.
        Assert.Equal((false, true), (information.IsShown, job.IsShown));
    }

    [Fact]
    public void AJobThatEndsDuringADragIsLostAndLeavesTheMainBoardAlone()
    {
        Play();
        Host.GoToBoard();
        // Puts one item of the main board into the inventory, so that the later comparison of
        // holdings has something to lose.
        Host.Drag(Scene.gameState.fieldItems.First(static item => item.interactable).Node, Scene.inventorySmall.Node);
        TutorialOccasion.Win("pottery");
        PlayAgain();
        Host.StartJob();
        var (holdings, coins) = (MainHoldings, ProfileStorage.numCoins);
        Assert.Single(Scene.gameState.gameStateSave.Inventory);

        // Tries to carry a job's item off its board, to open the rewards box and to hand over an
        // order that isn't ready. None of these may end the job.
        Host.Drag(ItemOf("sj_nests1").Node, Scene.bottomRow.Middle);
        Host.Tap(Scene.rewardsBox.Node);
        Host.HandOverJob();
        Assert.Equal("sj_nests InProgress", Shown);

        // Press and Move without Release keep the drag open, and the frames between them let the
        // game notice each step. The check of dragging makes sure that the job really ends with an
        // item in the hand.
        Host.Press(Host.PointOf(ItemOf("sj_nests1").Node));
        Host.Frames(2);
        Host.Move(Host.PointOf(Scene.bottomRow.Middle));
        Host.Frames(2);
        Assert.True(Scene.board.dragging);
        Host.Time.Advance(TimeSpan.FromHours(18));
        Host.FastForward(TimeSpan.FromSeconds(4));
        // The pointer is released only after the job has ended and the game has had four seconds
        // to leave its board, so the drop arrives when its target is gone.
        Host.Release();
        Assert.Equal(GameScreen.mainMenu, GameScreensTranslator.CurrentGameScreen);
        Assert.Equal("sj_nests ResultsReady, sj_nests NotStarted", Shown);

        PlayAgain();
        // Single also demands that a loss pays exactly one pack. It is read before ConfirmJob,
        // which removes the finished job from the list.
        var pay = SidejobRewards.GetLose(Activities.Shown[0]).Single().x;
        Host.ConfirmJob();
        PlayAgain(isKilled: true);
        Assert.Equal(holdings, MainHoldings);
        Assert.Equal((coins + pay, "sj_nests NotStarted"), (ProfileStorage.numCoins, Shown));
    }

    /// <summary>
    /// Covers both ways to miss the end: the game keeps running for 720 hours, or it is closed and
    /// started again after them. Both must leave the same state.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AJobLeftAloneForAMonthPaysByOneLetterAndBlocksNothing(bool staysOnItsField)
    {
        Play();
        Host.StartJob();
        if (staysOnItsField) StayAway(30 * 24);
        else PlayAgain(30 * 24);

        Assert.Equal("sj_nests NotStarted", Shown);
        Assert.Equal("", DataStorage.GetString(BoardKey, false, ""));
        PlayAgain(isKilled: true);
        Host.ClosePopups();
        // Other tests pass a job's end within 18 hours, so a month has room for many jobs. Still
        // only the one that was started may send a letter, and the extra restart must not add a
        // second.
        Assert.Equal(1, Letters);
        Assert.Equal("ignor_results", Assert.Single(ReportsOf("activity_result_interact"))["interaction_type"]);
    }

    [Fact]
    public void AScreenThatStandsOpenPastTheEndCloses()
    {
        Play();
        Host.StartJob();
        MakeOrder();
        Scene.orders.ShowGoalsPopup();
        StayAway(18);
        Assert.Null(Host.Activities().Screens.Current);
        Assert.Equal("sj_nests ResultsReady, sj_nests NotStarted", Shown);
    }

    [Fact]
    public void ARemoteBalanceChangesNewJobsButNotTheShapeOfARunningOne()
    {
        Play();
        Host.StartJob();
        // The layout is kept as text before the remote values change, so it can't follow the
        // running job if that is altered.
        var shape = Activities.Shown[0].levelLayout!.ToString();
        Values["activities_artefacts_override_config"] = """[{"variant_id":"sj_nests","field_id":"small","goals_id":"few","rewards_id":"sj_generous"}]""";
        Values["activities_fields_config"] = """
            {"small":{"fieldGroup":{"type":"sidejobs","subtype":"sidejobEggHunt"},"cellsData":[["sj_nests_source2","Locked sj_nests3"],["","hole"]]}}
            """;
        Values["sj_goals_config"] = """{"few":[{"s":"sj_nests2","x":1}]}""";
        AllowFaults("activities_replacement_rewards_config");

        PlayAgain();
        Host.TapJob(Status.InProgress);
        // The remote field has only two rows of two cells, so 56 cells prove that the running job
        // kept its own board.
        Assert.Equal((shape, 56), (Activities.Shown[0].levelLayout!.ToString(), Scene.board.GetCells().Length));

        StayAway(18);
        Host.StartJob();
        // Four configured cells give two items: the empty one and the hole hold nothing, and
        // "Locked" is no part of an item's code.
        Assert.Equal("sj_nests_source2 sj_nests3", string.Join(' ', Scene.gameState.fieldItems.Select(static item => item.GetItemCode())));
        Assert.Equal("sj_nests2", Assert.Single(Scene.goalsController.CurrentGoals[0].goalTarget).item!.GetItemCode());
        Assert.Single(Activities.Shown[^1].WinRewards);
    }

    [Fact]
    public void RewardsSurviveShorterContentAndKeepTheirTokens()
    {
        Play();
        // Both indexes lie far beyond the content, as if it had become shorter since the save. The
        // expected answer is the last entry of the last list, not an exception.
        var job = Activities.Shown[0] with { InternalData = """{"episode":99,"winIdx":99}""" };
        var last = job.WinRewards[^1].nestedList[^1].items;
        Assert.Equal(last.Where(static pack => pack.s != ItemPack.EVENT_TOKENS), SidejobRewards.GetWin(job));
        // The tokens must still be in the source list after GetWin left them out of its result.
        // This also keeps the comparison above from passing on a list that never had any.
        Assert.Contains(last, static pack => pack.s == ItemPack.EVENT_TOKENS);
    }

    [Fact]
    public void UnfinishedJobsOfAnEarlierVersionAreMadeUpForOnce()
    {
        QuestIdentifier[] quests = [.. ((string[])["0", "1", "7"]).Select(static id => new QuestIdentifier { configVersion = "1.0", questStrID = id })];
        ProfileStorage.currentQuests = JsonUtil.Serialize(new CurrentQuests { questIDs = [.. quests] }, JsonUtil.SerializerMode.Fast);
        // Zip gives quest 0 the state 2, quest 1 the state 1 and quest 7 the state 3. Three quests
        // must lead to two letters, so the state matters.
        foreach (var (quest, state) in quests.Zip([2, 1, 3])) ProfileStorage.SetQuestSave(quest, $$"""{"questState":{{state}}}""");

        Play();
        Host.FastForward(TimeSpan.FromSeconds(4));
        // The second start finds the same old quests in storage and must not write letters for
        // them again.
        PlayAgain();
        Host.ClosePopups();
        Assert.Equal(2, Letters);
    }
}
