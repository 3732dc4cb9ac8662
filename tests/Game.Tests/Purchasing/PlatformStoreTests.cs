using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using Kestova.Purchasing;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class PlatformStoreTests : PurchaseFixture
{
    const string NotInitialized = "Payment Server Not Yet Initialized. Please Try Again.";

    [Fact]
    public void TheDialogSaysThatItIsATestAndPausesTheGameUntilItIsAnswered()
    {
        Start(useDialog: true);
        var before = Gems;
        // Three answers, three outcomes: only "Buy" pays, and only "Let it fail" raises an alert,
        // since a player who cancels needs no message. Tapping the notice proves that it is on
        // screen, and the dialog stays open for the answer.
        foreach (var answer in new[] { "Cancel", "Let it fail", "Buy" })
        {
            BuyPack();
            Settle();
            Assert.True(Stage.Application.IsPaused);
            Host.Tap("No money is taken");
            Host.Tap(answer);
            Settle();
        }

        Assert.Equal([false, false, true], Outcomes);
        Assert.Equal(["Payment Declined. Please try again."], Alerts);
        Assert.Equal(before + PackGems, Gems);
        Assert.False(Stage.Application.IsPaused || OpenedPopupTracker.anyPopupsOpened);

        var report = Reports.Details[Reports.Events.IndexOf("purchase")];
        Assert.Equal<object>(
            [Tier, 4.99, "google_play", Tier], [report["product_id"], report["revenue_in_usd"], report["store"], report["lot_name"]]);
        Assert.StartsWith("LOCAL.", (string)report["transaction_id"]);
    }

    [Fact]
    public void ARefusedPurchaseTellsItsFeatureAndThePlayerWhy()
    {
        Start(prepare: static services => ((LocalAttribution)services.Attribution).Delay = 1000);
        // The lot was never registered with the purchaser; sharing a known tier doesn't help it.
        var stranger = new ConsumableLot(Tier, "stranger", null);
        stranger.SetAvailable();
        Buy(stranger);
        Stage.Web.Reachability = Reachability.None;
        Buy(CoinLot);
        Stage.Web.Reachability = Reachability.LocalNetwork;
        // The pack is granted although its verification hangs, but the next purchase is refused
        // for as long as it does.
        BuyPack();
        Complete(TestPayment.Paid);
        Buy(CoinLot);
        Assert.Equal([false, false, true, false], Outcomes);
        Assert.Equal(["Product not found.", NotInitialized, "There’s already a purchase in progress. Please try again later."], Alerts);

        // A verification that never answers doesn't block purchases for good.
        ExpectFaults("No response from Adjust");
        // Only together do the two absences, 30 + 31 = 61 seconds, outlast the wait for the
        // verification.
        Host.StayAway(TimeSpan.FromSeconds(30));
        Host.StayAway(TimeSpan.FromSeconds(31));
        Settle();
        Buy(CoinLot);
        Settle();
        Assert.True(IsAsked);
    }

    /// <summary>
    /// Both purchases are of the same product, so the refused one with 5 gems could overwrite what
    /// the first one owes. The grant must be PackGems, and the debt is cleared afterwards.
    /// </summary>
    [Fact]
    public void ARefusedSecondTryLeavesTheDebtOfTheFirst()
    {
        Start();
        var before = Gems;
        BuyPack();
        BuyPack(5);
        Settle();
        Assert.Equal([false], Outcomes);

        Complete(TestPayment.Paid);
        Assert.Equal(before + PackGems, Gems);
        Assert.Null(Pack.debtData);
        Assert.Equal([false, true], Outcomes);
    }

    [Fact]
    public void AnAnswerThatComesAfterTheDialogReachesItsOwnPurchase()
    {
        List<string> story = [];
        Start();
        CoinLot.SetPurchaseCallback((isPaid, _) => story.Add($"coins {isPaid}"));
        CoinLot.Buy();
        // The store has declined but the game hasn't heard of it yet, so the next purchase is
        // refused at once. The late answer must go to the coin lot's own callback.
        Answer(TestPayment.Declined);
        BuyPack();
        Assert.Equal([false], Outcomes);
        Settle();
        Assert.Equal(["coins False"], story);

        // A store that never answers doesn't block purchases for good.
        BuyPack();
        Settle();
        Purchaser.onPurchaseInitiated += () => story.Add("next");
        // After 30 seconds the unanswered purchase still blocks the lot; after 30 + 31 = 61 it no
        // longer does, hence a single "next".
        foreach (var seconds in (int[])[30, 31])
        {
            Host.FastForward(TimeSpan.FromSeconds(seconds));
            Buy(CoinLot);
        }

        Assert.Equal(["coins False", "next"], story);
    }

    [Fact]
    public void WhatCantBeGrantedStaysOwedAndTheRestIsGrantedOnce()
    {
        AllowFaults("Can't apply not parsed item", "level less than 1");
        Start();
        var (before, queued) = (Gems, InBox());
        // Three energy and one coins item are queued, which makes 4. The item of level 0 can't be
        // granted and stays behind in the stored paid debts, without holding up the 10 gems or
        // bringing them again after a restart.
        ConfigItemID[] items = [new("energy") { level = 1, amount = 3 }, new("coins") { level = 1 }, new("energy") { level = 0 }];
        Pack.SetDebtAndBuy(static (_, _) => { }, 10, 0, 0, items, null, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, "test");
        Complete(TestPayment.Paid);
        Assert.Equal((before + 10, queued + 4), (Gems, InBox()));

        Kill();
        Assert.Equal(before + 10, Gems);
        Assert.Contains("\"level\":0", DataStorage.GetString("Consumable_paidDebts", true, ""));

        static int InBox() => RewardsBox.GetMainFieldRewards().items.Count;
    }

    [Fact]
    public void AnOrderWhoseProductIsGoneIsNeverConfirmedForNothing()
    {
        const string OwnTier = "usd_7.49";
        ExpectFaults("not found in local products");
        StartWithPack("summer");
        var before = Gems;
        ((ConsumableObsolete)Purchaser.FindProduct(OwnTier)!).SetDebtAndBuy(
            static (_, _) => { }, PackGems, 0, 0, null, null, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, "test");
        Answer(TestPayment.Paid);

        Restart(default, isKilled: true);
        // The same tier now belongs to another offer. The order must stay unconfirmed rather than
        // be granted as "autumn", and it is paid out once "summer" is back.
        StartWithPack("autumn");
        Assert.False(Assert.Single(LocalStore.Orders).IsConfirmed);

        Restart();
        StartWithPack("summer");
        Assert.Equal(before + PackGems, Gems);
        Assert.Empty(LocalStore.Orders);

        void StartWithPack(string name) => Start(prepare: _ => PurchaserInitializer.AddProducts([new IAPPackedShopOffer(OwnTier, name)]));
    }

    [Fact]
    public void TheStoreComesBackByItselfAfterAFailedStart()
    {
        ExpectFaults("Connection failed");
        Start(prepare: static services => ((LocalStore)services.Store).IsFailing = true);
        Buy(CoinLot);
        Assert.Equal([NotInitialized], Alerts);

        // Nothing here asks for another attempt; the purchaser has to try again by itself and then
        // fill in the price.
        Platform.IsFailing = false;
        Host.WaitUntil(static () => Purchaser.initialized);
        Assert.Equal(("$4.99", true), (CoinLot.price, CoinLot.available));
    }

    [Fact]
    public void NoAdsFollowsTheStoresOrders()
    {
        Start();
        Assert.Equal("success_empty", Restore());
        Buy(NoAds);
        Complete(TestPayment.Paid);

        ((IAPNoAds)NoAds).RevokePurchase();
        Assert.Equal("success_found", Restore());
        Assert.True(IAPNoAdsManager.IsPurchased());
        Assert.Equal("restore", Reports.Details[Reports.Events.LastIndexOf("noads_entitlement_changed")]["source"]);

        // The store has refunded it.
        Directory.Delete(Path.Combine(Stage.Folders.Data, "local-store"), recursive: true);
        Kill();
        Assert.False(IAPNoAdsManager.IsPurchased());

        // Restores through the settings popup and returns the reported result. The last entry
        // counts, as earlier restores stay in the list.
        object Restore()
        {
            Stage.Root.GetBelow<MainScene>()!.parts.Get<SettingsFeature>().Show();
            Settle();
            Host.Tap("Restore");
            Settle();
            Host.ClosePopups();
            return Reports.Details[Reports.Events.LastIndexOf("restore_purchases_tapped")]["result"];
        }
    }

    [Fact]
    public void LotsKeepTheirKnownUnitsAndRememberThemWithThePurchase()
    {
        ExpectFaults("Bundle is not registered or implemented: xitem_1", "Could not create lot unit", "Lot already exists: mixed", "Lot is not valid: bare");
        Start();
        var json = """{"id":"mixed","iap":"usd_0.99","items":[{"id":"coins","value":100,"max":5},{"id":"xitem_1"},{"id":"item_en1","value":2}]}""";
        var lot = JsonUtil.Deserialize<Lot>(json, JsonUtil.SerializerMode.Default)!;
        // One product comes of three lots: the repeated lot is dropped as a duplicate and the one
        // without items as invalid. In the product the unknown unit is missing, max is 0, and
        // item_en1 has gained the itemId "en1".
        var product = (ConsumableLot)Assert.Single(LotsManager.Initialize(new Lots(lot, lot, new("bare", Tier, null))));
        Assert.Equal("""[{"id":"coins","value":100,"max":0},{"id":"item_en1","value":2,"max":0,"itemId":"en1"}]""", product.snapshot);
        Assert.Equal(["{coins,100}", "{en1,2}"], product.GetItemPacks().Select(static pack => pack.GetJsonObject()));

        Buy(CoinLot);
        Settle();
        // The store is never answered, so the units are remembered from the start of the purchase.
        // They are still known after 11 hours and gone after 11 + 2 = 13.
        Kill(TimeSpan.FromHours(11));
        Assert.True(TransactionsContainer.TryGetPurchasedUnits("coin_lot", out var units));
        Assert.Equal(LotCoins, Assert.Single(units).value);
        Kill(TimeSpan.FromHours(2));
        Assert.False(TransactionsContainer.TryGetPurchasedUnits("coin_lot", out _));
    }

    [Fact]
    public void ALetterPaysItsItemsOrItsLotAndOtherwiseStays()
    {
        ExpectFaults("the letter stays unpaid");
        Start();
        var (pay, gems, coins, read) = (Stage.Root.GetBelow<MailFeature>()!.ProcessPurchase!, Gems, Coins, new List<string>());
        // Items take precedence over the lot named in the text: the first letter pays 3 gems and
        // no coins, the second the coin lot. The third names a pack that isn't a lot, so it pays
        // nothing and isn't marked as read.
        foreach (var (text, items) in new (string, List<ItemPack>?)[] { ("coin_lot", [new("gems", 3)]), ("coin_lot", null), (Pack.id, null) })
        {
            pay(new Letter { k = LetterKind.Purchase, from = "order-1", message = text, items = items }, () => read.Add(text));
        }

        Assert.Equal((gems + 3, coins + LotCoins), (Gems, Coins));
        Assert.Equal(["coin_lot", "coin_lot"], read);
    }
}
