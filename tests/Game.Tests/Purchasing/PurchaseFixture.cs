/*
 * Runs the real game against local stores, puts one pack and two lots on sale, and carries a
 * purchase from the tap to its reward. A test sets Store and the config dictionaries first,
 * because Start reads them, then calls Start, BuyPack or Buy, and Complete, which is Answer,
 * ComeBack and Settle in turn. Results of purchases gather in Outcomes, alerts in Alerts and
 * analytics events in Reports. Kill starts the game anew with the same settings, while the
 * Yookassa server object and its payments live on.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Purchasing;
using Kestova.Services;

namespace Kestova.Game.Tests;

public enum StoreKind
{
    Platform,
    Yookassa,
    WebShop,
}

/// <summary>The real game with a pack of gems, a lot of coins and "no ads" on sale, and a player whose answers the test gives.</summary>
public class PurchaseFixture() : GameFixture(keepsData: true)
{
    protected const int PackGems = 100, LotCoins = 700;
    protected const string Tier = "usd_4.99", SecretKey = "live_do-not-log";

    /// <summary>
    /// Set by the prompt of the local store or the payment links when a payment is asked for, and
    /// taken by Answer. Start clears it, so that a reply from before a restart can't be given to
    /// the new game.
    /// </summary>
    Action<TestPayment>? answer;

    protected YookassaServer Yookassa { get; } = new();
    protected Dictionary<string, object> Values { get; } = [];
    protected Dictionary<string, object> WebShopConfig { get; } =
        new() { ["enabled"] = true, ["userSwitchEnabledDefault"] = true, ["currencyList"] = new[] { "USD" } };
    protected Dictionary<string, object> YookassaConfig { get; } =
        new() { ["enabled"] = true, ["account"] = "Kestova", ["currencyList"] = new[] { "USD" } };
    protected StoreSettings StoreSettings { get; set; } = new();
    protected StoreKind Store { get; set; }
    protected IAPPackedShopOffer Pack { get; private set; } = null!;
    protected AnalyticsReader Reports { get; private set; } = null!;
    protected List<bool> Outcomes { get; } = [];
    protected List<string> Alerts { get; } = [];

    /// <summary>Whether the feature that sells the lot of coins is there to finish its purchases.</summary>
    protected bool HasLotProcessor { get; set; } = true;

    protected static int Gems => ProfileStorage.numGems;
    protected static int Coins => ProfileStorage.numCoins;
    protected static IProduct CoinLot => LotsManager.GetProductByLotId("coin_lot");
    protected static IProduct NoAds => LotsManager.GetProductByLotId("no_ads_lot");
    protected static LocalStore Platform => (LocalStore)Outside.Services.Store;

    /// <summary>
    /// YooKassa's page shows up as an opened address, while the other stores hand over a reply
    /// callback. With the real dialog, Start captures no callback and this stays false for those
    /// stores.
    /// </summary>
    protected bool IsAsked => Store is StoreKind.Yookassa ? Host.Opened.Count > 0 : answer is not null;

    /// <param name="useDialog">Leaves the payment dialog to the real one.</param>
    protected void Start(bool useDialog = false, Action<OutsideServices>? prepare = null)
    {
        var account = new YookassaAccount { ShopId = "1234567", SecretKey = new(SecretKey) };
        var services = new OutsideServices
        {
            Settings = new() { Store = StoreSettings, Yookassa = new() { Host = new("http://127.0.0.1"), Kestova = account } },
        };
        answer = null;
        if (!useDialog)
        {
            ((LocalStore)services.Store).Prompt = ((LocalPaymentLinks)services.PaymentLinks).Prompt = (_, _, reply) => answer = reply;
        }
        // Runs after the prompts are set, so that a test can replace them, and before the game
        // starts, so that a stopped server is down from the first request.
        prepare?.Invoke(services);

        // A copy, so that one store's config doesn't linger in Values when Store changes before
        // the next start.
        var values = new Dictionary<string, object>(Values);
        if (Store is StoreKind.Yookassa) values["yookassa_config"] = YookassaConfig;
        if (Store is StoreKind.WebShop) values["appcharge_config"] = WebShopConfig;
        // A handler that the test has already set stays in place, and then YookassaServer gets no
        // requests.
        Stage.Web.HandlerOverride ??= Yookassa;
        // Each start gets a new reader, connected before StartGame: it includes events of the
        // startup but none of the previous run.
        AnalyticsHub.Connect(Reports = new());
        PutOnSale();
        StartGame(new() { Level = 3, Services = services, Values = values });
        Purchaser.showAlert = (_, message, _) => Alerts.Add(message);
        Settle();
    }

    /// <summary>The lot comes first, so that an order which is matched by its store id alone goes to the wrong product.</summary>
    protected void PutOnSale()
    {
        PurchaserInitializer.AddLots(
            new Lots(new("coin_lot", Tier, [new("coins", LotCoins)]), new("no_ads_lot", "no_ads", [new("no_ads", 1)])));
        // Pack has the same store id as the coin lot, "usd_4.99". It is a new object after each
        // start, so it shouldn't be kept across Kill.
        PurchaserInitializer.AddProducts([Pack = new(Tier, "test_pack")]);
        if (HasLotProcessor) UnprocessedPurchasesManager.Register(new CoinLotProcessor());
    }

    /// <summary>
    /// Start runs with its defaults here. A test that needs a prepare action for the second run
    /// calls Restart and Start itself.
    /// </summary>
    protected void Kill(TimeSpan away = default)
    {
        Restart(away, isKilled: true);
        Start();
    }

    /// <summary>
    /// Every amount of gems is sold at the same price, so tests tell purchases apart by amount,
    /// such as 120 and 7.
    /// </summary>
    protected void BuyPack(int gems = PackGems) =>
        Pack.SetDebtAndBuy(
            (isPaid, _) => Outcomes.Add(isPaid), gems, 0, 0, null, null, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, "test");

    protected void Buy(IProduct product)
    {
        product.SetPurchaseCallback((isPaid, _) => Outcomes.Add(isPaid));
        product.Buy();
    }

    /// <summary>The money has moved when this returns, but the game hasn't had a frame to hear of it.</summary>
    protected void Answer(TestPayment payment)
    {
        Host.WaitUntil(() => IsAsked);
        // Makes IsAsked false again, so that the next purchase waits for its own page.
        Host.Opened.Clear();
        // Any other answer leaves the payment "pending": for Cancelled, the player has left the
        // page without paying.
        if (Store is StoreKind.Yookassa) Yookassa.SetLatest(
            payment switch { TestPayment.Paid => "waiting_for_capture", TestPayment.Declined => "canceled", _ => "pending" });
        else Interlocked.Exchange(ref answer, null)!(payment);
    }

    /// <summary>Only YooKassa's page needs the player to say that they are back.</summary>
    protected void ComeBack()
    {
        if (Store is not StoreKind.Yookassa) return;

        Host.FastForward(TimeSpan.FromSeconds(1));
        Host.Tap("I'm back");
    }

    protected void Complete(TestPayment payment)
    {
        Answer(payment);
        ComeBack();
        Settle();
    }

    /// <summary>Enough frames for every answer of a store to arrive.</summary>
    protected void Settle()
    {
        // 30 frames of 0.05 seconds make 1.5 seconds of game time.
        for (var frame = 0; frame < 30; frame++) Host.Frame(TimeSpan.FromSeconds(0.05));
    }

    /// <summary>
    /// The condition does the work: each check moves time on by a second and hides a chest that is
    /// shown, until no popup is open.
    /// </summary>
    protected void CloseChests() => Host.WaitUntil(() =>
    {
        Host.FastForward(TimeSpan.FromSeconds(1));
        if (Stage.Root.GetBelow<ChestClaimPopup>() is { IsShown: true } chest) chest.TryHide();
        return !OpenedPopupTracker.anyPopupsOpened;
    }, 30);

    protected sealed class Lots(params Lot[] all) : LotsManager.IFeatureLotsProvider
    {
        /// <summary>
        /// An empty set gives false, though the list itself is then empty rather than null.
        /// </summary>
        public bool TryGetLots([NotNullWhen(true)] out List<ILot>? lots) => (lots = [.. all]).Count > 0;
    }

    sealed class CoinLotProcessor : IUnprocessedPurchaseProcessor
    {
        public bool Handles(ConsumableLot product) => product.id == "coin_lot";

        /// <summary>
        /// Pays the value of the lot's first unit, 700 coins for "coin_lot". Handles turns the "no
        /// ads" lot away, so the first unit is always the coins.
        /// </summary>
        public void ProcessUnprocessed(ConsumableLot product) =>
            CurrencyManager.instance.coinsSystem.AddCoins(
                product.lotUnitsItems[0].value, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, product.id);

        public void RunInternalDebtDistribution()
        {
        }
    }
}
