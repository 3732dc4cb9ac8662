namespace Kestova.Purchasing;

/// <summary>
/// The entry point to all stores. A feature sets a callback on a product and calls <see cref="Product.Buy"/>; a purchase that
/// nobody waits for is kept for the <see cref="UnprocessedPurchasesManager"/>.
/// </summary>
public static partial class Purchaser
{
    const int FirstReinitWait = 2, LongestReinitWait = 32;

    static readonly List<IProduct> products = [];
    static readonly List<PurchasePair> unProcessedProducts = [];
    static readonly HashSet<string> recentlySucceededProductIds = [];
    static IPurchaseServiceCustom? purchaser;
    static IPurchaseValidator? validator;
    static RestorePurchasesCallback? restorePurchasesCallback;
    static Routine? reInit;
    static int reinitWait = FirstReinitWait;

    /// <summary>Raised once for every order, also for one that isn't granted yet.</summary>
    public static event Action<PurchasePair, PurchaseState>? onPurchased;

    public static event Action<IProduct>? onPurchaseFailed;

    public static event Action? onInitialized;

    public static event Action? onPurchaseInitiated;

    /// <summary>A purchase has come that nobody was waiting for.</summary>
    internal static event Action? onUnprocessed;

    /// <summary>Whether the stores are ready and the products have their prices.</summary>
    public static bool initialized { get; internal set; }

    public static bool canMakePurchases => initialized && purchaser is not null;

    /// <summary>Takes the title, the message and the button's text.</summary>
    public static Action<string, string, string>? showAlert { get; set; }

    public static bool internetAvailable() => ApplicationValues.internetAvailable;

    public static IReadOnlyCollection<IProduct> GetProducts() => products;

    public static IProduct? FindProduct(string storeProductId) => products.FindByStoreId(storeProductId);

    /// <summary>Starts the stores with these products. Of two with the same id, the first is kept.</summary>
    public static void AddProducts(IEnumerable<IProduct> newProducts, IPurchaseServiceCustom service, IPurchaseValidator purchaseValidator)
    {
        (purchaser, validator) = (service, purchaseValidator);
        products.Clear();
        foreach (var product in newProducts.Distinct())
        {
            if (!AddProduct(product)) Log.Error($"[IAP] Product with the same ID found: {product.id}");
        }

        Init();
    }

    /// <summary>False when the id is taken.</summary>
    public static bool AddProduct(IProduct? product)
    {
        if (product is null || products.Exists(known => known.id == product.id)) return false;

        products.Add(product);
        return true;
    }

    public static bool TryReplaceProduct(IProduct? oldProduct, IProduct? newProduct)
    {
        var index = oldProduct is null ? -1 : products.IndexOf(oldProduct);
        if (index < 0 || newProduct is null) return false;

        products[index] = newProduct;
        return true;
    }

    /// <summary>The purchases that nobody was waiting for, the oldest first.</summary>
    public static IReadOnlyCollection<PurchasePair> GetUnProcessedPurchases()
    {
        unProcessedProducts.RemoveAll(static pair => pair.Processed);
        return [.. unProcessedProducts];
    }

    /// <summary>A call during a restore is ignored, and its callback is never called.</summary>
    public static void RestorePurchases(RestorePurchasesCallback callback)
    {
        if (restorePurchasesCallback is not null)
        {
            Log.Info("RestorePurchases ignored: restore already in progress");
            return;
        }

        if (!initialized)
        {
            Show(PurchaseAlert.NotInitialized);
            callback(false, false, "Payment Server Not Yet Initialized");
            return;
        }

        restorePurchasesCallback = callback;
        purchaser!.Restore(OnRestoreComplete);
    }

    /// <summary>Unprocessed purchases may be forgotten, since their stores report them again until they are confirmed.</summary>
    public static void UnsubscribeAll()
    {
        foreach (var product in products) product.UnsubscribeAll();
        Interlocked.Exchange(ref purchaser, null)?.UnsubscribeAll();
        Interlocked.Exchange(ref reInit, null)?.Stop();
        products.Clear();
        unProcessedProducts.Clear();
        recentlySucceededProductIds.Clear();
        (onPurchased, onPurchaseFailed, onInitialized, onPurchaseInitiated, onUnprocessed) = (null, null, null, null, null);
        (validator, restorePurchasesCallback, showAlert) = (null, null, null);
        (initialized, reinitWait, hasStoreReportedFailure, isOpeningStore) = (false, FirstReinitWait, false, false);
    }

    static void Init()
    {
        if (!initialized) purchaser!.Init(products, OnPurchaseSuccess, OnPurchaseFailed, OnServiceInitialized, OnServiceInitializeFailed);
    }

    static void OnServiceInitialized()
    {
        if (initialized) return;

        Log.Info("[Purchaser] Service initialized");
        initialized = true;
        onInitialized.Raise();
    }

    static void OnServiceInitializeFailed()
    {
        if (reInit is not { IsRunning: true }) reInit = EngineEventsHelper.StartRoutine(ReInit());
    }

    static IEnumerator<Wait> ReInit()
    {
        while (!initialized)
        {
            Log.Error($"OnServiceInitialize Failed. reinitWait: {reinitWait}");
            yield return Wait.RealSeconds(reinitWait);
            reinitWait = Math.Min(2 * reinitWait, LongestReinitWait);
            if (internetAvailable()) Init();
        }
    }

    static void OnRestoreComplete(bool success, bool hadItemsToRestore, string? error)
    {
        var callback = restorePurchasesCallback;
        restorePurchasesCallback = null;
        callback?.Invoke(success, hadItemsToRestore, error);
    }

    static void Show(PurchaseAlert? alert)
    {
        if (alert is not null) showAlert?.Invoke(alert.Title, alert.Message, PurchaseAlert.Button);
    }
}
