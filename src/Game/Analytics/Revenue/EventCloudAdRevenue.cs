using Kestova.Ads;
using Kestova.Game.Platform;
using Kestova.Game.Values;

namespace Kestova.Analytics;

/// <summary>Posts one event straight to the cloud analytics for every few cents that the player's ads have earned.</summary>
public static class EventCloudAdRevenue
{
    const string RemainderKey = "EventFirebaseAdRevenue_cumulative_revenue";

    /// <summary>The revenue comes from outside, and one ad mustn't flood the service.</summary>
    const int MaxEvents = 1000;

    public static void TrySend(AdImpressionData impression)
    {
        var cents = FlexValues.GetLong("ua_ad_revenue_Nc_count_value");
        if (cents < 1 || !float.IsFinite(impression.earned)) return;

        var stored = DataStorage.GetFloat(RemainderKey, false, 0);
        var (revenue, threshold) = ((float.IsFinite(stored) ? stored : 0) + impression.earned, cents * 0.01f);
        var rest = revenue % threshold;
        for (var left = Math.Min(MaxEvents, ((revenue - rest) / threshold).RoundToInt()); left > 0; left--) Post($"ad_{cents}c_count");
        DataStorage.SetFloat(RemainderKey, rest, false);
        DataStorage.Save(false);
    }

    static void Post(string name)
    {
        if (GDPR.state is not GDPR.State.Accepted) return;

        if (CloudPlatformHelper.isReady) Outside.Services.Analytics.LogEvent(name, new Dictionary<string, object>());
        else Log.Warning("Event skipped");
    }
}
