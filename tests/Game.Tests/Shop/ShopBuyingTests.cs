/*
 * Buys goods in a running game and compares the purses, the stock and the rewards box afterwards.
 * A test usually calls Start, opens a section, taps a button and waits for the result. Gems and
 * coins begin at 100 each unless the start values differ. Videos and payments wait in
 * LocalAdMediation and LocalStore until the test ends or answers them, so it decides whether they
 * succeed and what happens in the meantime.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Purchasing;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class ShopBuyingTests : ShopFixture
{
    [Theory]
    [InlineData(ShopCurrencyType.gems, true, 0, 100, 1)]
    [InlineData(ShopCurrencyType.coins, true, 100, 0, 1)]
    [InlineData(ShopCurrencyType.free, true, 100, 100, 1)]
    [InlineData(ShopCurrencyType.rv, true, 100, 100, 1)]
    [InlineData(ShopCurrencyType.rv, false, 100, 100, 0)]
    public void ADoubleClickOnAFullBoardPaysOnceAndGivesOnce(ShopCurrencyType currency, bool isWatched, int gems, int coins, int bought)
    {
        Start(new() { Level = 12, OnBoard = true });
        // With no free field, what is bought goes to the rewards box, where Boxed counts it.
        TutorialOccasion.FillBoard(Host);
        // Two pieces are in stock, so the stock alone would allow a second purchase. One sale
        // leaves 2 - 1 = 1. The price of 100 is charged only for gems and coins, not for free
        // goods or videos.
        ShopConifg.instance.dailyFreeGoods = [new() { itemCode = "cc1", productsCount = 2, endLevel = 0, paymentTypes = [new(currency, 100)] }];
        // After a day away the daily goods are drawn again, now from the list set above.
        Host.StayAway(TimeSpan.FromDays(1));
        if (currency is ShopCurrencyType.rv) Host.WaitUntil(Ads.Ads.GetAvailabilityAuctionable);
        Host.ClosePopups();
        Open(ShopSection.freeGoods);
        // The count is taken before the purchase, and only the difference is compared.
        var (button, boxed) = (View.Section<DailyDealsSectionView>().Products[0].BuyButton, Boxed);

        Host.Tap(button);
        Host.Tap(button);
        if (currency is ShopCurrencyType.rv)
        {
            // Six seconds are enough for the video to count as watched, one second is not. It is
            // closed by hand in both cases.
            Host.FastForward(TimeSpan.FromSeconds(isWatched ? 6 : 1));
            ((LocalAdMediation)Outside.Services.AdMediation).Showing!.Close();
        }

        Host.Wait(1);
        Assert.Equal((gems, coins, bought, 2 - bought), (Gems, Coins, Boxed - boxed, Deals[0].GetProductsCount()));
    }

    [Fact]
    public void AnItemFliesOnceAlsoWhenItIsBoughtAgainFromItsInformation()
    {
        Start(new() { Level = 12, Values = { ["gems_amount_initial"] = 500, ["coins_amount_initial"] = 5000 } });
        Open(ShopSection.flashSale);
        // More than one piece must be in stock, or the item could not be bought again from its
        // information.
        var card = View.Section<FlashSalesSectionView>().Products.First(static product => product.data.GetProductsCount() > 1);
        Host.Tap(card.BuyButton);
        // Lets the first item finish its flight, so that it is not counted below.
        Host.Wait(4);
        Host.Tap(card.Node.Find("About")!);
        Host.Wait(1);
        Host.Tap(Scene.InfoPopup.Node.ReadyButtons(ButtonRole.Buy).First().Node);
        // One short frame catches the second item in flight, when a doubled flight would show as
        // two pictures.
        Host.Frame(TimeSpan.FromSeconds(0.05));
        Assert.Single(Stage.Root.AllBelow<Picture>(), static picture => picture.Node.Name == "Flying item");
    }

    [Theory]
    [InlineData(ShopSection.flashSale, true)]
    [InlineData(ShopSection.crates, true)]
    [InlineData(ShopSection.flashSale, false)]
    public void AWatchedVideoBringsOtherGoodsOnce(ShopSection section, bool isWatched)
    {
        Start(new() { Level = 12 });
        Host.WaitUntil(Ads.Ads.GetAvailabilityAuctionable);
        Open(section);
        RefreshableSection goods = section is ShopSection.crates ? Market.Packages : Market.FlashSale;
        var button = View.SectionAt(section is ShopSection.crates ? ShopPlace.Packages : ShopPlace.FlashSale)!.Node.Find("Refresh for a video")!;
        var refreshes = 0;
        // Listens only once the section is open, so that just the changes caused by the video are
        // counted.
        goods.onStateUpdated += () => refreshes++;

        Host.Tap(button);
        Host.Tap(button);
        Host.FastForward(TimeSpan.FromSeconds(isWatched ? 6 : 1));
        ((LocalAdMediation)Outside.Services.AdMediation).Showing!.Close();
        Host.Wait(1);

        // The gems stay at 100, as the video takes the place of the price. A video that is closed
        // too early changes nothing.
        Assert.Equal((isWatched ? 1 : 0, 100), (refreshes, Gems));
    }

    [Theory]
    [InlineData(ShopPlace.FlashSale, 0.25, 1)]
    [InlineData(ShopPlace.FlashSale, 0.65, 5)]
    [InlineData(ShopPlace.Packages, 0.25, 1)]
    [InlineData(ShopPlace.Packages, 0.65, 5)]
    public void OnlyDeliberateClicksGoOnPayingForOtherGoods(ShopPlace place, double pause, int paid)
    {
        Start(new() { Level = 12 });
        Open(place is ShopPlace.Packages ? ShopSection.crates : ShopSection.flashSale);
        // Of five clicks 0.25 seconds apart only the first pays, which leaves 90. At 0.65 seconds
        // each one pays 10, which leaves 50.
        Host.ClickOn(Host.PointOf(View.SectionAt(place)!.Node.Find("Refresh for gems")!), clicks: 5, pause);
        Assert.Equal(100 - (10 * paid), Gems);
    }

    [Fact]
    public void TheShopWithoutCoinPacksOnlyTellsOfAShortageAndSellsCratesAmongAnItemsSources()
    {
        Start(new() { Level = 12, OnBoard = true, Values = { ["earthquake_shop"] = true } });
        // One more than the 100 coins there are, so the spending fails and reports a shortage.
        CurrencyManager.instance.coinsSystem.SpendCoins(101, default, default);
        Host.Wait(1);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);

        Open(ShopSection.crates);
        Assert.Equal((null, false), (View.SectionAt(ShopPlace.Coins), View.Section<UIPackedShopOffers>().Node.Active));
        var crate = View.Section<PackagesSectionView>().Products[0];
        // Takes the first thing inside the crate, so that the popup about that thing has to list
        // the crate as a source.
        var content = crate.data.GetItemObject().activeData.containerItemsReferences![0].itemCode;
        Scene.InfoPopup.ShowInfoForCurrentEpisode(ResourcesPack.instance.GetItemObjectByCode(content)!.currentItemData);
        Host.Wait(1);
        Scene.Popups.GetBelow<InfoPopupSectionSourceView>()!.Node.ReadyButtons(ButtonRole.Buy).Single().Click();

        // The sale from the popup draws on the same stock as the shop and costs the crate's price
        // in coins.
        Assert.Equal((2, 1, 100 - crate.data.paymentType.GetValue()), (crate.data.GetProductsCount(), Boxed, Coins));
    }

    [Fact]
    public void BothPagesHaveBundlesAndLeadToTheOfferwall()
    {
        Start(new() { Level = 12, Services = new() { Offerwall = new LocalOfferwall() }, Values = { ["shop_with_tabs_enabled"] = true } });
        var wall = (LocalOfferwall)Outside.Services.Offerwall!;
        List<string> opened = [];
        wall.ContentShown += opened.Add;
        // Closes the wall as soon as it appears, so that the test can go on to the next button.
        wall.ShowPage = static page => page.Close();
        Market.OpenShopTabOrWindow();
        Host.Wait(1);
        Assert.NotNull(View.SectionAt(ShopPlace.Offers)!.Node.Find("offer_starter_1"));

        Host.Tap(View.Node.Find("Currency tab")!);
        Host.Wait(1);
        Assert.NotNull(View.SectionAt(ShopPlace.CurrencyOffers)!.Node.Find("offer_starter_1"));
        Assert.Equal(2, Stage.Events("offerwall_seen").Count(static seen => seen.GetProperty("offerwall_placement").ValueEquals("shop_offers")));
        // The order matters for the last check: the offers of the currency page open the wall as
        // "shop_offers", its own section as "shop_gems".
        foreach (var place in (ShopPlace[])[ShopPlace.CurrencyOffers, ShopPlace.Offerwall])
        {
            View.SectionAt(place)!.Node.AllBelow<Button>()[0].Click();
            Host.Wait(2);
        }

        Assert.Equal(["shop_offers", "shop_gems"], opened);
    }

    [Fact]
    public void NothingIsSoldThatIsGoneOrHasJustTakenThePlaceOfSomethingElse()
    {
        Start(new() { Level = 12 });
        var gift = Deals.First(static deal => deal.paymentType.currencyType is ShopCurrencyType.free);
        var item = gift.GetItemObject().currentItemData;
        Assert.True(Market.Shop.BuyItem(item, gift, ShopSection.freeGoods));
        // The only piece went with the first call, so the same gift is refused now.
        Assert.False(Market.Shop.BuyItem(item, gift, ShopSection.freeGoods));

        Open(ShopSection.flashSale);
        // The goods change right before the touch, so the touch was meant for what stood there
        // earlier. Nothing may be paid, and the one thing in the box is the gift.
        Market.FlashSale.RefreshSlots(RefreshType.Auto);
        Host.Tap(View.Section<FlashSalesSectionView>().Products[0].BuyButton);

        Assert.Equal((100, 100, 1), (Gems, Coins, Boxed));
    }

    [Fact]
    public void ABoughtCrateGivesItsChainAtOnce()
    {
        Start(new() { Level = 12, OnBoard = true });
        // Leaves free fields for the crate and for what comes out of it.
        MakeRoom();
        Open(ShopSection.crates);
        var card = View.Section<PackagesSectionView>().Products[0];
        Host.Tap(card.BuyButton);
        Host.ClosePopups();
        // The crate lies in the box first. This touch brings it to the board, where it can be
        // opened.
        Host.Tap(Scene.Gameplay.rewardsBox.Node);
        Host.Wait(1);
        var cell = Scene.GameState.fieldItems.Single(item => item.GetItemCode() == card.data.GetItemCode()).Cell!;
        // The code of a crate is "crate_" followed by its chain, so the rest of the code names the
        // chain.
        var chain = card.data.GetItemCode()["crate_".Length..];
        // The board may hold items of this chain already, so only the increase shows what the
        // crate gave.
        var held = Scene.GameState.FlashSaleItemValueStored(chain);

        for (var tap = 0; tap < 3; tap++)
        {
            Host.Tap(cell.Node);
            Host.Wait(0.6);
        }

        Assert.True(Scene.GameState.FlashSaleItemValueStored(chain) > held);
    }

    [Theory]
    [InlineData(TestPayment.Paid, 177)]
    [InlineData(TestPayment.Declined, 100)]
    public void ThePlusLeadsToAPackThatIsGrantedOnce(TestPayment payment, int gems)
    {
        Start(new() { Level = 3, Values = { ["iaps_config"] = """[{"iap":"money_gems1","amount":77,"best":true}]""" } });
        // The prompts are collected and not answered, so the payment is still open when the button
        // is touched again.
        List<Action<TestPayment>> prompts = [];
        ((LocalStore)Outside.Services.Store).Prompt = (_, _, answer) => prompts.Add(answer);
        Host.Tap(Scene.Currencies.Gems.GetBelow<Button>()!.Node);
        Host.Wait(1);
        var button = View.Section<CurrencySectionView>().Products[0].BuyButton;

        Host.Tap(button);
        Host.Wait(0.6);
        Host.Tap(button);
        Host.Wait(0.6);
        // Also checks that the second touch brought no second prompt, and then answers the only
        // one.
        Assert.Single(prompts)(payment);
        Host.Wait(1);
        // The game is killed and started again. The pack must be neither lost nor granted twice:
        // 100 + 77 = 177 when paid, 100 when declined.
        Restart(isKilled: true);
        Start(new());

        Assert.Equal(gems, Gems);
    }

    /// <summary>The lot is that of an offer, which gives gems with it.</summary>
    [Fact]
    public void NoAdsLeavesTheShopOnceItIsOwned()
    {
        const string Offer = """
            [{"id":"no_ads_offer","groupId":"no_ads_offer","styleId":"no_ads_v1","localisation":["",""],"optionalElements":[false,false],
            "slots":[{"id":"no_ads_offer_1","iap":"no_ads","limit":1,"items":[{"id":"no_ads","value":1},{"id":"gems","value":200}]}]}]
            """;
        Start(new() { Level = 2, Values = { ["noads_active"] = true, ["offer_system_pool"] = Offer } });
        // Read after the start, so the 200 gems of the offer are the only difference.
        var gems = Gems;
        ((LocalStore)Outside.Services.Store).Prompt = static (_, _, answer) => answer(TestPayment.Paid);
        Market.OpenShopTabOrWindow();
        Host.Wait(1);
        var section = View.Section<NoAdsShopSectionView>().Node;

        Host.Tap(section.Find("Buy")!);
        Host.Wait(2);

        Assert.Equal((true, false, gems + 200), (IAPNoAdsManager.IsPurchased(), section.Active, Gems));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void AShortageOfCoinsLeadsToTheirPacks(bool hasTabs, bool isOnBoard)
    {
        Start(new() { Level = 12, OnBoard = isOnBoard, Values = { ["shop_with_tabs_enabled"] = hasTabs } });

        // One more than the 100 coins there are, which brings up the shortage.
        CurrencyManager.instance.coinsSystem.SpendCoins(101, default, default);
        Host.Wait(1.5);

        // On the board the shop opens as a popup over it. In the menu the shop tab is chosen
        // instead.
        Assert.Equal((isOnBoard, !isOnBoard), (Market.Instantiator.IsShopPopupOpened, Scene.Tabs.CheckCurrentTabID(TabIds.Shop)));
        Assert.All(((CurrencySectionView)View.SectionAt(ShopPlace.Coins)!).Products, card => Assert.True(IsInReach(card.BuyButton)));
        // Without tabs the flash sale shares one list with the coins and stays live. With tabs it
        // is on the page that is not shown.
        Assert.Equal(!hasTabs, View.Section<FlashSalesSectionView>().Node.IsLive);
    }

    [Fact]
    public void AnItemsPopupSellsWhatTheFlashSaleHas()
    {
        Start(new() { Level = 12, OnBoard = true });
        var slot = Market.FlashSale.GetSlots()[0];
        var (item, stock) = (slot.GetItemObject().currentItemData, slot.GetProductsCount());
        Scene.InfoPopup.ShowInfoForCurrentEpisode(item);
        Host.Wait(1);

        Host.Tap(Scene.Popups.GetBelow<InfoPopupView>()!.Node.ReadyButtons(ButtonRole.Buy).Single().Node);

        // The slot may cost either currency, so the price is taken from the sum of both purses,
        // 200 at the start.
        Assert.Equal((stock - 1, 1, 200 - slot.paymentType.GetValue()), (slot.GetProductsCount(), Boxed, Gems + Coins));
    }

    [Fact]
    public void ThePopupBorrowsTheListFromTheTabAndGivesItBack()
    {
        Start(new() { Level = 12 });
        Open(ShopSection.flashSale);
        var card = View.Section<FlashSalesSectionView>().Products[0];
        Host.Tap(card.Node.Find("About")!);
        Host.Wait(1);
        Assert.True(Scene.Popups.GetBelow<InfoPopupView>()!.IsShown);

        Market.OpenShopTabOrWindow();
        Host.Wait(1);
        // This is the card that was taken from the tab: the popup shows the same list, not one of
        // its own.
        Assert.True(Market.Instantiator.IsShopPopupOpened && IsInReach(card.BuyButton));

        Host.ClosePopups();
        // Once the popup is closed, the card must be within reach in the tab again and the
        // currency bar must take touches.
        Assert.True(IsInReach(card.BuyButton) && CurrencyBar.RaycastTarget);
    }

    /// <summary>Each offer is not shown (-), declined (d) or bought (b).</summary>
    [Theory]
    [InlineData(false, "--", "fomo liveops shop answer:False")]
    [InlineData(false, "d-", "fomo liveops answer:False")]
    [InlineData(false, "-d", "fomo liveops answer:False")]
    [InlineData(false, "b-", "fomo answer:True")]
    [InlineData(true, "dd", "fomo liveops shop")]
    [InlineData(true, "-b", "fomo liveops")]
    [InlineData(true, "b-", "fomo")]
    public void OffersHaveTheirTurnBeforeTheShop(bool isInShop, string offers, string expected)
    {
        List<string> seen = [];
        // The function passed in stands for opening the shop, so its turn is recorded among the
        // offers.
        var shortages = new Shortages(_ => seen.Add("shop"))
        {
            FomoOffer = Offer("fomo", offers[0]),
            LiveOpsOffer = Offer("liveops", offers[1]),
            LiveOpsShopOffer = Offer("liveops", offers[1]),
        };

        // This way takes no callback for an answer, which is why the cases in the shop end without
        // "answer".
        if (isInShop) shortages.OnNotEnoughGemsInShop(5, default);
        else shortages.OnNotEnoughGems(5, hasBought => seen.Add($"answer:{hasBought}"), "", default);

        // A purchase ends the row. A declined offer lets the next one have its turn; outside the
        // shop it also keeps the shop from opening, while in the shop the section is still shown.
        Assert.Equal(expected, string.Join(" ", seen));

        // Makes an offer that answers at once. Its two values say whether it was shown and whether
        // it was bought: - gives (false, false), d gives (true, false) and b gives (true, true).
        ShortageOffer Offer(string name, char outcome) => (_, _, complete) =>
        {
            seen.Add(name);
            complete(outcome != '-', outcome == 'b');
        };
    }

    /// <summary>The first field begins full, so on the way from the tab the gift stays in the box.</summary>
    [Theory]
    [InlineData("tab", 5)]
    [InlineData("button", 5)]
    [InlineData("energy", 6)]
    [InlineData("shortage", 0)]
    public void TheTutorialGivesAwayWhatIsFreeAndLeadsToTheBox(string way, int moves)
    {
        const string Registry = """{"ftueList":["FirstV2","CompleteLevelV2","FlashSale"]}""";
        Start(new() { Level = 5, Tutorials = true, OnBoard = way != "tab", Values = { ["ftue_registry"] = Registry } });
        // With free fields the gift can go on from the box to the board.
        if (way is "button" or "energy") MakeRoom();
        if (way == "tab") Host.Tap(Scene.Tabs.GetFtuePointer(TabIds.Shop));
        if (way == "button") Host.Tap(Market.FieldButton);
        // The shop is opened for want of gems here. The tutorial must not step in, and stays
        // pending for another time.
        if (way == "shortage") Market.OpenShopTabOrWindow(ShopCurrencyType.gems);
        if (way == "energy")
        {
            Scene.Get<EnergyFeature>().BuyPopup.Show();
            Host.Wait(1);
            Host.PressKey(Key.Escape);
        }

        Host.Wait(2.5);

        // FollowTutorial carries out what the tutorial asks for and returns the number of moves, 0
        // if none is running.
        Assert.Equal(moves, Host.FollowTutorial());
        Assert.Equal((moves > 0, moves == 0), (Market.FlashSale.IsFeatureUsed(), FTUEManager.Find<FTUEFlashSale>()!.IsPending));
        // The gift costs nothing, and no lock may remain when the tutorial is over.
        Assert.Equal((100, 100, LockUIFlags.None), (Gems, Coins, Scene.Locks.currentLockUIState));
    }

    void MakeRoom()
    {
        // The items are copied to a list first, since Remove takes them from the collection that
        // is being read.
        foreach (var item in Scene.GameState.fieldItems.TakeLast(5).ToList()) TutorialOccasion.Remove(Host, item);
    }
}
