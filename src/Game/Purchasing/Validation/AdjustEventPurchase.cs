using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>Builds the attribution service's purchase events. No commission is deducted from the revenue.</summary>
static class AdjustEventPurchase
{
    /// <summary>With what the service needs to ask the store about the purchase.</summary>
    public static AttributionEvent GetFullEvent(string eventToken, string storeMarker, decimal price, IStoreProduct purchase)
    {
        var brief = GetShortEvent(eventToken, storeMarker, purchase);
        return brief with
        {
            Revenue = (double)price,
            ProductId = purchase.productId,
            PurchaseToken = purchase.purchaseToken,
            Parameters = [brief.Parameters[0], ("original_receipt", purchase.receipt), .. brief.Parameters.Skip(1)],
        };
    }

    public static AttributionEvent GetShortEvent(string eventToken, string storeMarker, IStoreProduct purchase) => new(eventToken)
    {
        Revenue = (double)purchase.localizedPrice,
        Currency = purchase.isoCurrencyCode,
        Parameters = [("original_transaction_id", purchase.originalTransactionId), ("payment_system", storeMarker), ("is_gross", "true")],
    };
}
