/*
 * Runs the scripted tutorials through their normal course and through interruptions such as
 * restarts, long absences, full boards, popups and vanishing targets. TutorialOccasion supplies
 * for a tutorial the setup to start from, the arrangement that sets it off and the number of moves
 * the hand asks for. Begin puts these together, and FollowTutorial then makes the moves and
 * returns how many there were. Most tests compare that number with the expected one and finish
 * with AssertPlayable, which proves that nothing stays locked.
 */
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class ScriptedTutorialTests : TutorialFixture
{
    public static TheoryData<EnumFtue> Tutorials => [.. TutorialOccasion.All.Select(static occasion => occasion.Tutorial)];

    /// <summary>
    /// A tutorial with 3 moves gives the rows 0, 1 and 2: the moves made before the interruption.
    /// The finished tutorial is not among them, and one without moves gives no row.
    /// </summary>
    public static TheoryData<EnumFtue, int> EveryStep =>
        [.. TutorialOccasion.All.SelectMany(static occasion => Enumerable.Range(0, occasion.Moves).Select(moves => (occasion.Tutorial, moves)))];

    MainSceneParts Parts => Stage.Root.GetBelow<MainScene>()!.parts;

    [Theory]
    [InlineData(EnumFtue.Lvl1SecondOrder, "lvl_1_second_order_", 1)]
    [InlineData(EnumFtue.ChestUnlock, "unlockchest_step_", 2)]
    [InlineData(EnumFtue.MergeFridgesV2, "mergefridges_step_", 1)]
    [InlineData(EnumFtue.MergeFridges, "mergefridges_step_", 1)]
    [InlineData(EnumFtue.SpeedUp, "speedup_step_", 2)]
    [InlineData(EnumFtue.NewItem, "newitem_step_", 4)]
    [InlineData(EnumFtue.Storage, "storage_step_", 1)]
    [InlineData(EnumFtue.Bubbles, "bubbles_step_", 2)]
    [InlineData(EnumFtue.RewardsBoxV2, "", 0)]
    [InlineData(EnumFtue.EnergyContainer, "energy_container_step_", 8)]
    [InlineData(EnumFtue.EnergyConsumption, "energy_toggle_x2_step_", 6, 6)]
    [InlineData(EnumFtue.OutOfEnergy, "", 0)]
    [InlineData(EnumFtue.PlayerLevelUp, "levelup_step_", 2)]
    [InlineData(EnumFtue.MenuChestFirst, "starchest_step_", 1)]
    [InlineData(EnumFtue.MenuChestStar, "starchest_step_", 2, 2)]
    [InlineData(EnumFtue.MenuChestLevel, "levelchest_step_", 1)]
    [InlineData(EnumFtue.NewSeason, "newseason_step_", 9)]
    [InlineData(EnumFtue.TeamsReady, "Step", 2)]
    [InlineData(EnumFtue.FlashSale, "", 0)]
    public void TheHandLeadsThroughItForFreeAndEachStepIsReported(EnumFtue tutorial, string prefix, int lastStep, int firstStep = 1)
    {
        var occasion = Begin(tutorial);
        // Read after the arrangement, so that gems changed by the preparation don't count.
        var gems = ProfileStorage.numGems;

        Assert.Equal(occasion.Moves, Host.FollowTutorial());

        // The range includes both ends: first 6 and last 6 expect just step 6, while last 0 with
        // the default first 1 gives an empty range, so no step may be reported.
        Assert.Equal(Enumerable.Range(firstStep, lastStep - firstStep + 1).Select(step => $"{prefix}{step}"), Steps);
        // The tutorial may give gems but must not cost any, hence no test for equality.
        Assert.True(ProfileStorage.numGems >= gems);
        Assert.DoesNotContain(Reports.Details, static data => data.GetValueOrDefault("ui_id") is "information_button");
        AssertPlayable();
    }

    [Theory]
    [MemberData(nameof(EveryStep))]
    public void TheGameGoesOnAfterItWasClosedAtAnyStep(EnumFtue tutorial, int moves)
    {
        var occasion = Begin(tutorial);
        Host.FollowTutorial(moves);

        Restart(isKilled: true);
        // Level is null so that the second start doesn't ask for the occasion's level again, and
        // the game opens off the board.
        StartGame(occasion.Setup with { Level = null, Season = 1, OnBoard = false });
        // The hand is followed both before and after going to the board, because a tutorial can
        // come up in either place.
        Host.FollowTutorial();
        Host.GoToBoard();
        Host.FollowTutorial();

        AssertPlayable();
    }

    /// <summary>Meanwhile sales and orders have changed, and timers have run out.</summary>
    [Theory]
    [MemberData(nameof(EveryStep))]
    public void TheGameGoesOnForFreeAfterItWasMinimizedForADayAtAnyStep(EnumFtue tutorial, int moves)
    {
        Begin(tutorial);
        Host.FollowTutorial(moves);
        // Taken after the moves, so the comparison covers just what happens during and after the
        // absence.
        var gems = ProfileStorage.numGems;

        Host.StayAway(TimeSpan.FromHours(30));
        Host.FollowTutorial();

        Assert.True(ProfileStorage.numGems >= gems);
        AssertPlayable();
    }

    [Fact]
    public void TheHandReturnsToAReadyOrderAfterARestart()
    {
        var occasion = Begin(EnumFtue.Lvl1SecondOrder);
        // No move is made here. The order is ready but not served when the game restarts, so the
        // one move must still be there afterwards.
        Host.FollowTutorial(0);
        Restart();
        StartGame(occasion.Setup);
        Assert.Equal(1, Host.FollowTutorial());
    }

    [Fact]
    public void AClosedCardTakesItsTutorialWithIt()
    {
        Begin(EnumFtue.Lvl1SecondOrder);
        Host.FollowTutorial(0);
        Stage.Root.GetBelow<OrderReadyPopup>()!.Hide();
        Host.Wait(1);
        AssertPlayable();
    }

    /// <summary>The wheel turns until the hand comes, and so before anything keeps the list still.</summary>
    [Theory]
    [InlineData(EnumFtue.FlashSale, 0)]
    [InlineData(EnumFtue.NewSeason, 5)]
    public void AListThatThePlayerScrollsComesBackToTheTarget(EnumFtue tutorial, int moves)
    {
        var occasion = Begin(tutorial);
        if (moves > 0)
        {
            // The last of these moves is made with FollowHand alone, so the wheel starts to turn
            // at once. For 5 moves that is 4 through FollowTutorial and 1 here.
            Host.FollowTutorial(moves - 1);
            Host.FollowHand();
        }

        // Thirty turns with 0.1 seconds after each keep the list moving for about three seconds.
        for (var turns = 0; turns < 30; turns++)
        {
            Host.Move(Host.PointOf(moves > 0 ? Scene.orders.Bar : Stage.Root));
            Host.Scroll(-4);
            Host.Wait(0.1);
        }

        // Scrolling must neither use up a move nor add one, so exactly the remaining ones are
        // left.
        Assert.Equal(occasion.Moves - moves, Host.FollowTutorial());
    }

    [Theory]
    [InlineData(EnumFtue.EnergyContainer, 6)]
    [InlineData(EnumFtue.Sidejob, 1)]
    public void SwipesOverTheTargetDoNotEndIt(EnumFtue tutorial, int moves)
    {
        var occasion = Begin(tutorial);
        Host.FollowTutorial(moves);
        // Kept for all swipes, so each one begins at the place where the target was at first.
        var position = Host.PointOf(Hand.Start!);
        for (var swipes = 0; swipes < 12; swipes++)
        {
            Host.Press(position);
            // The pointer moves 20 units between press and release, which makes it a swipe and not
            // a tap. If one counted as a tap, fewer moves would be left at the end.
            Host.Move(position + new System.Numerics.Vector2(20, 0));
            Host.Frames(2);
            Host.Release();
            Host.Wait(0.2);
        }

        Assert.Equal(occasion.Moves - moves, Host.FollowTutorial());
    }

    [Fact]
    public void WhoFindsTheWayAloneIsReportedAtItsEnd()
    {
        Begin(EnumFtue.ChestUnlock);
        // The chest is opened directly, past the hand, so step 1 is never reported and the closing
        // step 2 is the only one.
        Scene.gameState.fieldItems.OfType<ItemFiniteContainer>().First().TryOpenChest();
        Host.Wait(1);
        Assert.Equal(["unlockchest_step_2"], Steps);
        AssertPlayable();
    }

    [Theory]
    [MemberData(nameof(Tutorials))]
    public void TheGameGoesOnWhenTheBoardFillsUpAsItBegins(EnumFtue tutorial)
    {
        var occasion = TutorialOccasion.Of(tutorial);
        StartGame(occasion.Setup);
        occasion.Arrange(Host);
        // Some occasions begin on another screen, where there is no board to fill.
        if (GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay) TutorialOccasion.FillBoard(Host);

        Host.FollowTutorial();

        AssertPlayable();
    }

    [Fact]
    public void ATutorialWhoseTargetVanishesGivesTheGameBack()
    {
        Begin(EnumFtue.ChestUnlock);
        Host.WaitUntil(static () => Hand.Start is not null);
        // The fault has to be announced before the target goes, as it is logged while the time
        // below runs.
        ExpectFaults("is stuck in step 1");

        // Takes away the very item the hand points at, so the step can't be completed any more and
        // the tutorial has to give up by itself.
        TutorialOccasion.Remove(Host, Hand.Start!.Get<Cell>()!.item!);
        Host.FastForward(TimeSpan.FromSeconds(8));

        AssertPlayable();
    }

    [Fact]
    public void TheBackKeyClosesAPopupOnlyWhereItsCrossDoes()
    {
        var occasion = Begin(EnumFtue.FlashSale);
        Host.FollowTutorial(0);
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Assert.True(OpenedPopupTracker.anyPopupsOpened);

        // Escape takes the place of one move. After all moves but two it closes the popup, and a
        // single move is left, so the sum is again occasion.Moves.
        Host.FollowTutorial(occasion.Moves - 2);
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        Assert.Equal(1, Host.FollowTutorial());
    }

    [Fact]
    public void ATutorialWaitsBehindAnUnexpectedPopup()
    {
        Begin(EnumFtue.ChestUnlock);
        Host.WaitUntil(static () => Hand.Start is not null);

        Scene.orders.ShowGoalsPopup();
        // The popup stays open for 20 seconds, longer than the 8 in which a stuck tutorial gives
        // up, yet here it must wait without the hand.
        Host.FastForward(TimeSpan.FromSeconds(20));
        Assert.Null(Hand.Start);
        Host.PressKey(Key.Escape);

        // Both moves are still to be made, so the wait has neither ended the tutorial nor skipped
        // a step.
        Assert.Equal(2, Host.FollowTutorial());
        Assert.Contains(Scene.gameState.fieldItems, static item => item is ItemFiniteContainer { openInProgress: true });
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ATutorialStepsBackWhenAPopupLeadsAwayAndComesAgain(int moves)
    {
        var occasion = TutorialOccasion.Of(EnumFtue.EnergyConsumption);
        StartGame(occasion.Setup);
        // With 0 moves the orders popup is passed along to open as the board comes up; with 1 move
        // the board opens plainly and the popup follows after that move.
        Parts.Navigation.Play(moves == 0 ? Scene.orders.ShowGoalsPopup : null);
        Host.Wait(2);
        if (moves > 0) Host.FollowTutorial(moves);
        Scene.orders.ShowGoalsPopup();
        Host.Wait(0.6);
        Parts.Navigation.HidePopups();
        Parts.Navigation.GoHome();
        Host.Wait(2);
        AssertPlayable();

        Host.GoToBoard();
        // The full number of moves is expected even when one was made before, since the tutorial
        // starts over on return.
        Assert.Equal(occasion.Moves, Host.FollowTutorial());
    }

    /// <summary>It is a hint and locks nothing, so it has no place among the scripted ones.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheReminderLeadsToAReadyOrderOnAFullBoardAndAfterARestart(bool restarts)
    {
        // Built by hand because this tutorial is not in TutorialOccasion.All.
        var occasion = new TutorialOccasion(
            EnumFtue.OrderReadySoftReminder, 1, new() { Level = 2, OnBoard = true }, TutorialOccasion.MakeOrderReady);
        StartGame(occasion.Setup);
        occasion.Arrange(Host);
        TutorialOccasion.FillBoard(Host);
        Host.WaitUntil(static () => Hand.Start is not null);
        if (restarts)
        {
            Restart();
            StartGame(occasion.Setup with { Level = null });
        }

        Host.Wait(1.5);
        Assert.Equal(LockUIFlags.None, Parts.Locks.currentLockUIState);
        // FollowHand makes one single move, and that must be enough to complete an order although
        // the board is full.
        Assert.True(Host.FollowHand());
        Host.WaitUntil(() => Scene.goalsController.CurrentGoals.Exists(static order => order.Completed));
    }

    [Fact]
    public void ATutorialWhoseSetUpFailsCountsAsOff()
    {
        Begin(EnumFtue.RewardsBoxV2);
        ExpectFaults("can't be set up");
        // SetupInstance throws inside Add. The error is logged as expected above, and the
        // controller comes back switched off instead of the exception reaching the caller.
        Assert.False(FTUEManager.instance!.Add(new BrokenTutorial()).IsOn);
    }

    [Fact]
    public void EnergyIsAGiftTwiceAndThenHasItsPrice()
    {
        var occasion = Begin(EnumFtue.OutOfEnergy);
        Host.Wait(1.5);
        var popup = Stage.Root.GetBelow<BuyEnergyPopupViewV2>()!;
        // While the gift is offered the popup refuses to close, so the player can't miss it.
        Assert.False(popup.TryHide());

        // The first two rounds each bring 100 energy for free, and after each the shortage is
        // caused again. In the third round the hand brings nothing, so energy stays at 0.
        foreach (var energy in (int[])[100, 100, 0])
        {
            Host.FollowTutorial();
            Assert.Equal(energy, ProfileStorage.numEnergy);
            if (energy > 0) occasion.Arrange(Host);
        }

        Assert.True(popup.IsShown && !popup.ftueBuyForFreePointer.Active);
    }

    [Fact]
    public void WithDoubleEnergyTheGiftComesWhenOneIsLeft()
    {
        var occasion = TutorialOccasion.Of(EnumFtue.OutOfEnergy) with
        {
            Cause = static host =>
            {
                var container = TutorialOccasion.Put(host, "fridge", 3);
                (ContainerDataStorage.EnergyConsumptionMode, ProfileStorage.numEnergy) = (EnergyConsumptionMode.Double, 1);
                host.Tap(container.Cell!.Node);
                host.Tap(container.Cell!.Node);
            },
        };
        StartGame(occasion.Setup with { Level = 5 });
        occasion.Arrange(Host);
        Host.FollowTutorial(0);

        Restart();
        StartGame(occasion.Setup with { Level = null });
        Host.FollowTutorial(0);
        Host.StayAway(TimeSpan.FromMinutes(3));
        // The 1 energy that was left, 1 regained in three minutes away and the gift of 100 make
        // 102. The next gift comes without a wait and makes 101, and the third shortage brings
        // none, so 1 stays.
        Assert.Equal((1, 102), (Host.FollowTutorial(), ProfileStorage.numEnergy));

        occasion.Cause(Host);
        Assert.Equal((1, 101), (Host.FollowTutorial(), ProfileStorage.numEnergy));
        occasion.Cause(Host);
        Assert.Equal((0, 1), (Host.FollowTutorial(), ProfileStorage.numEnergy));
    }

    [Fact]
    public void AnInterruptedGiftOfEnergyWaitsForTheNextShortage()
    {
        var occasion = TutorialOccasion.Of(EnumFtue.OutOfEnergy);
        StartGame(occasion.Setup);
        Host.SpendAllEnergy();
        occasion.Arrange(Host);
        Host.FollowTutorial(0);
        Restart(TimeSpan.FromHours(3));
        StartGame(occasion.Setup with { Level = null });
        Host.Wait(1);
        AssertPlayable();

        // Opening the popup by hand is not a shortage, so it must not show the free offer left
        // over from the interrupted tutorial.
        Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
        Host.Wait(1);
        Assert.False(Stage.Root.GetBelow<BuyEnergyPopupViewV2>()!.ftueBuyForFreePointer.Active);
        AssertPlayable();

        occasion.Cause(Host);
        Assert.Equal(1, Host.FollowTutorial());
        Assert.Equal(100, ProfileStorage.numEnergy);
    }

    [Fact]
    public void TheOlderRewardsHintComesAfterAQuietWhileAndLeavesAFullBoardAlone()
    {
        var occasion = TutorialOccasion.Of(EnumFtue.RewardsBoxV2) with { Tutorial = EnumFtue.RewardsBox };
        StartGame(occasion.Setup);
        occasion.Arrange(Host);
        // WaitUntil returns the seconds it took, so this checks that the hint comes after five to
        // six quiet seconds.
        Assert.InRange(Host.WaitUntil(static () => Hand.Start is not null), 5, 6);
        // The hand is shown without an active tutorial, so this hint doesn't keep others from
        // starting.
        Assert.False(FTUEManager.hasActiveFtue);

        Scene.orders.ShowGoalsPopup();
        Host.Wait(1);
        Host.ClosePopups();
        // After a popup the hint returns within a second and doesn't wait out the quiet time
        // again.
        Assert.InRange(Host.WaitUntil(static () => Hand.Start is not null), 0, 1);

        TutorialOccasion.FillBoard(Host);
        Host.FastForward(TimeSpan.FromSeconds(10));
        Assert.Null(Hand.Start);

        // Selling one item frees a cell, and that is what brings the hint back.
        Scene.itemInformation.Sell(Scene.gameState.fieldItems[^1]);
        Host.WaitUntil(() => Hand.Start == Scene.rewardsBox.Node);
    }

    /// <summary>
    /// Reports are connected before the start so that early steps are caught, and the occasion is
    /// arranged last because it needs the running game. The occasion is returned for its Moves,
    /// Setup and Cause.
    /// </summary>
    TutorialOccasion Begin(EnumFtue tutorial)
    {
        var occasion = TutorialOccasion.Of(tutorial);
        AnalyticsHub.Connect(Reports);
        StartGame(occasion.Setup);
        occasion.Arrange(Host);
        return occasion;
    }

    void AssertPlayable()
    {
        Assert.False(FTUEManager.hasActiveFtue);
        Assert.Equal(LockUIFlags.None, Parts.Locks.currentLockUIState);
        // OfType leaves out the null entries for places without a cell.
        Assert.All(Parts.Board.GetCells().OfType<Cell>(), static cell => Assert.True(cell is { isInteractable: true, isSelectable: true }));
        // Popups may still be open at this point without failing the check. Closing them lets a
        // test go on from a clear screen.
        Host.ClosePopups();
    }

    /// <summary>
    /// Shares its type with the tutorial that the test has begun, and fails as soon as it is set
    /// up.
    /// </summary>
    sealed class BrokenTutorial : FTUEController
    {
        public override EnumFtue ftueType => EnumFtue.RewardsBoxV2;

        protected internal override void SetupInstance() => throw new InvalidOperationException("A view is missing.");
    }
}
