/*
 * Builds the "offering" analytics events for delivery, showing and button presses. The public
 * methods gather labels, and both kinds of press meet in SendClick. Send then merges everything
 * into one event inside the callback it hands to AnalyticsHub. Where names collide, the fields set
 * earlier win.
 */
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>Reports the steps of an offer: it has reached the device, it is shown, one of its buttons is pressed.</summary>
public static class EventOffering
{
    /// <summary>
    /// Other labels of a store product are left out of its click report.
    /// </summary>
    static readonly string[] copiedFromProduct = ["lot_type", "lot_name", "ai_image_id", "segment_id", "batch_id"];

    public static void SendConfigDelivered(string? offerGroupId, string offerId)
    {
        if (FlexValues.GetBool("send_config_delivered")) Send("config_delivered", [], Names(offerGroupId, offerId));
    }

    public static void SendShow(string? offerGroupId, string offerId, string trigger, string? aiImageId)
    {
        var extra = Names(offerGroupId, offerId);
        // An offer without an image sends no such field, rather than an empty one.
        if (!string.IsNullOrEmpty(aiImageId)) extra["ai_image_id"] = aiImageId;
        AIOfferAnalyticsEnricher.AppendSegmentFields(extra);
        Send("show", new() { ["trigger_name"] = trigger }, extra);
    }

    public static void SendBuyClick(IProduct product, string slotId)
    {
        // A failed conversion only leaves a warning; the click is still reported.
        if (!CurrencyConverter.TryConvertToUsd(product.currency, product.priceNum, out var dollars))
        {
            DebugEx.LogWarning(LogModule.Offers, $"Failed to convert price {product.priceNum} {product.currency} to USD");
        }

        // Here the offer's names come from the product's own labels, while the other events take
        // them from Names.
        var labels = product.OptionalAnalyticsData.Where(static label => copiedFromProduct.Contains(label.Key));
        SendClick(product.storeProductId, slotId, dollars, new(labels));
    }

    /// <param name="price">"free", or the id of the resource.</param>
    public static void SendBuyClickNonPaid(string price, string slotId, string? offerGroupId, string offerId) =>
        SendClick(price, slotId, 0, Names(offerGroupId, offerId));

    /// <summary>
    /// A missing group becomes an empty text, so the field is present either way.
    /// </summary>
    static Dictionary<string, object> Names(string? offerGroupId, string offerId) =>
        new() { ["lot_type"] = offerGroupId ?? "", ["lot_name"] = offerId };

    static void SendClick(string productId, string slotId, double dollars, Dictionary<string, object> extra) =>
        Send("buy_click", new() { ["product_id"] = productId, ["lot_id"] = slotId, ["revenue_in_usd"] = dollars }, extra);

    static void Send(string action, Dictionary<string, object> own, Dictionary<string, object> extra) => AnalyticsHub.Report(() =>
    {
        // Before the purchaser is initialized, or when it has no products, the currency is sent as
        // an empty text.
        var currency = Purchaser.initialized ? Purchaser.GetProducts().FirstOrDefault()?.currency : null;
        var report = new AnalyticsEvent("offering") { data = { ["action"] = action, ["currency"] = currency ?? "" } };
        own["previous_activity_screen"] = ScreensTracker.interactionsScreenPrevious;
        // TryAdd keeps the value that is already there, so the order is action and currency, then
        // own, then extra: a label in extra cannot replace "lot_id", for example.
        foreach (var (key, value) in own.Concat(extra)) report.data.TryAdd(key, value);
        return report;
    });
}
