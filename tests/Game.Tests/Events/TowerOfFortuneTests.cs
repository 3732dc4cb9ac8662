/*
 * Plays the Tower of Fortune through its screen: the tests enter it, lift winning or losing
 * dishes, tap buttons by their text and then compare balances and the saved run. Kill ends the
 * process without a chance to save and starts the game again on the same disk, so whatever a test
 * finds afterwards had been stored at the moment of the step. Most runs use a tower of four floors
 * with prizes of 100 coins, which keeps the sums easy to follow.
 */
using Kestova.Game.Albums;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests.Events;

public sealed class TowerOfFortuneTests() : GameFixture(keepsData: true)
{
    /// <summary>A safe floor and three with a fish bone, on which every prize is 100 coins.</summary>
    const string ShortTower = """
        {"balanceName": "default", "rewardCategories": [{"id": "c", "rewards": [{"type": "Coins", "amount": 100, "disableSinceLevel": -1}]}],
         "rounds": [{"firstCategoryId": "c", "secondCategoryId": "c", "thirdCategoryId": "c", "fourthCategoryId": "c"},
           {"firstCategoryId": "c", "secondCategoryId": "c"}, {"firstCategoryId": "c"}, {"firstCategoryId": "c"}]}
        """;

    /// <summary>
    /// The prices have an empty part in the middle. It is skipped, and the last price repeats, so
    /// playing on costs 10, 20 and 20 gems.
    /// </summary>
    static readonly GameSetup player = new()
    {
        Level = 17,
        Tower = true,
        Values = { ["tof_remote_balance_config"] = ShortTower, ["tof_keep_playing_prices"] = "10;;20" },
    };

    static int Coins => CurrencyManager.instance.coinsSystem.balance;

    static int Gems => CurrencyManager.instance.gemsSystem.balance;

    /// <summary>
    /// Looked up at each use, because Restart replaces the host and a stored manager would belong
    /// to the ended game.
    /// </summary>
    TowerOfFortuneManager Tower => Host.Tower();

    [Fact]
    public void TheTopPaysEverythingOnceAndPlayingOnGetsDearer()
    {
        StartGame(player);
        var (coins, gems) = (Coins, Gems);
        Host.EnterTower();
        Host.PickDish(wins: true);
        // The numbers are running totals: 10, then 10 + 20, then 10 + 20 + 20. Each pass loses on
        // a floor, pays and wins the same floor, so the loop ends with all four floors won.
        foreach (var spent in (int[])[10, 30, 50])
        {
            Host.PickDish(wins: false);
            Tap("Play on");
            Assert.Equal(gems - spent, Gems);
            Host.PickDish(wins: true);
        }
        // Winnings stay in the run until they are collected, so the balance hasn't moved yet.
        Assert.Equal(coins, Coins);
        Tap("Collect");
        var report = Assert.Single(Stage.Events("hotplates_complete")).ToString();
        Assert.Contains("claim", report);

        // The restart would reveal a payment that was never stored as well as one that is made
        // again from a leftover run.
        Kill();
        Assert.Equal((coins + 400, gems - 50, false), (Coins, Gems, Tower.HaveSavedState));
    }

    [Fact]
    public void EndingTheGameUndoesNeitherAnEntryNorAPickNorAPayment()
    {
        // A with expression copies only the reference to Values, so the changed setting goes into
        // a new set and not into the one that the other tests share.
        StartGame(player with { Values = new(player.Values) { ["tof_free_entries_amount"] = 0 } });
        var (coins, gems) = (Coins, Gems);
        Host.Wait(1);
        Host.Tap(Stage.Root.GetBelow<TowerOfFortuneEntryPopupView>()!.Node.GetBelow<PricedButton>()!.Node);
        Kill();
        // The entry costs 25 gems, and the run is on the disk as soon as they are spent.
        Assert.Equal((gems - 25, true), (Gems, Tower.HaveSavedState));

        Host.EnterTower();
        Host.PickDish(wins: true, seconds: 0.05);
        Kill();
        Host.EnterTower();
        Host.PickDish(wins: false, seconds: 0.05);
        Kill();
        Host.EnterTower();
        // Host.Tap instead of this class's Tap, which would let 2.5 seconds pass before the kill.
        Host.Tap("Play on");
        Kill();
        Host.EnterTower();
        Host.PickDish(wins: false);
        // The bone was lifted and paid for before the kill, so picking it again must not ask for a
        // second payment.
        Assert.False(Stage.Root.GetBelow<TowerOfFortuneFailPopupView>()?.IsShown ?? false);

        Host.PickDish(wins: true);
        Tap("Leave");
        Tap("Leave");
        Kill();
        // Two floors won make 200 coins. The 35 gems are 25 for the entry and 10 for playing on
        // once, although the game was killed four times on the way.
        Assert.Equal((coins + 200, gems - 35, false), (Coins, Gems, Tower.HaveSavedState));
    }

    [Fact]
    public void AFishBoneCannotBeDodgedAndGivingUpPaysNothing()
    {
        StartGame(player);
        var coins = Coins;
        Host.EnterTower();
        Host.PickDish(wins: true);
        // A null reward marks the dish with the fish bone.
        var bone = Tower.state.Current!.generatedRewards.FindIndex(static reward => reward is null);
        Host.Press(Host.PointOf(Stage.Root.GetBelow<TowerOfFortuneScreenView>()!.dishes[bone].Node));
        // Escape comes while the finger is still on the dish. Leaving afterwards must not offer
        // the winnings, or the loss could be escaped.
        Host.PressKey(Key.Escape);
        Host.Release();
        Tap("Leave");
        Assert.False(Stage.Root.GetBelow<TowerOfFortuneExitClaimRewardsPopupView>() is { IsShown: true });

        // Giving up asks first. Stay returns to the choice, so it takes two more taps to end the
        // run, and the 100 coins of the first floor are lost.
        Tap("Give up");
        Tap("Stay");
        Tap("Give up");
        Tap("Give up");
        Assert.Equal((coins, false, false), (Coins, Tower.HaveSavedState, OpenedPopupTracker.anyPopupsOpened));
        Assert.Null(ModalWindowsPriorityManager.CurrentWindow);
    }

    [Fact]
    public void WhoGoesOnClickingLiftsNoDishUnseen()
    {
        StartGame(player);
        Host.EnterTower();
        Host.PickDish(wins: true);
        Tap("Leave");
        var stay = Stage.Root.AllBelow<Label>().Last(static label => label is { IsRunning: true, Text: "Stay" });
        // The first click closes the question, and the other seven land on whatever lies beneath.
        // Rounds count from 0, so round 1 without a failure means that none of them lifted a dish.
        Host.ClickOn(Host.PointOf(stay.Node), clicks: 8, pause: 0.25);
        Assert.Equal((1, false), (Tower.state.round, Tower.state.Current!.failed));

        Host.Wait(0.3);
        var prize = Tower.state.Current.generatedRewards.FindIndex(static reward => reward is not null);
        // Twenty clicks on one spot win this floor and must not go on to lift a dish of the next.
        Host.ClickOn(Host.PointOf(Stage.Root.GetBelow<TowerOfFortuneScreenView>()!.dishes[prize].Node), clicks: 20, pause: 0.25);
        Assert.Equal((2, false), (Tower.state.round, Tower.state.Current!.failed));
    }

    [Fact]
    public void OneVideoARunPaysForPlayingOn()
    {
        StartGame(player);
        Host.WaitUntil(Ads.Ads.GetAvailabilityAuctionable);
        Host.EnterTower();
        Host.PickDish(wins: true);
        Host.PickDish(wins: false);
        var video = Stage.Root.GetBelow<TowerOfFortuneFailPopupView>()!.Node.Find("Watch")!;
        Host.Tap(video);
        Host.Wait(6);
        Tap("Collect");
        Host.PickDish(wins: true);
        Host.FastForward(TimeSpan.FromSeconds(40));
        Host.PickDish(wins: false);
        // The video doesn't count as a paid continuation, so the price is still the first one, 10.
        // The offer itself is gone for the rest of the run.
        Assert.Equal((2, false, 10), (Tower.state.round, video.Active, Tower.failPopupLogic.Price));
    }

    [Fact]
    public void TheShopLeadsThereAndBackAndTheFreeEntryReturnsOnceADay()
    {
        StartGame(player);
        Host.Tap(Host.OpenTowerSection());
        Host.EnterTower();
        var shop = Stage.Root.GetBelow<ShopFeature>()!.Instantiator;
        Assert.Equal((false, true, "shop"), (shop.IsShopPopupOpened, Tower.MainScreenIsVisible, Tower.state.startSource));
        Tap("Leave");
        Tap("Leave");
        Assert.True(shop.IsShopPopupOpened);

        // The hours add up to 15, 17 and 89. The entry returns between the first two, and three
        // further days don't pile up more than one.
        foreach (var (hours, entries) in ((int, int)[])[(15, 0), (2, 1), (72, 1)])
        {
            Host.StayAway(TimeSpan.FromHours(hours));
            Host.FastForward(TimeSpan.FromSeconds(1.5));
            Assert.Equal(entries, Tower.FreeEntries.Count);
        }
    }

    [Fact]
    public void DishesAreDrawnEvenlyFromWhatTheLevelAllows()
    {
        const int Runs = 4000;
        LoadGame(new() { Level = 17 });
        // A fixed seed gives the same draws in every run, so the limits below can't fail by
        // chance.
        Stage.RandomSource = new(7);
        ExpectFaults("can't hold a reward of the type NoAds", "Cant find missing ToF rolls balance");
        // At level 17 only two prizes remain: 1 gem, allowed from 17 until before 18, and the
        // unknown type, which turns into 2 coins. The 3 gems end at 17, the category "late" begins
        // at 18, and NoAds is refused with a logged error.
        var balance = new TowerOfFortuneBalance(JsonUtil.Deserialize<TofBalanceDataRemoteConfig>("""
            {"balanceName": "odds", "rounds": [{"firstCategoryId": "a", "secondCategoryId": "late"}], "rewardCategories": [
              {"id": "late", "rewards": [{"type": "Gems", "amount": 9, "availableSinceLevel": 18, "disableSinceLevel": -1}]},
              {"id": "a", "rewards": [{"type": "Gems", "amount": 1, "availableSinceLevel": 17, "disableSinceLevel": 18},
                {"type": "nonsense", "amount": 2, "disableSinceLevel": -1}, {"type": "Gems", "amount": 3, "disableSinceLevel": 17},
                {"type": "NoAds", "amount": 4, "disableSinceLevel": -1}]}]}
            """, JsonUtil.SerializerMode.Default));

        var drawn = Enumerable.Range(0, Runs)
            .Select(_ => balance.GenerateNewRounds("odds")[0].generatedRewards.Index().Single(static dish => dish.Item is not null))
            .CountBy(static dish => (dish.Index, dish.Item!.type, dish.Item.count)).ToList();
        // Two prizes on four dishes make eight outcomes of about 500 draws each, and 425 to 575
        // are accepted.
        Assert.Equal(8, drawn.Count);
        Assert.All(drawn, static kind => Assert.InRange(kind.Value, Runs / 8 * 0.85, Runs / 8 * 1.15));
        Assert.All(drawn, static kind => Assert.True(kind.Key is (_, RewardType.Gems, 1) or (_, RewardType.Coins, 2)));

        // An unknown balance name is logged and answered with the built-in tower, whose floors
        // have at most one fish bone.
        var builtIn = balance.GenerateNewRounds("missing");
        Assert.Equal([0, 4, 9, 14], builtIn.Index().Where(static round => round.Item.onlyWinItems).Select(static round => round.Index));
        Assert.All(builtIn, static round => Assert.True(round.generatedRewards.Count(static dish => dish is null) <= 1));
    }

    [Fact]
    public void UnreadableValuesFallBackAndOldWinningsArePaidOnce()
    {
        ExpectFaults("is no time", "Can't parse prices array!");
        // Must be stored before the game starts, since the start pays it out.
        DataStorage.SetString(TowerOfFortuneManager.RECEIVED_REWARDS_KEY, """{"rewards":[{"type":1,"amount":7}]}""", false);
        StartGame(player with { Values = new() { ["tof_reset_time"] = "soon", ["tof_keep_playing_prices"] = "cheap" } });
        // Rounding absorbs the time that the start itself has taken from the 12 hours.
        Assert.Equal((20, 12), (Tower.failPopupLogic.Price, (int)Math.Round(Tower.FreeEntries.UntilRefill.TotalHours)));
        // The second start would pay the 7 gems again if the first had left them stored.
        Kill();
        Assert.Equal(GemsSystem.START_GEMS_AMOUNT + 7, Gems);
    }

    [Fact]
    public void TheWayToTheAlbumsLeavesTheRunAndLetsTheNextWindowCome()
    {
        StartGame(player);
        Host.EnterTower();
        Assert.NotNull(ModalWindowsPriorityManager.CurrentWindow);
        Stage.Root.GetBelow<CollectionsFeature>()!.OpenAlbumsTab();
        Host.FastForward(TimeSpan.FromSeconds(2));
        Assert.Equal((false, true, false), (Tower.MainScreenIsVisible, Tower.HaveSavedState, OpenedPopupTracker.anyPopupsOpened));
        // A window still held here would keep the next one in the queue from opening.
        Assert.Null(ModalWindowsPriorityManager.CurrentWindow);
    }

    void Tap(string text)
    {
        Host.Tap(text);
        Host.FastForward(TimeSpan.FromSeconds(2.5));
    }

    void Kill()
    {
        Restart(isKilled: true);
        StartGame(player);
    }
}
