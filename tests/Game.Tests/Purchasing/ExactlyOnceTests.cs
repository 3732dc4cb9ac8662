/*
 * Runs purchases in each kind of store and kills or restarts the game at chosen points, then
 * compares the balance with what was paid. Answer settles a payment at the store, Complete also
 * lets the game hear of it. Kill brings the game back by itself, whereas Restart leaves it down
 * until Start, so that a test can change stored data in between. Nearly every test ends with the
 * balance and HasOpenOrder, because a grant and its confirmation have to go together.
 */
using System.Text.RegularExpressions;
using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Shop;
using Kestova.Purchasing;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>What was paid is granted exactly once, and nothing else ever, in every store and wherever the game is killed.</summary>
public sealed class ExactlyOnceTests : PurchaseFixture
{
    /// <summary>
    /// The order of the values matters: comparisons treat everything from Paid on as paid, and
    /// everything after Paid as granted before the kill.
    /// </summary>
    public enum Moment
    {
        Asked,
        Cancelled,
        Declined,
        Paid,
        Granted,
        Validated,
        Confirmed,
    }

    public static MatrixTheoryData<StoreKind, Moment> Moments => new(Enum.GetValues<StoreKind>(), Enum.GetValues<Moment>());

    public static TheoryData<StoreKind> Stores => [.. Enum.GetValues<StoreKind>()];

    /// <summary>Whether a store still holds an order that the game has to finish.</summary>
    bool HasOpenOrder => Store switch
    {
        StoreKind.Platform => LocalStore.Orders.Any(static order => !order.IsConfirmed),
        StoreKind.Yookassa => Yookassa.Payments.ContainsValue("waiting_for_capture"),
        _ => CountListedOrders() > 0,
    };

    [Theory, MemberData(nameof(Moments))]
    public void AKilledGameGrantsWhatWasPaidOnce(StoreKind store, Moment moment)
    {
        Store = store;
        Start();
        // Read before the purchase. The pack's gems are due from Paid on, whether the grant
        // happens before the kill or after it.
        var expected = Gems + (moment >= Moment.Paid ? PackGems : 0);
        BuyPack();
        Reach(moment);

        Kill();
        Assert.Equal(expected, Gems);
        Assert.False(HasOpenOrder);

        CloseChests();
        Outcomes.Clear();
        // A leftover of the killed purchase would show up here: the new one must be accepted,
        // report success once and add just its own 7 gems.
        BuyPack(7);
        Complete(TestPayment.Paid);
        Assert.Equal([true], Outcomes);
        Assert.Equal(expected + 7, Gems);
        Assert.False(HasOpenOrder);
    }

    [Theory, MemberData(nameof(Stores))]
    public void AFullDiskConfirmsNothingThatCouldBeLost(StoreKind store)
    {
        ExpectFaults("settings can't be saved");
        Store = store;
        Start();
        var before = Gems;
        BuyPack();
        // The disk fills up only after the store has been asked, so what the purchase owes is
        // already stored. The grant then shows in the running game but can't be saved, and the
        // order has to stay open.
        Host.WaitUntil(() => IsAsked);
        Host.Wait(1);
        FullDisk.Set(Stage, true);
        Complete(TestPayment.Paid);
        Assert.Equal(before + PackGems, Gems);
        Assert.True(HasOpenOrder);

        // While the paid order is unconfirmed, a further purchase is refused without asking the
        // store.
        BuyPack();
        Settle();
        Assert.Equal((false, false), (Outcomes[^1], IsAsked));

        // The kill loses the unsaved grant. With room on the disk the open order is granted again,
        // and the total is one pack, not two.
        Restart(isKilled: true);
        FullDisk.Set(Stage, false);
        Start();
        Assert.Equal(before + PackGems, Gems);
        Assert.False(HasOpenOrder);
    }

    /// <summary>
    /// Without a processor for the lot nothing is granted or confirmed, even two days later. Once
    /// it is there, the next start grants the coins and counts the purchase, but sends no
    /// "purchase" report.
    /// </summary>
    [Theory, MemberData(nameof(Stores))]
    public void APaidLotWaitsInItsStoreUntilItsFeatureTakesIt(StoreKind store)
    {
        (Store, HasLotProcessor) = (store, false);
        Start();
        var before = Coins;
        Buy(CoinLot);
        Answer(TestPayment.Paid);
        Kill(TimeSpan.FromDays(2));
        Assert.Equal(before, Coins);
        Assert.True(HasOpenOrder);

        HasLotProcessor = true;
        Kill();
        Assert.Equal(before + LotCoins, Coins);
        Assert.Equal(1, SegmentationRFM.TotalPurchasesCount);
        Assert.DoesNotContain("purchase", Reports.Events);
        Assert.False(HasOpenOrder);
    }

    [Theory, MemberData(nameof(Stores))]
    public void AnOrderWhoseGrantFailsComesAgain(StoreKind store)
    {
        ExpectFaults("can't be granted now");
        Store = store;
        Start();
        var before = Coins;
        // The exception keeps the order from being confirmed. The callback doesn't outlive the
        // kill, so the next start can grant the lot.
        CoinLot.SetPurchaseCallback(static (_, _) => throw new InvalidOperationException("The feature is broken."));
        CoinLot.Buy();
        Complete(TestPayment.Paid);
        Assert.Equal((before, true), (Coins, HasOpenOrder));

        Kill();
        Assert.Equal((before + LotCoins, false), (Coins, HasOpenOrder));
    }

    [Fact]
    public void WhoeverListensToAPaidOrderCantUndoIt()
    {
        ExpectFaults("The listener is broken.");
        Start();
        // Gems and coins are added up, so the purchase of 100 and 30 must raise the sum by 130 and
        // put one item in the box.
        var (before, queued) = (Gems + Coins, RewardsBox.GetMainFieldRewards().items.Count);
        BrokenListeners.Add();
        Pack.SetDebtAndBuy(static (_, _) => BrokenListeners.Throw(), 100, 30, 0, [new("energy") { level = 1 }], null,
            EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, "test");
        Complete(TestPayment.Paid);
        // The first round checks the running game, the second the restarted one, where the order
        // must not be granted again.
        for (var start = 0; start < 2; start++)
        {
            Assert.Equal((before + 130, queued + 1, false), (Gems + Coins, RewardsBox.GetMainFieldRewards().items.Count, HasOpenOrder));
            Kill();
        }
    }

    /// <summary>The goods are known to the device on which the purchase began. There, an older version may have stored them.</summary>
    [Theory, MemberData(nameof(Stores))]
    public void AnOrderWaitsInItsStoreForTheDeviceThatKnowsItsGoods(StoreKind store)
    {
        Store = store;
        Start();
        var (expected, key) = (Gems + PackGems, "Consumable_storageDebtData_" + Pack.id);
        BuyPack();
        Answer(TestPayment.Paid);

        Restart(default, isKilled: true);
        // The debt is taken out while the game is down, since a start would otherwise find it and
        // grant the order.
        var debt = DataStorage.GetString(key, true, "");
        DataStorage.DeleteKey(key);
        Start();
        Assert.Equal((expected - PackGems, true), (Gems, HasOpenOrder));
        Assert.Equal(0, SegmentationRFM.TotalPurchasesCount);

        Restart();
        // Cuts the checkoutId with its leading comma out of the JSON, so the order has to find its
        // goods without that id.
        DataStorage.SetString(key, Regex.Replace(debt, ",\"checkoutId\":\"[^\"]*\"", ""), true);
        Start();
        Assert.Equal((expected, false), (Gems, HasOpenOrder));
    }

    /// <summary>A pack of currency always holds the same, so any device can grant it.</summary>
    [Theory, MemberData(nameof(Stores))]
    public void APackOfCurrencyIsGrantedOnAnyDevice(StoreKind store)
    {
        Store = store;
        Start();
        var pack = Purchaser.GetProducts().OfType<IAPGems>().First(static pack => pack.available);
        var expected = Gems + pack.amount;
        pack.BuyInShop(static () => { });
        Answer(TestPayment.Paid);

        // The stored debt is gone before the start, so the amount can only come from the product
        // itself.
        Restart(default, isKilled: true);
        DataStorage.DeleteKey("Consumable_storageDebtData_" + pack.id);
        Start();
        Assert.Equal((expected, false), (Gems, HasOpenOrder));
    }

    [Theory, MemberData(nameof(Stores))]
    public void NoAdsSurvivesARestartWhicheverStoreSoldIt(StoreKind store)
    {
        Store = store;
        Start();
        Buy(NoAds);
        Complete(TestPayment.Paid);
        Assert.Equal("purchase", Reports.Details[Reports.Events.IndexOf("noads_entitlement_changed")]["source"]);

        // The next start meets the platform's store whichever one sold the product, so the right
        // must come from what the game has saved.
        Store = StoreKind.Platform;
        Kill();
        Assert.True(IAPNoAdsManager.IsPurchased());
        Assert.True(Ads.AdsInitializer.HasNoAds);
        // The reports begin anew with the restart; an entry here would mean that a known right was
        // announced as a change.
        Assert.DoesNotContain("noads_entitlement_changed", Reports.Events);
    }

    [Theory, MemberData(nameof(Stores))]
    public void ARestartInsideTheProcessGrantsAndReportsNothingTwice(StoreKind store)
    {
        Store = store;
        Start();
        var before = Gems;
        BuyPack();
        Complete(TestPayment.Paid);

        Stage.Scenes.Load("Wait");
        // Waits for the old game to be gone, so that WaitForGame can't be satisfied by it.
        Host.WaitUntil(static () => !ApplicationLoader.initialized);
        PutOnSale();
        Host.WaitForGame();
        Settle();
        // Listening starts after the reload, so the list holds only what the second run sends. A
        // repeated report of the first purchase would show up as an extra "purchase".
        var tracked = new List<string>();
        ((LocalAttribution)Outside.Services.Attribution).Tracked += report => tracked.Add(report.Token);
        BuyPack();
        Complete(TestPayment.Paid);

        Assert.Equal(before + 2 * PackGems, Gems);
        Assert.Equal([true, true], Outcomes);
        Assert.Equal(2, Reports.Events.Count(static name => name == "purchase"));
        Assert.Equal(2, SegmentationRFM.TotalPurchasesCount);
        Assert.Equal(
            ["purchase", "second_purchase"], tracked.Where(static token => token.EndsWith("purchase", StringComparison.Ordinal)).Order());
    }

    /// <summary>
    /// Takes a started purchase up to the given moment and stops there. Asked leaves the store
    /// unanswered. Paid returns before the game comes back, so the store knows of the payment but
    /// the game doesn't. The later moments differ in how long the game runs after the outcome: not
    /// at all, one frame, or until it has settled.
    /// </summary>
    void Reach(Moment moment)
    {
        Host.WaitUntil(() => IsAsked);
        if (moment is Moment.Asked) return;

        var isValidated = false;
        ((LocalAttribution)Outside.Services.Attribution).Tracked += report => isValidated |= report.Token == "purchase";
        Answer(moment switch { Moment.Cancelled => TestPayment.Cancelled, Moment.Declined => TestPayment.Declined, _ => TestPayment.Paid });
        if (moment is Moment.Paid) return;

        // The confirmation of a granted order never arrives.
        if (moment is Moment.Granted) Yookassa.Unreachable = "/capture";
        ComeBack();
        Host.WaitUntil(() => Outcomes.Count > 0);
        Assert.Equal([moment > Moment.Paid], Outcomes);
        if (moment is Moment.Validated) Host.Frames(1);
        if (moment is Moment.Confirmed) Settle();
        Assert.Equal(moment > Moment.Paid, isValidated);
        if (moment is Moment.Granted) Assert.True(HasOpenOrder);
        // Lifted again, or the game couldn't confirm the order after the kill either.
        Yookassa.Unreachable = null;
    }

    /// <summary>
    /// Each notification of each player counts as an open order, so a test that adds other
    /// notifications would upset HasOpenOrder.
    /// </summary>
    static int CountListedOrders()
    {
        var count = 0;
        Outside.Services.LocalServer.Backend.Game.Change(
            world => count = world.State.Players.Values.Sum(static player => player.Notifications.Count));
        return count;
    }
}
