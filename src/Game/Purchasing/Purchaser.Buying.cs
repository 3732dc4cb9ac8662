using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>The way of one purchase, from the request to the store's answer.</summary>
public static partial class Purchaser
{
    /// <summary>A store that refuses a purchase may have said why; a second alert would contradict it.</summary>
    static bool hasStoreReportedFailure;

    /// <summary>A store is about to be asked, as soon as the disk has what the purchase will owe the player.</summary>
    static bool isOpeningStore;

    /// <summary>The outcome reaches the product's callback, at once if the purchase is refused.</summary>
    public static void BuyProduct(Product productItem)
    {
        Log.Info($"Purchaser.BuyProduct {productItem.storeProductId} {productItem.available}");
        if (IsRefused(productItem))
        {
            Fail(productItem);
            return;
        }

        onPurchaseInitiated.Raise();
        isOpeningStore = true;
        DataStorage.WhenSaved(() => OpenStore(productItem), () =>
        {
            isOpeningStore = false;
            Fail(productItem);
            SaveFailureNotice.Show();
        });
    }

    /// <summary>Whether the product can't be bought now. The player is told why, unless it was a second click.</summary>
    internal static bool IsRefused(Product product)
    {
        var obstacle = FindObstacle(product);
        Show(obstacle);
        return obstacle is not null || isOpeningStore;
    }

    static void OpenStore(Product productItem)
    {
        // Several products share a store id, and a failure report goes to the first of them.
        products.Remove(productItem);
        products.Insert(0, productItem);
        hasStoreReportedFailure = isOpeningStore = false;
        if (purchaser!.InitiatePurchase(productItem) || hasStoreReportedFailure) return;

        Log.Info("BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");
        Fail(productItem);
        Show(PurchaseAlert.NoConnection);
    }

    static PurchaseAlert? FindObstacle(Product product)
    {
        if (!product.available || !initialized || !internetAvailable()) return PurchaseAlert.NotInitialized;
        if (!products.Contains(product)) return PurchaseAlert.NotFound;
        if (validator!.inProgress) Log.Warning("BuyProductID FAIL. Purchase validation in progress.");

        // A store's answer names the product and not the attempt, so there must be only one.
        return validator.inProgress || purchaser!.IsBusy ? PurchaseAlert.InProgress : null;
    }

    static void OnPurchaseSuccess(IProduct product, IStoreProduct storeProduct)
    {
        Log.Info($"[Purchaser] Purchase success for product: {product.id}");
        recentlySucceededProductIds.Add(product.storeProductId);
        var pair = new PurchasePair(product, storeProduct);
        if (product.IsAwaited(storeProduct)) pair.ProcessPurchase();
        else Queue(pair);
        if (!pair.Processed) Log.Warning($"[IAP] Purchase not processed, to be processed later: {product.id}");
        if (!PurchaseLedger.TryCountAsRevenue(storeProduct)) return;

        onPurchased.Raise(pair, PurchaseState.Purchased);
        Log.Guard(() => validator!.ValidatePurchase(new(storeProduct, product, false)), "The validation of a purchase");
    }

    static void Queue(PurchasePair pair)
    {
        unProcessedProducts.Add(pair);
        onUnprocessed.Raise();
    }

    static void OnPurchaseFailed(IStoreProduct? storeProduct, StoreFailureReason reason)
    {
        hasStoreReportedFailure = true;
        var isValidating = validator!.inProgress;
        var isEcho = reason is StoreFailureReason.DuplicateTransaction
            && (isValidating || (storeProduct is not null && recentlySucceededProductIds.Remove(storeProduct.productId)));
        if (!isEcho) Show(PurchaseAlert.Of(reason));

        if (storeProduct is not null)
        {
            if (products.FindByAnyId(storeProduct.productId) is { } product) Fail(product);
            else Log.Error($"[IAP] Couldn't find suitable product for failed purchase: {storeProduct.productId}");
        }

        if (isValidating) Log.Error(new InfoException($"[IAP] Purchase failed while validation in progress. Failure Reason: {reason}"));
    }

    static void Fail(IProduct product)
    {
        Log.Guard(product.PurchaseFailed, product);
        onPurchaseFailed.Raise(product);
    }
}
