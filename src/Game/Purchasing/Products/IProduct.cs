namespace Kestova.Purchasing;

/// <summary>Something that is sold for money: its price, what it gives, and who waits for its purchase.</summary>
public interface IProduct
{
    /// <summary>Hears the outcome of the next purchase, and is then cleared. The pair has no store record after a failure.</summary>
    event Action<bool, PurchasePair>? onPurchased;

    event Action? onPriceUpdated;

    /// <summary>Unique among all products; for a lot it is the lot's id.</summary>
    string id { get; }

    bool available { get; }

    /// <summary>The id under which the stores sell it. Several products may share one.</summary>
    string storeProductId { get; }

    /// <summary>As the store has formatted it.</summary>
    string price { get; }

    string currency { get; }
    double priceNum { get; }

    /// <summary>What a purchase would give now, as a text that is stored with it.</summary>
    string? snapshot { get; }

    bool hasPurchaseCallback { get; }
    IReadOnlyDictionary<string, object> OptionalAnalyticsData { get; }

    /// <summary>
    /// Replaces the listeners of <see cref="onPurchased"/>. On success the callback must grant the goods or store that they are owed:
    /// what it stores is written to disk together with the order, which is never reported again. If it throws, nothing may be granted, and
    /// the order comes again.
    /// </summary>
    void SetPurchaseCallback(Action<bool, PurchasePair>? callback);

    /// <summary>Whether this device knows what the order has paid for. Otherwise it stays in its store, for the device that does.</summary>
    bool CanDeliver(IStoreProduct order);

    /// <summary>Whether the purchase callback waits for this very order.</summary>
    bool IsAwaited(IStoreProduct order);

    /// <summary>Ties what the latest attempt owes to the checkout that was opened for it.</summary>
    void SetCheckout(string checkoutId);

    /// <summary>Grants the purchase, or throws when nothing is granted.</summary>
    void PurchaseSucceed(IStoreProduct product);

    void PurchaseFailed();

    void UnsubscribeAll();

    /// <summary>Whether this is its store id.</summary>
    bool CheckId(string productId);

    void Buy();

    /// <summary>Takes price and availability from the store.</summary>
    void Init(IStoreProduct storeProduct);

    void FillAnalyticData(Dictionary<string, object> optionalData);
}

static class ProductSearch
{
    public static IProduct? FindById(this IEnumerable<IProduct> products, string? id) => products.FirstOrDefault(product => product.id == id);

    public static IProduct? FindByStoreId(this IEnumerable<IProduct> products, string id) =>
        products.FirstOrDefault(product => product.CheckId(id));

    /// <summary>A product's own id comes before a store id.</summary>
    public static IProduct? FindByAnyId(this IList<IProduct> products, string id) => products.FindById(id) ?? products.FindByStoreId(id);
}
