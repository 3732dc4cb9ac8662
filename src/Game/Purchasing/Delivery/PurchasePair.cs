namespace Kestova.Purchasing;

/// <summary>A product and the store's record of its purchase.</summary>
public sealed class PurchasePair(IProduct product, IStoreProduct? storeProduct)
{
    public IProduct product { get; } = product;

    /// <summary>Null for a purchase that failed.</summary>
    public IStoreProduct? storeProduct { get; } = storeProduct;

    public bool Processed { get; private set; }

    /// <summary>
    /// Grants the purchase and lets its store confirm it. Once it is granted, further calls do nothing,
    /// nor does one for a purchase that failed.
    /// </summary>
    public void ProcessPurchase()
    {
        if (Processed || storeProduct is not { } order) return;

        Processed = PurchaseLedger.TrySettle(order, () => product.PurchaseSucceed(order));
    }
}
