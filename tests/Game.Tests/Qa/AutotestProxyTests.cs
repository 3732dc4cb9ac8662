/*
 * Steers a running game through AutotestProxy as an outside driver would: by the names of nodes
 * that it returns, the values it overrides and the flags that tell when an animation is over. Each
 * test gets a new proxy and starts the game itself, since overrides and timers have to be in place
 * before the start. Taps and waits go through Host, because most actions finish only some frames
 * later.
 */
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Qa;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class AutotestProxyTests : GameFixture
{
    static readonly GameSetup climber = new() { Level = 17, Tower = true };

    readonly AutotestProxy proxy;

    public AutotestProxyTests() => proxy = new();

    [Fact]
    public void AChangedValueReachesTheGameAndAWrongOneChangesNothing()
    {
        // The reset undoes this override, which is why the fail cost below is 10 and not 99.
        proxy.ReplaceConfigValuesByKey("tof_keep_playing_prices", ValuesContainerDefaultType.String, "99");
        proxy.ResetAutotestConfigToDefault();
        proxy.ReplaceConfigValuesByKey("tof_entry_price", ValuesContainerDefaultType.Long, 7);
        // The key exists only as a Long, so under String it counts as unknown: a warning is logged
        // and 7 stays.
        proxy.ReplaceConfigValuesByKey("tof_entry_price", ValuesContainerDefaultType.String, "8");
        // Here the key and type match but the value is text, which throws and also leaves 7.
        Assert.Throws<ArgumentException>(() => proxy.ReplaceConfigValuesByKey("tof_entry_price", ValuesContainerDefaultType.Long, "9"));

        StartGame(climber);

        Assert.Equal((7, 10), (proxy.TOFEntryCost, proxy.TOFFailCost));
        Assert.Single(Warnings, static line => line.Contains("non-existent key: tof_entry_price", StringComparison.Ordinal));
    }

    [Fact]
    public void ATimerHoldsAWindowBackAndTheQueueGoesOnAfterTheDriverClosesIt()
    {
        ExpectFaults("CurrentWindow is Null");
        // Has to come before the start, so that the timers already run when the app start trigger
        // arrives.
        proxy.Set1HourTimerFor_WS_TOF_MT_Prerolls();
        StartGame(climber);
        Host.WaitUntil(() => proxy.AppStartTriggerReceived);
        Assert.False(proxy.HasActivePopup);
        // No popup is open, so this causes the expected fault.
        proxy.SetCurrentIAutotestPopup();

        proxy.DeletePrerollTimers();
        // The trigger of the real start has passed, so it is called again now that no timer holds
        // the window back.
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AppStart);
        Assert.Equal("TowerOfFortuneEntryPopup", proxy.GetCurrentWindowIDForAppStartTrigger());
        // The popup is hidden only after its opening animation, so that the animation seen
        // afterwards is the closing one.
        Host.WaitUntil(() => !proxy.TOFEntryPopupViewAnimationIsProgress);
        proxy.SetCurrentIAutotestPopup();
        proxy.HideCurrentAutotestPopup();
        Assert.True(proxy.CurrentAutotestPopupAnimationIsProgress);
        Host.WaitUntil(() => !proxy.HasActivePopup);
    }

    [Fact]
    public void TheDriverSeesUnderTheTowersCoversAlsoWhereNoneHidesAFishBone()
    {
        StartGame(climber);
        Host.EnterTower();
        // The first round has no losing dish, so its name is empty.
        Assert.Equal(("", 15), (proxy.TowerOfFortuneFailDish, proxy.TOFCountRounds));

        Pick(proxy.TowerOfFortuneWinDish);
        // The winning dish leads to round 1, which does have a losing dish. Picking that one opens
        // the fail popup and leaves the round at 1.
        Assert.Equal((1, false, true), (proxy.TOFCurrentRound, proxy.TOFFailPopupIsInit, proxy.TowerOfFortuneDishInteractable));
        Pick(proxy.TowerOfFortuneFailDish);
        Assert.Equal((1, true, ""), (proxy.TOFCurrentRound, proxy.TOFFailPopupIsInit, proxy.TowerOfFortuneFailDish));

        void Pick(string dish)
        {
            Host.Tap(Stage.Root.Find(dish)!);
            // Gives the dish time to open and the round to change before the state is read.
            Host.FastForward(TimeSpan.FromSeconds(4.5));
        }
    }

    [Fact]
    public void TheDriverFollowsTheTutorialsHandToAMerge()
    {
        StartGame(new() { Tutorials = true });
        Host.WaitUntil(() => proxy.TutorialHandPosition != "");
        Assert.True(proxy.CellHasItem(proxy.TutorialHandPosition));

        // Asks for merging items once for each distinct chain and order. The result must hold
        // something but not the whole board, as locked and boxed items are left out.
        var items = Stage.Root.GetBelow<GameplayScene>()!.gameState.fieldItems;
        var movable = items.Select(static item => (item.chainName, item.itemData.Order)).Distinct()
            .SelectMany(kind => proxy.GetItemsMerging(kind.chainName, kind.Order)).ToList();
        Assert.InRange(movable.Count, 1, items.Count - 1);
        Assert.DoesNotContain(movable, static node => node.Get<Item>() is { isLocked: true } or { isBoxed: true });

        var start = proxy.TutorialHandPosition;
        Host.FollowHand();
        Host.Wait(1);
        // The item that the hand pointed at has been merged into another cell, so its old cell is
        // empty.
        Assert.False(proxy.CellHasItem(start));
        Assert.False(proxy.CellHasItem(proxy.GetFreeCellName));
    }

    [Fact]
    public void TheDriverTakesAFreeDealAndFindsTheOfferForMissingGems()
    {
        StartGame(new() { Level = 6, ShopOffers = true, OnBoard = true });
        // The deals can't be read until the shop is open.
        Assert.Throws<InvalidOperationException>(() => proxy.DailyDealsIDs);
        Host.Tap(Stage.Root.GetBelow<ShopFeature>()!.FieldButton);
        Host.WaitUntil(() => !proxy.ShopPopupAnimationInProgress);
        proxy.ShopSwitchToSection(ShopSection.freeGoods);
        Host.WaitUntil(() => !proxy.ShopViewScrollAnimationInProgress);

        // The types and the ids of the deals share their order, so an index found in one works in
        // the other.
        var free = Array.FindIndex(proxy.DailyDealItemsTypes, static deal => deal.currencyType is ShopCurrencyType.free);
        var deal = proxy.DailyDealsIDs[free].GetAbove<ShopGameProduct>()!.data;
        var stock = deal.GetProductsCount();
        Host.Tap(proxy.DailyDealsIDs[free]);
        Assert.Equal(stock - 1, deal.GetProductsCount());
        Host.ClosePopups();

        Assert.False(proxy.IsFomoOfferAppeared());
        var sink = new CurrencySinkDataContainer(EnumNotEnoughTrigger.not_enough_gems_tof_continue, default, default);
        // Asks for five gems more than the player has, so the payment fails whatever the balance,
        // and the sink names the shortage that brings up the offer.
        CurrencyManager.instance.gemsSystem.SpendGems(ProfileStorage.numGems + 5, null, "", sink);
        Host.Wait(1);
        Assert.True(proxy.IsFomoOfferAppeared());
        Assert.NotEmpty(proxy.GetFomoOfferPurchaseButtonsIds());
        Host.Tap(proxy.UIFomoOfferPopupCloseButtonId);
    }

    [Fact]
    public void TheDriverOpensAJobFromItsTab()
    {
        StartGame(new() { Level = 6, Activities = true });
        Host.GoToJobs();
        Assert.Equal((TabIds.Activities, false), (proxy.GetCurrentTabIndex, proxy.TabMoveIsActive));
        // An unknown job gives null instead of throwing.
        Assert.Null(proxy.GetStartSideJobButtonId("no such job"));

        Host.Tap(proxy.GetStartSideJobButtonId("sidejob")!);
        Host.Wait(1);

        Assert.IsType<SidejobWelcomeScreen>(Host.Activities().Screens.Current);
    }
}
