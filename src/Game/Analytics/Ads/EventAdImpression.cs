/*
 * Turns one paid ad impression into reports for several receivers. The constructor fills the full
 * set of parameters, and Send passes the event to Analytics. The attribution side builds its own
 * parameter list from the impression, while the cloud side picks subsets of the collected data and
 * adds a variant with multiplied revenue.
 */
using System.Globalization;
using Kestova.Ads;

namespace Kestova.Analytics;

/// <summary>Reports an ad that has earned its revenue.</summary>
public sealed class EventAdImpression : AnalyticsEvent, IAttributionEvent, ICloudEvents
{
    EventAdImpression(AdImpressionData impression) : base("ad_impression")
    {
        this.impression = impression;
        data["source"] = impression.placement;
        data["custom_id"] = impression.id;
        data["ab_group"] = impression.ab;
        data["ad_platform"] = impression.platform;
        data["ad_source"] = impression.network;
        data["ad_unit_name"] = impression.format.ToString();
        data["ad_network_placement"] = impression.networkPlacement;
        data["activity_screen"] = ScreensTracker.interactionsScreen;
        data["currency"] = impression.currency;
        data["value"] = impression.revenue;
    }

    public AdImpressionData impression { get; }

    /// <summary>The placement of the game's last request.</summary>
    public string? source { get; } = AdsManager.lastSource;

    public static void Send(AdImpressionData impression) => Analytics.SendEvent(new EventAdImpression(impression));

    void IAttributionEvent.Send()
    {
        var format = impression.format.ToString();
        // The attribution service gets the impression twice: here as ad revenue, and below as a
        // tracked event with named parameters.
        Outside.Services.Attribution.TrackAdRevenue(new(impression.platform, impression.revenue, impression.currency)
        {
            Network = impression.network,
            Unit = format,
            Placement = impression.placement,
        });
        // The platform goes out as the network name, and the ad's own network as the mediated one.
        // The invariant culture keeps the decimal point the same whatever the device's language.
        List<(string Name, string Value)> parameters =
        [
            ("af_currency", impression.currency),
            ("af_revenue", impression.revenue.ToString("N16", CultureInfo.InvariantCulture)),
            ("af_adrev_ad_type", format),
            ("af_adrev_network_name", impression.platform),
            ("af_adrev_mediated_network_name", impression.network),
            ("af_adrev_placement_id", impression.networkPlacement),
            ("af_adrev_ab_group", impression.ab),
            ("in_game_placement", impression.placement),
        ];
        // The id and the raw string are left out when null or empty, so receivers can't count on
        // these two parameters.
        if (impression.id is { Length: > 0 } id) parameters.Add(("custom_id", id));
        if (impression.raw is { Length: > 0 } raw) parameters.Add(("raw_string", raw));
        AttributionEvents.Track(name, [.. parameters]);
    }

    IEnumerable<(string Name, Dictionary<string, object> Parameters)> ICloudEvents.ToCloudEvents()
    {
        // The first two events share this one dictionary, so a change made to it for one shows in
        // the other.
        var plain = Pick(
            "ad_platform", "ad_source", "ad_unit_name", "currency", "value",
            "activity_screen", "ad_network_placement", "source", "ab_group", "custom_id");
        var scaled = Pick("ad_platform", "ad_source", "ad_unit_name", "currency", "ad_network_placement", "source", "custom_id");
        // With a revenue of 0.02 and a multiplier of 1.5, the value sent is 0.03, and the group
        // 1.5 tells which multiplier was used.
        double multiplier = RevenueEventsMultiplier.GetAdRevenueMultiplier();
        (scaled["value"], scaled["ua_m_group"]) = (impression.revenue * multiplier, multiplier);
        return [(name, plain), ("custom_ad_impression", plain), ("ua_custom_ad_impression", scaled)];
    }

    /// <summary>
    /// Each key must have been set in the constructor, or the lookup throws. The session and level
    /// from the base class aren't picked.
    /// </summary>
    Dictionary<string, object> Pick(params string[] keys) => keys.ToDictionary(static key => key, key => data[key]);
}
