/*
 * Runs the shop in the real game and checks which goods it offers, at what price, and how long
 * they stay. Some tests call the flash sale and crate generators directly with handmade orders and
 * stock; the others start the game, buy or move the clock, and compare the text that the fixture
 * makes of the shelves. Start has to run before anything that reads the scene, the config values
 * or the item catalogue. Saved data outlives Restart, so a test that restarts calls Start again
 * and then sees what was stored.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Progress;
using Kestova.Game.Shop;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class ShopGoodsTests : ShopFixture
{
    /// <summary>
    /// Walks through the levels from 5 on that have goals and runs both generators for each, with
    /// several amounts in stock, so a config change that leaves a level with useless or free goods
    /// fails here.
    /// </summary>
    [Fact]
    public void EveryLevelHasGoodsThatHelpAndCostSomething()
    {
        Start(new() { Level = 5 });
        var sale = FlexValues.GetObject<FlashSaleConfig>(FlashSale.FLASH_SALE_CONFIG_KEY)!;
        var packages = FlexValues.GetObject<PackagesSectionConfig>(PackagesSection.PACKAGES_CONFIG_KEY)!;
        var levels = GameState.progressionConfig.seasonsList.SelectMany(static season => season.EpisodeList)
            .SelectMany(static episode => episode.levels).Where(static level => level.levelNum >= 5 && level.goals.Count > 0).ToList();
        // Guards against an empty walk: if the filter matched next to nothing, the loop below
        // would pass without testing anything.
        Assert.True(levels.Count > 40);

        // Pairs each level with the goals of the one after it. The last level gets an empty list,
        // as Zip would otherwise drop it.
        foreach (var (level, next) in levels.Zip([.. levels.Skip(1).Select(static level => level.goals), []]))
        {
            ProfileStorage.numLevels = level.levelNum;
            var wanted = level.goals.Concat(next).SelectMany(static goal => goal.goalTarget).Select(static target => target.item!.activeData).ToList();
            List<FlashSaleSlot> slots = [];
            // Each run receives the slots of the run before as its previous goods. The repeated 0
            // therefore tests a second draw with unchanged stock, and 1000 the case where plenty
            // is held.
            foreach (var held in (int[])[0, 0, 3, 9, 1000])
            {
                slots = new FlashSaleGeneration(sale, slots, _ => held).Run(level.goals, () => next);
                var crates = new PackagesGenerationAlgorithm(() => level.goals, () => next, packages).GetNewSlots();

                Assert.InRange(slots.Count, 1, 6);
                Assert.InRange(crates.Count, 1, 3);
                Assert.All<ShopSlot>([.. slots, .. crates], static slot => Assert.True(slot.paymentType.GetValue() > 0 && slot.GetProductsCount() > 0));
                Assert.All(slots, slot => AssertHelps(slot.GetItemObject()));
                // A crate is judged by the first item that it refers to, since the crate itself
                // belongs to no order.
                Assert.All(crates, crate => AssertHelps(
                    ResourcesPack.instance.GetItemObjectByCode(crate.GetItemObject().activeData.containerItemsReferences![0].itemCode)!));
            }

            // Whichever three are drawn, one of them is free.
            var deals = ShopConifg.instance.dailyFreeGoods.FindAll(deal => deal.Fits(level.levelNum));
            // At most two of the deals that fit may cost something, so a draw of three has to
            // contain a free one.
            Assert.True(deals.Count >= 3 && deals.Count(static deal => deal.paymentTypes is not [{ currencyType: ShopCurrencyType.free }]) < 3);

            // An item helps if an order wants the same chain at the same or a higher order: br3
            // helps towards br6, but br6 doesn't help towards br3.
            void AssertHelps(ItemObject item) =>
                Assert.Contains(wanted, target => target.ChainName == item.activeData.ChainName && target.Order >= item.activeData.Order);
        }
    }

    /// <summary>
    /// Feeds one order, a stored value and perhaps a previous slot to the generator and compares
    /// the exact result. In the first case br6 is worth 32 and 12 is held, which leaves 20; br3 is
    /// worth 4, hence five of them. With br3 as the previous offer, the second case has to come up
    /// with other items.
    /// </summary>
    [Fact]
    public void TheFlashSaleOffersWhatIsMissing()
    {
        Start(new() { Level = 5 });
        (string Targets, int Held, string Previous, string Expected)[] cases =
        [
            // 20 are missing: five of the item worth 4 cover them exactly.
            ("br6", 12, "", "5xbr3:4gems"),
            ("br6", 12, "br3", "1xbr5:9gems 2xbr4:6gems"),
            // An order that is hardly begun has only the second group's one cheap slot.
            ("br6", 0, "", "5xbr2:3gems"),
            ("br4 br4", 4, "", "1xbr3:4gems 2xbr2:8coins"),
            // Nothing is missing here, so the next level's order counts.
            ("br2", 2, "", "5xvg2:3gems"),
            ("br2", 500, "br1", "5xbr1:2gems"),
        ];
        foreach (var (targets, held, previous, expected) in cases)
        {
            var config = new FlashSaleConfig { slotsCountThreshold = 1, useCoins = true, coinsSlotThreshold = 3 };
            config.slotGroups = [[new(1, 3), new(4, 9), new(4, 20)], [new(1, 3)]];
            FlashSaleSlot[] before = previous == "" ? [] : [new(Item(previous), 1, ShopCurrencyType.gems)];

            // The stock function ignores the chain it is asked about, so the next level's vg6 is
            // measured against the same held value.
            var slots = new FlashSaleGeneration(config, before, _ => held).Run([Order(targets)], static () => [Order("vg6")]);

            // Sorted by item code, so that the order in which slots are drawn doesn't matter.
            Assert.Equal(expected, Describe(slots.OrderByDescending(static slot => slot.GetItemCode())));
        }

        // A default config and no goals for a next level must still give a slot.
        Assert.Equal("5xbr1:2gems", Describe(new FlashSaleGeneration(new(), [], static _ => 0).Run([Order("br6")], static () => null)));
    }

    /// <summary>
    /// Fills the season's order, switches to the workshop and refreshes the shop there. The
    /// season's stock and order progress must read the same as before the switch.
    /// </summary>
    [Fact]
    public void OnAWorkshopsBoardTheGoodsStillFollowTheSeasonsBoard()
    {
        Start(new() { Level = 12, OnBoard = true, Activities = true, Values = { ["activities_schedule"] = Jobs.WeeklyWorkshop("ws_kites") } });
        // Kept from before the job starts, so that the checks at the end still ask the season's
        // state, whatever the scene points to by then.
        var rules = Scene.GameState;
        foreach (var item in rules.fieldItems.ToList()) TutorialOccasion.Remove(Host, item);
        TutorialOccasion.MakeOrderReady(Host);
        var chain = rules.GetGoals()[0].goalTarget[0].item!.activeData.ChainName;
        var held = rules.FlashSaleItemValueStored(chain);

        Host.StartJob();
        Market.FlashSale.RefreshSlots(RefreshType.Auto);
        Market.Packages.RefreshSlots(RefreshType.Auto);

        Assert.Equal(held, rules.FlashSaleItemValueStored(chain));
        Assert.All(rules.GetCurrentLevelGoalsProgress(false)[0].goalTarget, static wish => Assert.True(wish.currentAmount >= wish.targetAmount));
        Assert.All([Market.FlashSale.GetSlots(), Market.Packages.GetSlots()], Assert.NotEmpty);
    }

    /// <summary>
    /// The player is in season 3 but looks at an earlier one. Five days pass one at a time, so that
    /// goods are checked after each day's change and not just once.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void TheChallengesOfAFinishedSeasonHaveGoodsToo(int season)
    {
        Start(new() { Season = 3, Level = 1 });
        Scene.Navigation.OpenSeason(ResourcesPack.instance.seasonsConfig.config.seasonsList[season]);
        Host.Wait(2);

        for (var day = 0; day < 5; day++)
        {
            Host.StayAway(TimeSpan.FromDays(1));
            Host.FastForward(TimeSpan.FromSeconds(2));
            Assert.All([Market.FlashSale.GetSlots(), Market.Packages.GetSlots()], Assert.NotEmpty);
        }
    }

    [Fact]
    public void TheDealsAreDrawnWhenTheShopIsEnteredIfNothingElseHasDoneIt()
    {
        Start(new() { Level = 2 });
        Assert.Empty(Deals);
        // Set directly in storage, with no level played, so that opening the section is what has
        // to cause the draw.
        ProfileStorage.numLevels = 3;

        Open(ShopSection.freeGoods);

        Assert.Equal(3, View.Section<DailyDealsSectionView>().Products.Count);
    }

    /// <summary>
    /// The same algorithm object is asked three times with the same orders. It remembers what it
    /// offered, so the results differ.
    /// </summary>
    [Fact]
    public void CratesChangeWithEachRefreshWhileThereAreOthers()
    {
        Start(new() { Level = 5 });
        var config = FlexValues.GetObject<PackagesSectionConfig>(PackagesSection.PACKAGES_CONFIG_KEY)!;
        // Cakes get a crate entry that doesn't suit the order for ca2. The chain is reported and
        // left out, while the others still get their crates.
        config.chainCrates!["cakes"] = [new(1, 5, "crate_cakes", 10)];
        List<Goal> next = [Order("fu3 ca2")];
        var algorithm = new PackagesGenerationAlgorithm(static () => [Order("br3 br4"), Order("vg2")], () => next, config);
        ExpectFaults("There is no suitable level for cakes.");

        Assert.Equal("crate_bread crate_fruit crate_vegetable", Draw());
        Assert.Equal("crate_bread crate_vegetable", Draw());
        Assert.Equal("crate_fruit", Draw());

        string Draw() => string.Join(" ", algorithm.GetNewSlots().Select(static slot => slot.GetItemCode()).Order());
    }

    /// <summary>
    /// Buys from all three shelves, then compares stock, balances and boxed goods after a kill and
    /// after a clock change.
    /// </summary>
    [Fact]
    public void StockAndTimersSurviveAKilledGameAndAClockThatIsSetBack()
    {
        Start(new() { Level = 12 });
        Open(ShopSection.flashSale);
        Buy(Market.FlashSale.GetSlots()[0], ShopSection.flashSale);
        Buy(Deals.First(static deal => deal.paymentType.currencyType is ShopCurrencyType.free), ShopSection.freeGoods);
        Buy(Market.Packages.GetSlots()[0], ShopSection.crates);
        var before = (Shelves, Gems, Coins, Boxed);
        Host.Wait(2);

        Restart(TimeSpan.FromHours(5), isKilled: true);
        // No level is given here, so the saved progress stays in force.
        Start(new());
        Host.Wait(2);
        Assert.Equal(before, (Shelves, Gems, Coins, Boxed));
        // Of the six hours between flash sales, five have passed, which leaves about one.
        Assert.InRange(Market.FlashSale.TimeLeft.TotalMinutes, 58, 60);

        // With the clock 30 days back, the saved times lie far in the future. The goods stay, but
        // the timers may show no more than one full interval: six hours for crates, ten for deals.
        Host.Time.SetWallClock(Stage.Clock.UtcNow.AddDays(-30));
        Host.Wait(2);
        Assert.Equal(before.Shelves, Shelves);
        Assert.InRange(Market.Packages.TimeLeft.TotalHours, 5.9, 6);
        Assert.InRange(ShopConifg.instance.dailyDealsSave.TimeLeft.TotalHours, 9.9, 10);

        Host.StayAway(TimeSpan.FromHours(10));
        Host.Wait(2);
        // Ten hours is the longest of the intervals, so each of the three shelves must have
        // changed.
        Assert.All(Shelves.Split('|').Zip(before.Shelves.Split('|')), static pair => Assert.NotEqual(pair.Second, pair.First));
    }

    [Fact]
    public void TheTimerLeavesGoodsThatWereJustPaidFor()
    {
        Start(new() { Level = 12 });
        // Stops half a second before the automatic refresh. The wait after the paid refresh then
        // crosses the old deadline, which must no longer replace the goods.
        Host.Time.Advance(Market.FlashSale.TimeLeft - TimeSpan.FromSeconds(0.5));
        Market.FlashSale.BuyRefreshForCurrency();
        var bought = Describe(Market.FlashSale.GetSlots());

        Host.Wait(3);

        Assert.Equal((bought, 90), (Describe(Market.FlashSale.GetSlots()), Gems));
        Assert.InRange(Market.FlashSale.TimeLeft.TotalHours, 5.9, 6);
    }

    [Fact]
    public void GoodsThatWouldChangeAllTheTimeAreRefused()
    {
        // An interval of zero hours would refresh without end, so both configs are rejected and
        // the six-hour default applies. The faults are announced before Start, which is where the
        // values are handed over.
        ExpectFaults("shop_flash_sales_config can't be parsed", "shop_packages_config can't be parsed");
        const string Config = """{"levelFrom":1,"refreshAutoTimerH":0}""";
        Start(new() { Level = 12, Values = { ["shop_flash_sales_config"] = Config, ["shop_packages_config"] = Config } });
        Host.Wait(2);
        var goods = Shelves;

        Host.Wait(5);

        Assert.Equal(goods, Shelves);
        Assert.InRange(Market.FlashSale.TimeLeft.TotalHours, 5.9, 6);
    }

    /// <summary>
    /// Without the changing logic, an interval of zero is accepted. The first crate is bought, two
    /// days pass, and it is bought again for the same 23 coins: 100 - 2 * 23 = 54 remain, with two
    /// crates in the box.
    /// </summary>
    [Fact]
    public void FixedCratesKeepTheirPriceAndNeverRunOut()
    {
        var setup = new GameSetup
        {
            Level = 2,
            Values = { ["shop_packages_config"] = """{"useEarthquakeLogic":false,"refreshAutoTimerH":0}""", ["packages_price_multiplier"] = 25 },
        };
        Start(setup);
        Open(ShopSection.crates);
        Host.Tap(View.Section<PackagesSectionView>().Products[0].BuyButton);

        Restart(TimeSpan.FromDays(2));
        Start(setup);
        Open(ShopSection.crates);
        Host.Tap(View.Section<PackagesSectionView>().Products[0].BuyButton);

        Assert.Equal((100 - 2 * 23, 2), (Coins, Boxed));
    }

    /// <summary>
    /// Writes the saves before the game starts, so that loading has to cope with them. The flash
    /// sale slot keeps its count of 2 and its currency but gets another item. The deal's saved
    /// price of 10 is raised by the multiplier of 125 to 12.5 and appears as 13.
    /// </summary>
    [Fact]
    public void ASavedItemThatIsGoneIsReplaced()
    {
        DataStorage.SetString(
            "FlashSaleSave.data",
            """{"slots":[{"itemCode":"gone","productsCount":2,"currencyType":1}],"lastRefreshTime":"2999-01-01T00:00:00Z"}""",
            false);
        ProfileStorage.SetShopSection("ShopConifg_daily_Deals_Save", """
            {"timeInvariant":"01/01/2999 03:00:00","data":[],"save":[
              {"chainType":11,"chainName":"","order":1,"productsCount":4,"paymentType":{"currencyType":0,"value":10}}]}
            """);
        ExpectFaults("ItemObject not found from FlashSaleSave by code: gone");

        Start(new() { Level = 12, Values = { ["daily_deals_price_multiplier"] = 125 } });

        Assert.Equal(("2xfr1:5coins", "4xcc2:13gems"), (Describe(Market.FlashSale.GetSlots()), Describe(Deals)));
    }

    static ItemObject Item(string code) => ResourcesPack.instance.GetItemObjectByCode(code)!;

    /// <summary>
    /// Makes one goal from codes separated by spaces, each wanted once; a repeated code such as
    /// "br4 br4" gives two targets.
    /// </summary>
    static Goal Order(string codes) => new() { id = "test", goalTarget = [.. codes.Split(' ').Select(static code => new GoalTarget(Item(code), 1))] };

    /// <summary>
    /// Buys through the shop's own logic without touching the screen, and fails the test if the
    /// purchase is refused.
    /// </summary>
    void Buy(ShopSlot slot, ShopSection section) => Assert.True(Market.Shop.BuyItem(slot.GetItemObject().currentItemData, slot, section));
}
