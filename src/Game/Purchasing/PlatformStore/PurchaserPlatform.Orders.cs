using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>What becomes of the orders that the store reports.</summary>
public sealed partial class PurchaserPlatform
{
    /// <returns>How many purchases the player got back.</returns>
    int OnPurchasesFetched(IReadOnlyList<StoreOrder> orders)
    {
        var restored = orders.Count(order => order.IsConfirmed ? TryRestore(order) : TryDeliver(order));
        foreach (var product in localProducts.OfType<NonConsumable>())
        {
            if (product is not { purchased: true, seller: "" or STORE_MARKER } || orders.Any(order => product.CheckId(order.ProductId))) continue;

            Log.Info($"[PurchaserPlatform] Revoking non-consumable purchase not in confirmed orders: {product.id}");
            product.RevokePurchase();
        }

        return restored;
    }

    bool TryRestore(StoreOrder order)
    {
        if (localProducts.FindByStoreId(order.ProductId) is not NonConsumable { purchased: false } product) return false;

        Log.Info($"[PurchaserPlatform] Restoring confirmed non-consumable purchase: {product.id}");
        product.Init(RecordOf(order.ProductId, order));
        return true;
    }

    void OnPurchasePending(StoreOrder order)
    {
        busyUntil = 0;
        TryDeliver(order);
    }

    /// <returns>Whether the order brings anything that the player doesn't have.</returns>
    bool TryDeliver(StoreOrder order)
    {
        var record = RecordOf(order.ProductId, order);
        var product = FindProduct(order, record);
        if (product is null && PurchaseLedger.IsGranted(record))
        {
            DataStorage.WhenSaved(() => EngineEventsHelper.StartRoutine(Confirm(order, null)));
            return false;
        }

        if (product is null)
        {
            Report($"Product with store-specific ID {order.ProductId} not found in local products.");
            purchaseFailed!(record, StoreFailureReason.ProductUnavailable);
            return false;
        }

        var transaction = TransactionsContainer.FindByLotId(product.id);
        transaction?.RestoreAnalytics(product);
        var isOwned = product is NonConsumable { purchased: true };
        var isNew = PurchaseLedger.Deliver(
            product, record, () => purchaseSuccess!(product, record), () => EngineEventsHelper.StartRoutine(Confirm(order, transaction)));
        return isNew && !isOwned;
    }

    /// <summary>
    /// Several products share a store id, so the order's tag decides. When that product is no longer on sale, another of the same price
    /// stands in, but only one that gives something: a confirmed order can't be refunded by the store.
    /// </summary>
    IProduct? FindProduct(StoreOrder order, IStoreProduct record)
    {
        if (localProducts.FindById(order.Tag) is { } tagged) return tagged;

        var candidates = localProducts
            .Where(product => product.CheckId(order.ProductId) && product is ConsumableLot or ConsumableObsolete { debtData: not null })
            .Where(product => product.CanDeliver(record))
            .ToArray();
        return candidates.FindById(TransactionsContainer.FindByStoreId(order.ProductId)?.productId)
            ?? candidates.OfType<ConsumableObsolete>().FirstOrDefault()
            ?? candidates.FirstOrDefault();
    }

    /// <summary>A failure costs the player nothing: the order is reported again at the next start, and is then only confirmed.</summary>
    IEnumerator<Wait> Confirm(StoreOrder order, Transaction? transaction)
    {
        var confirmation = store.Confirm(order);
        yield return Wait.For(confirmation);
        if (HasFailed(confirmation, $"Confirmation failed {order.ProductId} {order.Id}")) yield break;

        Log.Info($"[PurchaserPlatform] Purchase confirmed: {order.ProductId}");
        if (transaction is not null) TransactionsContainer.Remove(transaction);
    }

    void OnPurchaseFailed(string productId, StoreFailureReason reason)
    {
        busyUntil = 0;
        Log.Info($"[PurchaserPlatform] Purchase failed: {productId}, {reason}");
        purchaseFailed!(RecordOf(productId, null), reason);
    }

    PlatformStoreProduct RecordOf(string productId, StoreOrder? order) =>
        new(listings.GetValueOrDefault(productId) ?? new(productId, productId, 0, "", "") { IsAvailable = false }, order);
}
