/*
 * Tests treasure hunts, in which tickets from merges, spending and purchases fill a row of tasks
 * that ends in a grand prize. The constructor replaces the fixture's side job plan with one of
 * hunts, and most tests then call Start, go to the board, earn tickets and let time pass before
 * they look at Task, Widget or Screen. Animations and payouts need game time, so a Pass usually
 * stands between an action and its check. The last tests need no play: they check the ticket
 * rates, the built-in prizes and the content checker.
 */
using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Tests;

public sealed class MergeTreasuresTests : JobsFixture
{
    /// <summary>
    /// 900 tickets are enough to finish a hunt from its start. 320 is the exact sum that wins the
    /// album chest, so a test can stop one short of it.
    /// </summary>
    const int AllTickets = 900, TicketsForAlbumChest = 320;

    /// <summary>
    /// Runs before each test, as xUnit creates a new instance for each one, and replaces the
    /// fixture's plan before any game starts.
    /// </summary>
    public MergeTreasuresTests() => Values["activities_schedule"] = TreasureHunts.Plan();

    MTTaskViewData? Task => Host.Hunt().CurrentTask;
    MergeTreasuresWidgetView? Widget => Stage.Root.GetBelow<MergeTreasuresWidgetView>();
    MergeTreasuresInProgressScreen? Screen => Stage.Root.GetBelow<MergeTreasuresInProgressScreen>();
    bool IsChestShown => Stage.Root.GetBelow<ChestClaimPopup>()!.IsShown;

    [Fact]
    public void AHuntIsPlayedAcrossRestartsToItsGrandPrizeWhichComesOnce()
    {
        Start();
        Assert.NotNull(Screen);
        GoToBoard();
        Merge();
        Assert.Equal(1, Task!.CurrentScore);

        var energy = ProfileStorage.numEnergy;
        // The merge and these make 55 tickets. The first two tasks cost 15 and 35, so the hunt
        // stands at task 2 with 5 tickets left over, and 10 energy has been paid out.
        Host.EarnTickets(54);
        Pass(2);
        Assert.Equal((2, 5, energy + 10), (Task.TaskIdx, Task.CurrentScore, ProfileStorage.numEnergy));
        Assert.Equal(11, Stage.Root.GetBelow<MergeTreasuresInterruptiveWindow>()!.cooldown.TotalSeconds);
        Assert.Equal([1, 2], ReportsOf("merge_treasures_achievement").Select(static report => (int)report["task_number"]));

        // The last reward is compared after the restart as well, so that it can't be drawn anew or
        // paid twice.
        var reward = Task.LastReward.s;
        StartAgain(isKilled: true);
        Assert.Equal((2, 5, reward, energy + 10), (Task.TaskIdx, Task.CurrentScore, Task.LastReward.s, ProfileStorage.numEnergy));
        GoToBoard();
        Host.EarnTickets(AllTickets);
        Pass(2);
        Host.Tap(Widget!.Node);
        Pass(2);
        Assert.True(IsChestShown);
        Assert.Null(Widget);

        // Read while the chest is still on screen. The restart must change neither sum, or the
        // prize would have been paid a second time.
        var wealth = (ProfileStorage.numCoins, ProfileStorage.numGems);
        StartAgain(isKilled: true);
        Assert.Null(Task);
        Assert.Equal(wealth, (ProfileStorage.numCoins, ProfileStorage.numGems));
    }

    [Fact]
    public void GemsForASpeedUpAndForABubbleEarnTickets()
    {
        Start();
        GoToBoard();
        // Pays for both purchases in advance, so that the game's starting gems don't matter.
        RewardDistributor.Grant([new(ItemPack.GEMS, 500)], new(EnumCurrencySourceType.MergeTreasures, EnumCurrencySource.MergeTreasures));
        TutorialOccasion.Of(EnumFtue.SpeedUp).Arrange(Host);
        var container = Scene.gameState.fieldItems.OfType<ItemContainer>().First(static item => !item.hasCapacity);
        Buy(container);

        var data = ResourcesPack.instance.GetItemObjectByCode("dr4")!.currentItemData.Clone();
        // The bubble gets a clone of the item data, so it doesn't share an object with the
        // resource pack.
        Buy(Scene.gameState.AddItem(data, false, Scene.gameState.GetFreeCell()!, true, container.Node.Parent!, isItBubble: true)!);

        // The item has to be tapped first, because the information panel's button acts on the
        // selected item. Popups are closed before that, or they would catch the tap.
        void Buy(Item item)
        {
            Pass(1);
            Host.ClosePopups();
            Host.Tap(item.Node);
            Pass(1.5);
            var (gems, tickets) = (ProfileStorage.numGems, Task!.CurrentScore);
            Host.Tap(Scene.itemInformation.Panel.OpenFtuePointer);
            Pass(3);
            Assert.True(ProfileStorage.numGems < gems);
            // Two gems earn one ticket, and the integer division after adding 1 rounds up: 5 gems
            // give 3 tickets, 4 give 2. No tickets may be left waiting to be shown.
            Assert.Equal((tickets + (gems - ProfileStorage.numGems + 1) / 2, 0), (Task.CurrentScore, Host.Hunt().UnshownTickets));
        }
    }

    [Fact]
    public void TicketsAreGreyOnlyWhileANewContainerIsIntroduced()
    {
        Start();
        GoToBoard();
        // Frees a cell for the toaster. Its introduction must stay open for the first check, hence
        // closesPopups: false.
        TutorialOccasion.Remove(Host, Scene.gameState.fieldItems[0]);
        TutorialOccasion.Put(Host, "toaster", 3, closesPopups: false);
        Pass(1);
        Assert.Equal(Colors.DARK_GRAY, TintOfNextTicket());

        Host.ClosePopups();
        Pass(1);
        Assert.Equal(Colors.WHITE, TintOfNextTicket());

        Color TintOfNextTicket()
        {
            MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(tier: 0));
            Host.Frames(3);
            return Stage.Root.GetBelow<MTTicketVFXVisualizer>()!.Node.GetBelow<Picture>()!.Tint;
        }
    }

    [Fact]
    public void AnAlbumChestOpensAfterTheMergeThatWinsIt()
    {
        // Starts the game directly because Play has no option for albums. That also leaves the
        // analytics reader unconnected.
        StartGame(new() { Level = 15, Values = Values, Albums = true });
        GoToBoard();
        Host.EarnTickets(TicketsForAlbumChest - 1);
        Pass(2);
        Assert.Null(Stage.Root.GetBelow<AlbumChestOpenScreen>());

        Merge();
        Assert.NotNull(Stage.Root.GetBelow<AlbumChestOpenScreen>());
    }

    /// <summary>
    /// After 70 hours the hunt is over and no new one has begun, so Task is null once the prize is
    /// collected. After 672 hours the next hunt is due, and it begins at task 0 only after the
    /// collecting.
    /// </summary>
    [Theory]
    [InlineData(70)]
    [InlineData(24 * 28)]
    public void AWonGrandPrizeWaitsPastTheEndAndHoldsTheNextHuntBack(int hoursAway)
    {
        Start();
        GoToBoard();
        Host.EarnTickets(AllTickets);
        Pass(2);
        StartAgain(hoursAway);

        // The screen refuses to close until the prize is collected, so a player can't lose it by
        // dismissing the popup.
        Assert.False(Screen!.TryHide());
        Host.Tap("Collect");
        Pass(2);
        Assert.True(IsChestShown);
        Assert.Equal(hoursAway > 96 ? 0 : null, Task?.TaskIdx);
    }

    [Fact]
    public void AHuntLeftAloneEndsOnTheBoardAndTheNextBeginsInTheVillage()
    {
        Start();
        GoToBoard();
        // The first task costs 15, which leaves 5 tickets in the second. The 100 tickets earned
        // after the end must not change that.
        Host.EarnTickets(20);
        Pass(2);
        StayAway(92);
        Host.EarnTickets(100);
        Pass(2);
        Assert.Equal((1, 5, true), (Task!.TaskIdx, Task.CurrentScore, Task.IsOver));
        Assert.NotNull(Widget);

        // Entering the village swaps the ended hunt for the next, recognisable by its 10 tasks.
        Host.GoToVillage();
        Assert.Equal((0, 0, 10), (Task.TaskIdx, Task.CurrentScore, Task.TasksTotalAmount));
        Assert.Equal(2, ReportsOf("merge_treasures_start").Count());
        Assert.Single(ReportsOf("activity_complete"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TicketsFromTheShopPayAtTheBoardOrElseAtTheEnd(bool visitsBoard)
    {
        Start();
        Host.ClosePopups();
        // Exactly the price of the first task. Bought in the village, the tickets pay nothing yet;
        // the reward waits for a visit to the board or for the end of the hunt.
        Host.EarnTickets(15, MTPlayerActionType.ShopPurchase);
        Pass(2);
        Assert.Empty(ReportsOf("merge_treasures_achievement"));

        if (visitsBoard) GoToBoard();
        else StayAway(70);
        Pass(2);
        Assert.Single(ReportsOf("merge_treasures_achievement"));
    }

    [Theory]
    [InlineData("""{"variant":"mt_gone","instanceID":"77","endDT":"2000-01-01T00:00:00Z"}""")]
    [InlineData("""{"variant":"mt_moon","instanceID":"77","score":3,"endDT":"2000-01-01T00:00:00Z"}""")]
    public void ASaveWithoutItsInstanceBlocksNoLaterHunt(string save)
    {
        // Written before the start, so that the game finds a save whose instance isn't in its
        // list. One case has an unknown variant, the other a known one whose 3 points must not
        // pass to the new hunt.
        DataStorage.SetString("KEY_MTSave", save, false);
        Start();
        Assert.True(Host.Hunt().IsRunning);
        Assert.Equal((0, 8), (Task!.CurrentScore, Task.TasksTotalAmount));
    }

    /// <summary>
    /// For the speed-up, 5 gems at 0.3 make 1.5, rounded up to 2, and 1 energy at 0.1 is rounded up
    /// to 1, which gives 3. Rounding the sum of 1.6 would give only 2. Merge tiers outside the
    /// table, such as 4 and -1, earn nothing.
    /// </summary>
    [Theory]
    [InlineData(MTPlayerActionType.Merge, 2, 0, 0, 2)]
    [InlineData(MTPlayerActionType.Merge, 4, 0, 0, 0)]
    [InlineData(MTPlayerActionType.Merge, -1, 0, 0, 0)]
    [InlineData(MTPlayerActionType.BubbleBreak, 0, 0, 0, 0)]
    [InlineData(MTPlayerActionType.SpeedUp, 0, 5, 1, 3)]
    public void EachSpendIsRoundedUpOnItsOwn(MTPlayerActionType type, int tier, int gems, int energy, int tickets)
    {
        var rates = new MTTicketsPerActionConfig { perMergeLevel = [0, 1, 2, 3], perGem = 0.3f, perEnergy = 0.1f };
        var action = new MTPlayerAction(type, 0, gems, energy, default, 0) { itemTier = tier };
        Assert.Equal(tickets, rates.GetTicketsCount(action));
        // With an empty merge table no action earns tickets, not even the speed-up that has just
        // earned 3.
        rates.perMergeLevel = [];
        Assert.Equal(0, rates.GetTicketsCount(action));
    }

    [Fact]
    public void EveryBuiltInGrandPrizeIsAChestOfThePool()
    {
        LoadGame();
        var sets = ResourcesPack.instance.artefactsConfig.rewardsBalance.actualRewardsMT;
        // Assert.All passes on an empty collection, so this makes sure that there is something to
        // check.
        Assert.NotEmpty(sets);
        Assert.All(sets, static set => Assert.NotNull(ResourcesPack.randomChestsPoolConfig!.GetConfigById(set.grandPrizeRandomChestId)));
    }

    [Fact]
    public void TheCheckerNamesHuntsThatCannotPay()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Stage.Folders.Data, "content", "activities"));
        // Each part breaks one rule. The pool "low" covers levels 1 to 10, yet level 10 is
        // expected to lack a reward, because levelTo itself is excluded.
        File.WriteAllText(Path.Combine(folder.FullName, "hunt.json"), """
            {
              "activityID": "merge_treasures",
              "variants": [{ "variantID": "lost", "taskSet": "none" }],
              "taskSets": { "odd": { "grandPrizeRandomChestId": "chest", "tasks": [{ "score": 5, "pool": "dry" }, { "score": 5, "pool": "low" }] } },
              "rewardPools": { "low": [{ "reward": { "s": "cheese", "x": 1 }, "levelFrom": 1, "levelTo": 10 }] }
            }
            """);
        // The reader wants the content folder, which is the parent of the activities folder
        // created above.
        var reader = new ContentReader(folder.Parent!.FullName);
        reader.Check(reader.Read());

        string[] expected =
        [
            "lost names the tasks 'none', which don't exist",
            "odd names the pool 'dry', which doesn't exist",
            "odd must give the grand prize in its last task, and only there",
            "low gives 'cheese', which is no reward",
            "low has no reward for level 10",
        ];
        Assert.Equal(
            expected.Select(static fault => $"activities/hunt.json: merge_treasures {fault}."),
            reader.Faults.Where(static fault => fault.StartsWith("activities", StringComparison.Ordinal)));
    }

    void Start() => Play(level: 15);

    /// <summary>
    /// Used instead of the fixture's PlayAgain, which would come back at level 6 rather than 15.
    /// </summary>
    void StartAgain(double hoursAway = 0, bool isKilled = false)
    {
        Restart(TimeSpan.FromHours(hoursAway), isKilled);
        Start();
    }

    void GoToBoard()
    {
        Host.ClosePopups();
        Host.GoToBoard();
    }

    void Merge()
    {
        // Takes the first two interactable items that share a code. The board must hold such a
        // pair, otherwise First throws.
        var pair = Scene.gameState.fieldItems.Where(static item => item.interactable).GroupBy(static item => item.GetItemCode())
            .First(static same => same.Count() > 1).ToArray();
        Host.Drag(pair[0].Node, pair[1].Node);
        Pass(1);
    }

    void Pass(double seconds) => Host.FastForward(TimeSpan.FromSeconds(seconds));
}
