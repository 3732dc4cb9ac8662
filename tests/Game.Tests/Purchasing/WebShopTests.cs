/*
 * Takes purchases through the web shop: the player's switch between it and the platform's store,
 * the bonus and limits tied to that switch, and orders that are paid, claimed or delivered at
 * awkward moments. The constructor selects the web shop, so Start adds its config. Tests stop the
 * local server with IsStopped and answer payment pages through Complete or through prompts that
 * they collect themselves. Gems are compared with a count taken after the start, which shows both
 * a lost reward and a doubled one.
 */
using Kestova.Game.Shop;
using Kestova.LocalServer;
using Kestova.Purchasing;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class WebShopTests : PurchaseFixture
{
    public WebShopTests() => Store = StoreKind.WebShop;

    [Fact]
    public void TheSwitchChoosesTheStoreMarksPricesAndEarnsItsBonus()
    {
        (WebShopConfig["userSwitchEnabledDefault"], WebShopConfig["availablePricePoints"]) = (false, new[] { Tier });
        (WebShopConfig["hardCurrencyRewardAmount"], WebShopConfig["giveRewardMaxPurchases"], WebShopConfig["visibleSwitchMaxPurchases"]) = (10, 1, 2);
        // The config has to be complete before this call. The switch begins off, the web shop
        // sells only Tier, the bonus of 10 gems is for one purchase, and the switch is shown for
        // two.
        Start();
        var (row, otherRow, price, before) = (AppchargeSwitchView.Build([Tier]), AppchargeSwitchView.Build(["no_ads"]), "", Gems);
        Stage.Scenes.Current!.Add(
            new Node("Shop", Layout.Size(900, 300)) { row, otherRow, new AppchargeUpdatablePriceText(text => price = text).Show(Pack) });
        // The second row stays hidden because "no_ads" isn't among the available price points.
        Assert.Equal((true, false, "$4.99"), (row.Active, otherRow.Active, price));
        Assert.Equal("google_play", StoreOfNextPurchase());

        Host.Tap(row.Find("Switch")!);
        Settle();
        Assert.Contains(AppchargeUpdatablePriceText.Mark, price);
        Assert.Equal(["appcharge", "appcharge"], [StoreOfNextPurchase(), StoreOfNextPurchase()]);
        // One purchase from the platform and two from the web shop give 300 gems, and the bonus
        // comes only with the first web shop purchase: 310 in all.
        Assert.Equal(before + 3 * PackGems + 10, Gems);
        Assert.False(row.Active);

        PurchaserInitializer.WebShopSwitch!.AppchargeEnabledByUser = false;
        // Switching off by hand brings the row back, because the resettable count returns to 0,
        // while the total keeps both purchases.
        Assert.Equal((true, "$4.99", 2, 0), (row.Active, price, AppchargeUserSwitch.TotalCount, AppchargeUserSwitch.ResettableCount));

        // Makes a whole purchase on each call, then reads the last "purchase" event, since those
        // of earlier purchases stay in the list.
        string StoreOfNextPurchase()
        {
            BuyPack();
            Complete(TestPayment.Paid);
            return (string)Reports.Details[Reports.Events.LastIndexOf("purchase")]["store"];
        }
    }

    [Fact]
    public void TheSwitchAtTheTopOfTheShopSendsAPackThroughTheWebShop()
    {
        // Off at first, so that the tap below turns the web shop on.
        WebShopConfig["userSwitchEnabledDefault"] = false;
        Start();
        var (shop, before) = (Stage.Root.GetBelow<ShopFeature>()!, Gems);
        shop.OpenShopTabOrWindow();
        Settle();
        var list = shop.Instantiator.ItemsView;

        Host.Tap(list.Node.Find("Web shop switch")!.Find("Switch")!);
        list.SwitchToCurrencySection(ShopCurrencyType.gems);
        Settle();
        Host.Tap(list.Section<CurrencySectionView>().Products[0].BuyButton);
        Complete(TestPayment.Paid);

        Assert.Equal("appcharge", Reports.Details[Reports.Events.LastIndexOf("purchase")]["store"]);
        // The shop's own first product is bought here instead of Pack, so the gain is checked as a
        // range.
        Assert.InRange(Gems - before, 80, 159);
    }

    [Fact]
    public void AnOrderWhoseClaimWasLostIsOnlyClaimedAgain()
    {
        ExpectFaults("Claim failed");
        Start();
        var before = Gems;
        BuyPack();
        Answer(TestPayment.Paid);
        // The buyer has been told of the payment, but the order isn't claimed yet. Stopping the
        // server at this point makes the claim fail after the reward was given.
        Host.WaitUntil(() => Outcomes.Count > 0);
        Outside.Services.LocalServer.IsStopped = true;
        Host.FastForward(TimeSpan.FromSeconds(30));

        Outside.Services.LocalServer.IsStopped = false;
        Host.StayAway(TimeSpan.FromMinutes(1));
        Settle();
        // One pack and one counted purchase: the repeated claim must not give the gems again.
        Assert.Equal((before + PackGems, 1), (Gems, AppchargeUserSwitch.TotalCount));
        Assert.Contains(Lines, static line => line.Contains("Claim succeeded"));
    }

    /// <summary>The first page stays open in the browser while the player is back in the game and buys something else of that price.</summary>
    [Fact]
    public void APagePaysWhatItWasOpenedFor()
    {
        // Holds a reply for each page, where the fixture's field would keep only the latest. As
        // that field stays empty, Answer and Complete can't be used here.
        var pages = new List<Action<TestPayment>>();
        Start(prepare: services => ((LocalPaymentLinks)services.PaymentLinks).Prompt = (_, _, answer) => pages.Add(answer));
        var before = Gems;
        BuyPack(120);
        Host.WaitUntil(() => pages.Count == 1);
        // Tells the game that the player is back while the first page is still unanswered, which
        // lets a second purchase begin.
        Stage.Application.Pause(false);
        BuyPack(7);
        Host.WaitUntil(() => pages.Count == 2);

        pages[0](TestPayment.Paid);
        Settle();
        // The first page gives its own 120 gems, not the 7 of the later purchase, and reports no
        // outcome while that one is still open.
        Assert.Equal((before + 120, 0), (Gems, Outcomes.Count));
        CloseChests();
        pages[1](TestPayment.Paid);
        Settle();
        Assert.Equal(before + 127, Gems);
        Assert.Equal([true], Outcomes);
    }

    [Fact]
    public void AnOldPageThatFailsLeavesTheNextPurchaseAlone()
    {
        var pages = new List<Action<TestPayment>>();
        Start(prepare: services => ((LocalPaymentLinks)services.PaymentLinks).Prompt = (_, _, answer) => pages.Add(answer));
        var before = Gems;
        BuyPack(120);
        Host.WaitUntil(() => pages.Count == 1);
        Stage.Application.Pause(false);
        BuyPack(7);
        Host.WaitUntil(() => pages.Count == 2);

        pages[0](TestPayment.Declined);
        Settle();
        // A refusal on the old page must not be taken for the answer to the second purchase, which
        // is still waiting.
        Assert.Empty(Outcomes);
        pages[1](TestPayment.Paid);
        Settle();
        Assert.Equal(before + 7, Gems);
    }

    /// <summary>All offers of one price are the same product, whichever store sells them.</summary>
    [Fact]
    public void WhileTheWebShopOpensAPageNoOtherStoreSellsAnything()
    {
        Start();
        var before = Gems;
        BuyPack(120);
        // Two frames get the web shop's purchase under way. Turning the switch off then sends the
        // next one to the platform's store, where it has to be refused although the store is
        // another.
        Host.Frames(2);
        PurchaserInitializer.WebShopSwitch!.AppchargeEnabledByUser = false;
        BuyPack(7);
        Assert.Equal([false], Outcomes);
        Assert.Equal("There’s already a purchase in progress. Please try again later.", Assert.Single(Alerts));

        // The refused attempt leaves the first purchase intact, and once that is complete the same
        // pack can be bought again.
        Complete(TestPayment.Paid);
        Assert.Equal(before + 120, Gems);
        BuyPack(7);
        Complete(TestPayment.Paid);
        Assert.Equal(before + 127, Gems);
    }

    [Fact]
    public void AnOrderBehindManyOtherNotificationsIsFound()
    {
        Start();
        var before = Gems;
        BuyPack();
        Host.WaitUntil(() => IsAsked);
        // Puts 120 unrelated notifications ahead of the order's own, so a reader that stopped
        // after the first few would miss it. The buyer is the one player with a checkout record.
        Outside.Services.LocalServer.Backend.Game.Change(static world =>
        {
            var buyer = world.State.Players.Values.Single(static player => player.Records.Keys.Any(static key => key.Contains("checkout")));
            for (var i = 0; i < 120; i++) buyer.Notifications.Add(new($"other-{i}", NotificationCode.OfferwallReward, "{}", world.Now));
        });
        // No Settle follows, so the game is killed before it has had a frame to hear of the
        // payment, and the next run must find the order.
        Answer(TestPayment.Paid);

        Kill();
        Assert.Equal(before + PackGems, Gems);
    }

    [Fact]
    public void AnOrderComesWhenTheServerIsBack()
    {
        Start();
        var before = Gems;
        BuyPack();
        Answer(TestPayment.Paid);
        // Used in place of Kill because the new run has to begin with its server already stopped.
        Restart(default, isKilled: true);
        Start(prepare: static services => services.LocalServer.IsStopped = true);
        Host.FastForward(TimeSpan.FromMinutes(3));
        Assert.Equal(before, Gems);

        Outside.Services.LocalServer.IsStopped = false;
        // The running game must ask again by itself: there is no restart or return from the
        // background to prompt it.
        Host.FastForward(TimeSpan.FromMinutes(1.5));
        Assert.Equal(before + PackGems, Gems);
    }

    [Fact]
    public void AFailedStartIsRepeatedAndAFailedSessionEndsThePurchase()
    {
        // The first retry, after a wait of 2, is certain. The next is only allowed, since it
        // depends on when the retry meets working payment links.
        ExpectFaults("Initialization failed", "reinitWait: 2", "Create session failed");
        AllowFaults("reinitWait: 4");
        Start(prepare: static services => ((LocalPaymentLinks)services.PaymentLinks).IsFailing = true);
        Assert.False(Purchaser.initialized);
        ((LocalPaymentLinks)Outside.Services.PaymentLinks).IsFailing = false;
        // Nothing calls the purchaser here; its own retry has to succeed.
        Host.WaitUntil(static () => Purchaser.initialized);
        Settle();

        Outside.Services.LocalServer.IsStopped = true;
        BuyPack();
        Host.FastForward(TimeSpan.FromSeconds(30));
        Assert.Equal([false], Outcomes);
        // An overlay left behind would keep the player from going on after the failed purchase.
        Assert.False(InterruptiveOverlay.isActive);
    }
}
