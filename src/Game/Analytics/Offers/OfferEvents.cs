namespace Kestova.Analytics;

/// <summary>Reports that a bundle of the shop was bought.</summary>
public sealed class EventShopOfferPurchase : AnalyticsEvent
{
    public EventShopOfferPurchase(string offerId, string offerName) : base("shop_offer_purchase") =>
        (data["offer_id"], data["offer_name"]) = (offerId, offerName);
}
