namespace Kestova.Purchasing;

/// <summary>A product and the store's record of its purchase.</summary>
public sealed class PurchasePair(IProduct product, IStoreProduct? storeProduct)
{
    public IProduct product { get; } = product;

    /// <summary>Null for a purchase that failed.</summary>
    public IStoreProduct? storeProduct { get; } = storeProduct;

    public bool Processed { get; private set; }

    /// <summary>Grants the purchase and lets its store confirm it. Later calls do nothing.</summary>
    public void ProcessPurchase()
    {
        if (Processed) return;

        Processed = true;
        PurchaseLedger.Settle(storeProduct, () => product.PurchaseSucceed(storeProduct));
    }
}
