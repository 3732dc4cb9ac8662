using Kestova.Services;

namespace Kestova.Purchasing;

public delegate void PurchaseSuccess(IProduct product, IStoreProduct storeProduct);

public delegate void PurchaseFailed(IStoreProduct? product, StoreFailureReason reason);

/// <param name="error">Null on success.</param>
public delegate void RestorePurchasesCallback(bool success, bool hadItemsToRestore, string? error);

/// <summary>One store in the chain of stores. What it doesn't sell itself, it hands to the next one.</summary>
public interface IPurchaseServiceCustom
{
    /// <summary>Whether this store or one behind it still opens a payment or asks for its outcome.</summary>
    bool IsBusy { get; }

    /// <summary>Is called again after <paramref name="initializeFailed"/>.</summary>
    /// <param name="products">The live list, to which products may be added later.</param>
    void Init(IList<IProduct> products, PurchaseSuccess purchaseSucceeded, PurchaseFailed purchaseFailed, Action initialized, Action initializeFailed);

    /// <summary>Whether a purchase has begun; its result comes later, through the callbacks.</summary>
    bool InitiatePurchase(IProduct product);

    void Restore(RestorePurchasesCallback callback);

    void UnsubscribeAll();
}

public enum PurchaseState
{
    Purchased = 0,
    Cancelled = 1,
    Refunded = 2,
    Deferred = 4,
}
