using Kestova.Game.Social;
using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>Collects what the features sell while the game loads, and then builds the stores and starts them.</summary>
public static class PurchaserInitializer
{
    static readonly string[] testProducts = ["offer_2_99_discount_test", "offer_7_99_discount_test", "offer_11_99_discount_test"];
    static readonly List<IProduct> products = [];

    public static PurchaserAppcharge? AppchargePurchaser { get; private set; }

    public static AppchargeUserSwitch? WebShopSwitch { get; private set; }

    public static PurchaserYookassa? YookassaPurchaser { get; private set; }

    /// <summary>Puts products on sale. Call it in a step of the loader before <see cref="Start"/>.</summary>
    public static void AddProducts(IEnumerable<IProduct> newProducts) => products.AddRange(newProducts);

    /// <summary>Puts a product for each lot on sale; <see cref="LotsManager"/> finds it by the lot's id.</summary>
    public static void AddLots(LotsManager.IFeatureLotsProvider provider) => AddProducts(LotsManager.Initialize(provider));

    public static void Start()
    {
        var services = Outside.Services;
        var token = services.Settings.Attribution.TokenOf("purchase");
        var currency = new PurchasingCurrencyProvider();
        if (services.Store is LocalStore local) local.Prompt ??= TestPaymentDialog.For("ui_test_store_title");

        YookassaPurchaser = new(new PurchaserPlatform(services.Store), new(YookassaConfig.YOOKASSA_CONFIG_KEY), currency);
        AppchargePurchaser = new(YookassaPurchaser, ChooseCheckout(services), currency, new(AppchargeRemoteConfig.Key));
        WebShopSwitch = new(AppchargePurchaser);
        var validators = new PurchaseValidatorAppcharge(
            new PurchaseValidatorYookassa(new PurchaseValidatorAdjust(token, PurchaserPlatform.STORE_MARKER), token), token);

        Purchaser.showAlert = PurchaseAlert.ShowDialog;
        Purchaser.onPurchased += Report;
        Purchaser.onInitialized += () => CurrencyConverter.Init(currency.Currency);
        IAPNoAdsManager.Init();
        Purchaser.AddProducts([.. products, .. testProducts.Select(static id => new ProductMock(id))], AppchargePurchaser, validators);
    }

    public static void ResetAll()
    {
        products.Clear();
        Purchaser.UnsubscribeAll();
        PurchaseLedger.ResetAll();
        UnprocessedPurchasesManager.ResetAll();
        IAPDebtClaimManager.ResetAll();
        IAPNoAdsManager.ResetAll();
        LotsManager.ResetAll();
        LotUnitFactory.ResetAll();
        TransactionsContainer.ResetAll();
        TestPaymentDialog.ResetAll();
        YookassaEmailPopup.ResetAll();
        CurrencyConverter.ResetAll();
        (AppchargePurchaser, WebShopSwitch, YookassaPurchaser) = (null, null, null);
    }

    /// <summary>The local checkout works only with the game server inside the process.</summary>
    static IPaymentLinksClient? ChooseCheckout(OutsideServices services)
    {
        if (services.Settings.WebShop.IsHosted) return new BrowserPaymentLinks();
        if (services.PaymentLinks is not LocalPaymentLinks local) return services.PaymentLinks;

        local.Prompt ??= TestPaymentDialog.For("ui_test_web_shop_title");
        return GameServerChoice.Link.IsLocal ? local : null;
    }

    static void Report(PurchasePair pair, PurchaseState state)
    {
        if (state is not PurchaseState.Purchased || pair.storeProduct is not { } purchase) return;

        EventPurchase.Send(pair.product, purchase);
        EventUAPurchase.Send(pair.product, purchase);
        EventSecondPurchaseUA.CountPurchase();

        // Later, so that the save also holds a purchase that another listener grants.
        if (CloudPlatformHelper.isReady) EngineEventsHelper.CallOnMainThread(static () => RemoteSavesManager.Save());
    }
}
