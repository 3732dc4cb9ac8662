/*
 * Holds what products have in common: price data, purchase listeners and analytics labels. A store
 * calls Init to set price and availability, and Buy hands the product to Purchaser. Derived
 * classes decide what success and failure do, and announce the outcome through OnPurchased, which
 * clears the listeners.
 */
namespace Kestova.Purchasing;

/// <inheritdoc cref="IProduct"/>
public abstract class Product(string id) : IProduct
{
    readonly Dictionary<string, object> analyticsData = [];

    public event Action<bool, PurchasePair>? onPurchased;

    public event Action? onPriceUpdated;

    public string id { get; } = id;
    public bool available { get; protected set; }
    /// <summary>
    /// Shown until Init or SyncPriceFrom brings a real price.
    /// </summary>
    public string price { get; private set; } = "$X.XX";
    public string currency { get; private set; } = "USD";
    public double priceNum { get; private set; }
    public bool hasPurchaseCallback => onPurchased is not null;
    public IReadOnlyDictionary<string, object> OptionalAnalyticsData => analyticsData;
    public abstract string storeProductId { get; }
    public abstract string? snapshot { get; }

    public void SetPurchaseCallback(Action<bool, PurchasePair>? callback) => onPurchased = callback;

    public virtual void UnsubscribeAll() => (onPurchased, onPriceUpdated) = (null, null);

    public virtual bool CanDeliver(IStoreProduct order) => true;

    /// <summary>
    /// Unless overridden, a set callback counts as waiting for whichever order comes, since the
    /// order itself isn't looked at.
    /// </summary>
    public virtual bool IsAwaited(IStoreProduct order) => hasPurchaseCallback;

    public virtual void SetCheckout(string checkoutId) { }

    public void Buy() => Purchaser.BuyProduct(this);

    public void FillAnalyticData(Dictionary<string, object> optionalData)
    {
        // Merges into the existing labels: a known key gets the new value, and keys that aren't
        // passed stay.
        foreach (var (key, value) in optionalData) analyticsData[key] = value;
    }

    /// <summary>
    /// Leaves the price alone and, unlike SetPrice, raises no onPriceUpdated.
    /// </summary>
    public virtual void SetAvailable() => available = true;

    public bool CheckId(string productId) => productId == storeProductId;

    public abstract void PurchaseSucceed(IStoreProduct product);

    public abstract void PurchaseFailed();

    public virtual void Init(IStoreProduct storeProduct) =>
        SetPrice(storeProduct.availableToPurchase, storeProduct.isoCurrencyCode, (double)storeProduct.localizedPrice, storeProduct.localizedPriceString);

    /// <summary>For a product that is made after the stores have started.</summary>
    public void SyncPriceFrom(IProduct? source)
    {
        // A null source changes nothing and raises no event.
        if (source is not null) SetPrice(source.available, source.currency, source.priceNum, source.price);
    }

    public override string ToString() => $"{GetType().Name} + {id}";

    /// <summary>The callback is cleared first, so that it can start the next purchase.</summary>
    protected void OnPurchased(bool result, IStoreProduct? product)
    {
        var callback = onPurchased;
        onPurchased = null;
        callback?.Invoke(result, new PurchasePair(this, product));
    }

    void SetPrice(bool isAvailable, string currencyCode, double amount, string text)
    {
        (available, currency, priceNum, price) = (isAvailable, currencyCode, amount, text);
        // Raised after all four values are set, so listeners never read a new price with an old
        // currency. It also fires when the values are the same as before.
        onPriceUpdated.Raise();
    }
}

/// <summary>A product that can be bought again.</summary>
public abstract class Consumable(string id) : Product(id);
