using Kestova.Game.Values;
using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>
/// The first store of the chain: a web shop that is paid outside the game. The game server creates the checkout and later announces
/// the payment. The player chooses whether to use it.
/// </summary>
public sealed partial class PurchaserAppcharge : IPurchaseServiceCustom
{
    const string DEBUG_PREFIX = "[APPCHARGE] ";

    readonly IPurchaseServiceCustom fallbackService;
    readonly IPaymentLinksClient? paymentLinksClient;
    readonly PurchasingCurrencyProvider currencyProvider;
    readonly RemoteConfigParameterProvider<AppchargeRemoteConfig> configProvider;
    readonly AppchargeNakamaService server = new();
    IList<IProduct>? productsCache;
    PurchaseSuccess? purchaseSucceeded;
    PurchaseFailed? purchaseFailed;
    bool isClientInitialized;
    bool fallbackInitialized;

    /// <param name="paymentLinksClient">Null when there is no web shop.</param>
    public PurchaserAppcharge(
        IPurchaseServiceCustom fallbackService,
        IPaymentLinksClient? paymentLinksClient,
        PurchasingCurrencyProvider currencyProvider,
        RemoteConfigParameterProvider<AppchargeRemoteConfig> configProvider)
    {
        (this.fallbackService, this.paymentLinksClient) = (fallbackService, paymentLinksClient);
        (this.currencyProvider, this.configProvider) = (currencyProvider, configProvider);
        configProvider.onUpdated += _ => onAppchargeReadyChanged.Raise();
        currencyProvider.onUpdated += _ => onAppchargeReadyChanged.Raise();
        server.onPurchaseAwarded += HandlePurchaseNotification;
    }

    /// <summary>Raised once for each order, in the same write as its goods.</summary>
    public event Action? onPurchaseCompleted;

    /// <summary>Raised whenever <see cref="IsAppchargeReady"/> or <see cref="Config"/> may have changed.</summary>
    public event Action? onAppchargeReadyChanged;

    public AppchargeRemoteConfig Config => configProvider.GetCurrentConfig();

    public bool enabledByUser { get; set; }

    public bool UseFallback => !IsAppchargeReady() || !enabledByUser;

    public bool IsBusy => pendingProduct is not null || fallbackService.IsBusy;

    bool IsEnabled => paymentLinksClient is not null && Config.enabled;

    public bool IsAppchargeReady() => isClientInitialized && Config.enabled && currencyProvider.IsCurrencyApplicable(Config.currencyList);

    /// <summary>Whether a purchase of this store id would go through the web shop now.</summary>
    public bool Sells(string storeProductId) => !UseFallback && Config.IsProductInAvailablePricePoints(storeProductId);

    /// <summary>Reports readiness when the next store is ready and, if the web shop is switched on, its client too.</summary>
    public void Init(
        IList<IProduct> products, PurchaseSuccess purchaseSucceeded, PurchaseFailed purchaseFailed, Action initialized, Action initializeFailed)
    {
        var isFirst = productsCache is null;
        (productsCache, this.purchaseSucceeded, this.purchaseFailed) = (products, purchaseSucceeded, purchaseFailed);
        if (IsEnabled && !isClientInitialized) paymentLinksClient!.Init(UserIdentifiers.userId).Then(OnClientInitialized, OnClientFailed);
        else ReportIfReady();

        if (!isFirst) return;

        paymentLinksClient?.onPurchaseFailed += OnCheckoutFailed;
        fallbackService.Init(products, purchaseSucceeded, purchaseFailed, OnFallbackInitialized, initializeFailed);

        void OnClientInitialized()
        {
            isClientInitialized = true;
            ReportIfReady();
            onAppchargeReadyChanged.Raise();
        }

        void OnClientFailed(string error)
        {
            Report($"Initialization failed: {error}");
            initializeFailed();
        }

        void OnFallbackInitialized()
        {
            fallbackInitialized = true;
            ReportIfReady();
        }

        void ReportIfReady()
        {
            if (fallbackInitialized && (isClientInitialized || !IsEnabled)) initialized();
        }
    }

    public bool InitiatePurchase(IProduct product)
    {
        if (!Sells(product.storeProductId)) return fallbackService.InitiatePurchase(product);

        StartCheckout(product);
        return true;
    }

    public void Restore(RestorePurchasesCallback callback) => fallbackService.Restore(callback);

    public void UnsubscribeAll()
    {
        fallbackService.UnsubscribeAll();
        retry?.Stop();
        paymentLinksClient?.onPurchaseFailed -= OnCheckoutFailed;
        server.Close();
    }

    static void Report(string message) => Log.Error(new InfoException(DEBUG_PREFIX + message));

    sealed class StoreProductAppcharge : StoreProduct
    {
        public StoreProductAppcharge(IProduct product, WebShopOrder? order = null)
            : base(PurchaseValidatorAppcharge.STORE_MARKER, product, order is { orderId: null or "" } ? order.purchaseId : order?.orderId ?? "") =>
                checkoutId = order?.purchaseId ?? "";
    }
}
