/*
 * Builds the purchase analytics event in two forms: from a product with the store's record of its
 * sale, or for an offer's slot that costs nothing. Both set their fixed fields first, merge the
 * extra data through AddAll and hand the result to AnalyticsHub.
 */
namespace Kestova.Purchasing;

/// <summary>Reports a purchase, or a free slot of an offer.</summary>
public sealed class EventPurchase : AnalyticsEvent
{
    const string PreviousScreen = "previous_activity_screen";

    EventPurchase() : base("purchase")
    {
    }

    public static void Send(IProduct product, IStoreProduct purchase)
    {
        var report = new EventPurchase
        {
            data =
            {
                ["product_id"] = product.storeProductId,
                ["currency"] = purchase.isoCurrencyCode,
                ["transaction_id"] = purchase.originalTransactionId,
                ["revenue_in_usd"] = purchase.usdPrice,
                ["price"] = purchase.localizedPrice,
                ["store"] = purchase.paymentSystem,
                [PreviousScreen] = ScreensTracker.interactionsScreenPrevious,
            },
        };
        report.AddAll(product.OptionalAnalyticsData);
        // Runs after the merge, so that the product's own lot_id and lot_name win. With only a
        // lot_id of "a", lot_name becomes "a" too; with neither, both take the store id.
        report.data["lot_id"] = report.data.GetValueOrDefault("lot_id") ?? product.storeProductId;
        report.data["lot_name"] = report.data.GetValueOrDefault("lot_name") ?? report.data["lot_id"];
        AnalyticsHub.SendEvent(report);
    }

    public static void SendForFreeOfferSlot(string slotId, IReadOnlyDictionary<string, object> analyticsData)
    {
        var report = new EventPurchase
        {
            data =
            {
                [PreviousScreen] = ScreensTracker.interactionsScreenPrevious,
                ["lot_id"] = slotId,
                ["revenue_in_usd"] = 0.0,
                ["product_id"] = "free",
            },
        };
        report.AddAll(analyticsData);
        AnalyticsHub.SendEvent(report);
    }

    void AddAll(IReadOnlyDictionary<string, object> more)
    {
        foreach (var (key, value) in more)
        {
            // The value already there stays, so extra data can't replace a fixed field such as
            // lot_id in a free slot's report. A clash is logged and the remaining pairs are still
            // added.
            if (!data.TryAdd(key, value)) Log.Error($"Can't add key: {key}");
        }
    }
}
