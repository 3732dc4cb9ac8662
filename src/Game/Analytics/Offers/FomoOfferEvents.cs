/*
 * Reports through Analytics when a triggered offer is closed and when one of its slots is bought.
 * A close is built wholly from a TriggeredOfferReport. A purchase callback and a locked slot take
 * their details from the product's labels and meet in the private Send, which asks
 * getAnalyticsData for the trigger type; a shortage slot is reported from the offer itself. The
 * screen is read from ScreensTracker while a report is built, so send it while that screen is
 * still on top.
 */
using Kestova.Purchasing;

namespace Kestova.Analytics;

/// <summary>What the reports say about a triggered offer that was shown.</summary>
public sealed record TriggeredOfferReport(string TriggerType, string OfferId)
{
    public string SlotIds { get; init; } = "";
    public string LastClickedSlot { get; init; } = "";
    public string Fomo { get; init; } = "";
    public string StoreProductIds { get; init; } = "";
    public string OfferGroupId { get; init; } = "";
    public string Rewards { get; init; } = "";
    public string AiImageId { get; init; } = "";
}

public static class EventFomoOfferClose
{
    /// <summary>
    /// WithImage runs after the initializer has filled the data, so an offer without an image is
    /// sent without that key, while other absent details go out as empty text.
    /// </summary>
    public static void Send(TriggeredOfferReport offer) => Analytics.SendEvent(EventFomoOfferPurchase.WithImage(offer.AiImageId, new("fomo_offer_close")
    {
        data =
        {
            ["trigger_id"] = offer.TriggerType,
            ["offer_id"] = offer.OfferId,
            ["slot_id"] = offer.SlotIds,
            ["source"] = ScreensTracker.interactionsScreen,
            ["purchase_attempt"] = offer.LastClickedSlot,
            ["fomo"] = offer.Fomo,
            ["product_id"] = offer.StoreProductIds,
            ["offer_group_id"] = offer.OfferGroupId,
            ["rewards"] = offer.Rewards,
        },
    }));
}

public static class EventFomoOfferPurchase
{
    const int LongestImageId = 100;

    /// <summary>Finds a shown offer by its id.</summary>
    public static Func<string, TriggeredOfferReport?>? getAnalyticsData { get; set; }

    /// <summary>Fits a product's purchase callback; a failed purchase isn't reported.</summary>
    public static void Send(bool purchased, PurchasePair purchasePair)
    {
        var (product, labels) = (purchasePair.product, purchasePair.product.OptionalAnalyticsData);
        if (purchased) Send(product.id, product.storeProductId, labels, TextOf(labels, "ai_image_id"));
    }

    /// <summary>For a slot of a shortage offer, whose product carries no labels of the offer.</summary>
    public static void Send(TriggeredOfferReport offer, string slotId) => Analytics.SendEvent(new("fomo_offer_purchase")
    {
        data =
        {
            ["trigger_id"] = offer.TriggerType,
            ["offer_id"] = offer.OfferId,
            ["slot_id"] = slotId,
            ["source"] = ScreensTracker.interactionsScreen,
            ["product_id"] = "",
            ["offer_group_id"] = "",
            ["rewards"] = "",
        },
    });

    public static void SendOfferLockSlot(string slotId, IReadOnlyDictionary<string, object> optionalData) => Send(slotId, "", optionalData, "");

    /// <summary>
    /// Drops the lookup; until it is set again, purchases built from labels go out without a
    /// trigger type.
    /// </summary>
    public static void ResetAll() => getAnalyticsData = null;

    internal static AnalyticsEvent WithImage(string imageId, AnalyticsEvent report)
    {
        // Changes the report it is given and returns the same one. An id of 130 characters is cut
        // to its first 100; an empty id adds no key.
        if (imageId.Length > 0) report.data["ai_image_id"] = imageId[..Math.Min(imageId.Length, LongestImageId)];
        return report;
    }

    static void Send(string slotId, string storeProductId, IReadOnlyDictionary<string, object> labels, string imageId)
    {
        var (report, offerId) = (new AnalyticsEvent("fomo_offer_purchase"), TextOf(labels, "lot_name"));
        var data = report.data;
        // Without a lookup, or when it doesn't know the offer, trigger_id is left out and the rest
        // is still sent.
        if (getAnalyticsData?.Invoke(offerId) is { } offer) data["trigger_id"] = offer.TriggerType;
        (data["offer_id"], data["slot_id"], data["source"]) = (offerId, slotId, ScreensTracker.interactionsScreen);
        (data["product_id"], data["offer_group_id"], data["rewards"]) = (storeProductId, TextOf(labels, "lot_type"), TextOf(labels, "rewards"));
        WithImage(imageId, report);
        // These two labels are copied only if present, and as they are rather than as text.
        foreach (var (key, value) in labels.Where(static label => label.Key is "segment_id" or "batch_id")) data[key] = value;
        Analytics.SendEvent(report);
    }

    /// <summary>
    /// A missing label and a null value both become empty text.
    /// </summary>
    static string TextOf(IReadOnlyDictionary<string, object> labels, string key) => labels.GetValueOrDefault(key)?.ToString() ?? "";
}
