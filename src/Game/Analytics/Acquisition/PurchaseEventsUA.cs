using Kestova.Services;

namespace Kestova.Analytics;

/// <summary>Tells the attribution service of the player's second purchase.</summary>
public static class EventSecondPurchaseUA
{
    const string CountKey = "EventSecondPurchaseUA.totalIapCount";

    /// <summary>A player who had paid more often before the counting began never gets the event.</summary>
    public static void CountPurchase()
    {
        var count = DataStorage.GetInt(CountKey, false, 0) + 1;
        DataStorage.SetInt(CountKey, count, false);
        DataStorage.Save(false);
        if (count == 2 && SegmentationRFM.TotalPurchasesCount <= 2) AttributionEvents.Track("second_purchase");
    }
}

/// <summary>Tells the attribution service of the one bundle of the shop that campaigns are judged by.</summary>
public static class EventShopOfferPurchased
{
    const string TrackedOffer = "offer_1";

    public static void Send(string offerId, double revenueUsd)
    {
        if (offerId != TrackedOffer) return;

        var token = Outside.Services.Settings.Attribution.TokenOf($"shop_{offerId}_purchased");
        Outside.Services.Attribution.Track(new AttributionEvent(token) { Revenue = revenueUsd, Currency = "USD" });
    }
}
