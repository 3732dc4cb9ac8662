/*
 * Sends analytics events about purchases, restores, the no-ads entitlement and failed captures.
 * Each class is a stateless wrapper that fixes an event's name and keys, so callers pass only the
 * values.
 */
using System.Globalization;

namespace Kestova.Purchasing;

/// <summary>Reports a purchase for user acquisition, with its revenue scaled by the remote multiplier.</summary>
public static class EventUAPurchase
{
    public static void Send(IProduct product, IStoreProduct purchase)
    {
        // Read once, so that value and ua_m_group agree: a multiplier of 0.5 on 4 USD sends 2 and
        // "0.5". The invariant culture keeps the decimal point the same in each player's language.
        var multiplier = RevenueEventsMultiplier.GetIapRevenueMultiplier();
        AnalyticsHub.SendEvent(new("ua_purchase")
        {
            data =
            {
                ["content_id"] = product.storeProductId,
                ["product_title"] = purchase.localizedTitle,
                ["product_description"] = purchase.localizedDescription,
                ["currency"] = purchase.isoCurrencyCode,
                ["transaction_id"] = purchase.originalTransactionId,
                ["value"] = multiplier * purchase.usdPrice,
                ["ua_m_group"] = multiplier.ToString(CultureInfo.InvariantCulture),
            },
        });
    }
}

public static class EventRestorePurchasesTapped
{
    /// <summary>
    /// The settings row passes "success_found", "success_empty" or "error".
    /// </summary>
    public static void Send(string result) => AnalyticsHub.SendEvent(new("restore_purchases_tapped") { data = { ["result"] = result } });
}

public static class EventNoAdsEntitlementChanged
{
    public static void Send(string source) => AnalyticsHub.Report(() => new("noads_entitlement_changed") { data = { ["source"] = source } });
}

public static class EventYookassaCaptureFail
{
    public static void Send(string transactionId) =>
        AnalyticsHub.SendEvent(new("yookassa_capture_fail") { data = { ["transaction_id"] = transactionId } });
}
