/*
 * Keeps a running total of ad revenue in DataStorage and turns it into two step counters, one of
 * ten cents and one of a dollar. SendThresholdEvents adds an impression, stores the new total and
 * compares both steps with those stored last. Only a changed step sends its event, and both events
 * return an empty list for the cloud.
 */
using Kestova.Ads;

namespace Kestova.Analytics;

/// <summary>Adds up what the player's ads have earned, and reports each new ten cents and each new dollar.</summary>
public static class AdRevenueThresholdEventsSender
{
    const string CUMULATIVE_REVENUE = "EventAdRevenueThreshold_CumulativeImpressionRevenue";
    const string THRESHOLD_REVENUE_10CENTS = "EventAdRevenueThreshold_TresholdRevenue";
    const string THRESHOLD_REVENUE_1DOLLAR = "EventAdRevenueThreshold_TresholdRevenue_1usd";

    public static float GetCumulativeRevenue => DataStorage.GetFloat(CUMULATIVE_REVENUE, false, 0);

    public static void SendThresholdEvents(AdImpressionData impression)
    {
        var total = GetCumulativeRevenue + impression.earned;
        DataStorage.SetFloat(CUMULATIVE_REVENUE, total, false);
        // Both casts cut off the fraction. When the total goes from 0.98 to 1.03, the ten-cent
        // step goes from 9 to 10 and the dollar step from 0 to 1, so both events go out.
        var tenCents = (int)(total / 0.1f);
        if (TryStoreStep(THRESHOLD_REVENUE_10CENTS, tenCents)) Analytics.SendEvent(new EventAdRevenueThreshold_10c(tenCents));
        if (TryStoreStep(THRESHOLD_REVENUE_1DOLLAR, (int)total)) Analytics.SendEvent(new EventAdRevenueThreshold_1d());
    }

    static bool TryStoreStep(string key, int step)
    {
        // An impression that jumps several steps still gives one event: from 0.18 to 0.43 the step
        // goes from 1 to 4 and 4 is reported.
        if (step == DataStorage.GetInt(key, false, 0)) return false;
        DataStorage.SetInt(key, step, false);
        return true;
    }
}

/// <summary>Meant for the attribution service; the cloud analytics doesn't get it.</summary>
public sealed class EventAdRevenueThreshold_10c : AnalyticsEvent, IAttributionEvent, ICloudEvents
{
    const string Count = "count_Of_Threshold";

    public EventAdRevenueThreshold_10c(int steps) : base("af_ad_10c_count_an_event") => data[Count] = steps;

    void IAttributionEvent.Send() => AttributionEvents.Track(name, (Count, $"{data[Count]}"));

    IEnumerable<(string Name, Dictionary<string, object> Parameters)> ICloudEvents.ToCloudEvents() => [];
}

public sealed class EventAdRevenueThreshold_1d() : AnalyticsEvent("af_ad_1usd_count_an_event"), ICloudEvents
{
    IEnumerable<(string Name, Dictionary<string, object> Parameters)> ICloudEvents.ToCloudEvents() => [];
}
