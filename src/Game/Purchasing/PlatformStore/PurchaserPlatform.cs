/*
 * Runs the connection to the platform's store and sends purchases to it. Init subscribes to the
 * store's events and starts InitializeIAP, which connects, fetches the listings to price the
 * products, and only then fetches the orders. InitiatePurchase returns before the outcome is
 * known; that arrives through the store's events, and busyUntil covers the wait. A lost connection
 * starts the whole sequence again, while Restore asks for the orders on request.
 */
using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>The last store of the chain: the platform's own. It gives all products their prices, and retries a failed start by itself.</summary>
public sealed partial class PurchaserPlatform(IPlatformStore store) : IPurchaseServiceCustom
{
    public const string STORE_MARKER = "google_play";

    const int MANUAL_RETRY_DELAY = 5, LongestReconnectDelay = 30;

    /// <summary>The seconds after which the next purchase no longer waits for the store's answer, which may follow its dialog late.</summary>
    const int LongestAnswer = 60;

    /// <summary>
    /// Keyed by store id. It is empty until the first fetch succeeds, and InitiatePurchase refuses
    /// products that aren't in it.
    /// </summary>
    Dictionary<string, StoreListing> listings = [];
    IList<IProduct> localProducts = [];
    PurchaseSuccess? purchaseSuccess;
    PurchaseFailed? purchaseFailed;
    Action? initialized;
    Routine? connecting;
    /// <summary>
    /// A deadline in unscaled seconds instead of a flag, so a lost answer can't block purchases for
    /// good: one sent at 100 keeps the store busy until 160. Zero means that nothing is awaited.
    /// </summary>
    double busyUntil;

    public bool IsBusy => Stage.Current.Clock.UnscaledTime < busyUntil;

    public void Init(
        IList<IProduct> products, PurchaseSuccess purchaseSucceeded, PurchaseFailed purchaseFailed, Action initialized, Action initializeFailed)
    {
        (localProducts, purchaseSuccess, this.purchaseFailed, this.initialized) = (products, purchaseSucceeded, purchaseFailed, initialized);
        TransactionsContainer.Load();
        // Drops the handlers and the routine of an earlier Init, since a second subscription would
        // handle each order twice.
        UnsubscribeAll();
        store.PurchasePending += OnPurchasePending;
        store.PurchaseFailed += OnPurchaseFailed;
        store.Disconnected += OnStoreDisconnected;
        connecting = EngineEventsHelper.StartRoutine(InitializeIAP());
    }

    public bool InitiatePurchase(IProduct product)
    {
        if (!listings.ContainsKey(product.storeProductId))
        {
            Log.Error($"[PurchaserPlatform] The product service has no product with the ID {product.storeProductId}");
            return false;
        }

        Log.Info($"[PurchaserPlatform] Sending request to store: {product.storeProductId}");
        // Stored before the request goes out, so that an order reported after a restart still
        // finds what was bought.
        TransactionsContainer.AddTransaction(new(product));
        // Must precede Buy: an answer that came during the call would set this to zero, and a
        // later assignment would undo that.
        busyUntil = Stage.Current.Clock.UnscaledTime + LongestAnswer;
        // The tag carries the product's own id, as the store id alone may fit several products.
        store.Buy(product.storeProductId, tag: product.id);
        return true;
    }

    public void Restore(RestorePurchasesCallback callback) => EngineEventsHelper.StartRoutine(RestoreOrders(callback));

    public void UnsubscribeAll()
    {
        busyUntil = 0;
        connecting?.Stop();
        store.PurchasePending -= OnPurchasePending;
        store.PurchaseFailed -= OnPurchaseFailed;
        store.Disconnected -= OnStoreDisconnected;
    }

    IEnumerator<Wait> InitializeIAP()
    {
        // The waits are 1, 2, 4, 8, 16 and then 30 seconds, with no limit on the number of
        // attempts.
        for (var delay = 1; ; delay = Math.Min(2 * delay, LongestReconnectDelay))
        {
            var connection = store.Connect();
            yield return Wait.For(connection);
            if (!HasFailed(connection, "Connection failed")) break;

            yield return Wait.RealSeconds(delay);
        }

        // Products come before orders, because order records take their price and title from the
        // listings.
        yield return Wait.For(Fetch(() => store.FetchProducts(Define()), "OnProductsFetchFailed", OnProductsFetched));
        yield return Wait.For(Fetch(store.FetchOrders, "OnPurchasesFetchFailed", orders => OnPurchasesFetched(orders)));
    }

    /// <summary>
    /// Takes a function and not a task, because each attempt needs a new request: a failed task
    /// would stay failed.
    /// </summary>
    static IEnumerator<Wait> Fetch<T>(Func<Task<T>> request, string failure, Action<T> fetched)
    {
        while (true)
        {
            var answer = request();
            yield return Wait.For(answer);
            if (!HasFailed(answer, failure))
            {
                fetched(answer.Result);
                yield break;
            }

            yield return Wait.RealSeconds(MANUAL_RETRY_DELAY);
        }
    }

    /// <summary>
    /// Products that share a store id are requested once, and the first of them decides whether it
    /// is consumable.
    /// </summary>
    List<ProductDefinition> Define() =>
    [
        .. localProducts.DistinctBy(static product => product.storeProductId)
            .Select(static product => new ProductDefinition(product.storeProductId, IsConsumable: product is not NonConsumable)),
    ];

    void OnProductsFetched(IReadOnlyList<StoreListing> fetched)
    {
        listings = fetched.ToDictionary(static listing => listing.Id);
        var missing = new List<string>();
        // Init raises onPriceUpdated, so the loop runs over a copy in case a listener changes the
        // list.
        foreach (var product in localProducts.ToArray())
        {
            if (listings.TryGetValue(product.storeProductId, out var listing)) product.Init(new PlatformStoreProduct(listing));
            else missing.Add(product.storeProductId);
        }

        if (missing.Count > 0) Report($"OnProductsFetched failed products:\n{string.Join(';', missing)};");
        // Called after each successful fetch, so also after a reconnect, and even when some
        // products have no listing.
        initialized!();
    }

    IEnumerator<Wait> RestoreOrders(RestorePurchasesCallback callback)
    {
        var restore = store.RestoreTransactions();
        yield return Wait.For(restore);
        if (HasFailed(restore, "Transactions restore failed"))
        {
            callback(false, false, restore.Error());
            yield break;
        }

        var orders = store.FetchOrders();
        yield return Wait.For(orders);
        if (HasFailed(orders, "OnPurchasesFetchFailed")) callback(false, false, orders.Error());
        else callback(true, OnPurchasesFetched(orders.Result) > 0, null);
    }

    void OnStoreDisconnected(string message)
    {
        busyUntil = 0;
        Log.Error($"[PurchaserPlatform] OnStoreDisconnected: {message}");
        // The old routine may still be retrying, and two of them would fetch and process the same
        // orders side by side.
        connecting?.Stop();
        connecting = EngineEventsHelper.StartRoutine(InitializeIAP());
    }

    /// <summary>
    /// Ask only after the wait has ended: a task that is still running counts as failed, as does a
    /// cancelled one.
    /// </summary>
    static bool HasFailed(Task request, string what)
    {
        if (!request.IsCompletedSuccessfully) Report($"{what}: {request.Error()}");
        return !request.IsCompletedSuccessfully;
    }

    static void Report(string message) => Log.Error(new InfoException($"[PurchaserPlatform] {message}"));
}
