/*
 * Listens for loaded ads and reports the first one of each ad unit, but only for players marked as
 * new. Init subscribes and fixes that mark in DataStorage; Send checks it, along with a stored
 * flag for the unit.
 */
using Kestova.Ads;

namespace Kestova.Analytics;

/// <summary>Reports the first loaded ad of each unit, for players who have had ads since their first session.</summary>
public sealed class EventAdFirstRequest : AnalyticsEvent
{
    const string EVENT_AD_FIRST = "EVENT_AD_FIRST", NEW_USER_3_6 = "NEW_USER_3_6";
    const int NewPlayer = 0, OldPlayer = 1;

    EventAdFirstRequest(AdImpressionData ad) : base("first_ad_request")
    {
        data["ad_platform"] = ad.platform;
        data["ad_source"] = ad.network;
        data["ad_unit_type"] = ad.format.ToString();
        data["ad_network_placement"] = ad.networkPlacement;
        data["currency"] = ad.currency;
        data["value"] = ad.revenue;
    }

    public static void Init()
    {
        Ads.Ads.onAdLoaded += Send;
        // Decided once and then kept: a player first seen here in session 1 stays new in later
        // sessions, any other stays old.
        if (!DataStorage.HasKey(NEW_USER_3_6)) DataStorage.SetInt(NEW_USER_3_6, ApplicationValues.sessionId == 1 ? NewPlayer : OldPlayer, false);
    }

    static void Send(AdImpressionData ad)
    {
        var key = EVENT_AD_FIRST + ad.adUnit;
        if (DataStorage.GetInt(NEW_USER_3_6, false, NewPlayer) == OldPlayer || DataStorage.GetBool(key, false, false)) return;
        // Marked and saved before sending, so that a run that ends right afterwards doesn't report
        // the unit again.
        DataStorage.SetBool(key, true, false);
        DataStorage.Save(false);
        Analytics.SendEvent(new EventAdFirstRequest(ad));
    }
}
