/*
 * Copies an ad, an error or a reward into the JSON payload of an event, changing the payload in
 * place. Blank texts leave their key out, while numbers other than the mediated network's error
 * code are written even when they are zero. Errors have a latency key of their own, so an ad and
 * an error can share one payload.
 */
using System.Text.Json.Nodes;

namespace Kestova.AdRevenue;

/// <summary>The members with which an event's report describes the mediation's records.</summary>
static class AdReports
{
    public static void AddAd(this JsonObject payload, AdInfo ad)
    {
        payload.SetUnlessBlank("network_name", ad.NetworkName);
        payload.SetUnlessBlank("creative_id", ad.CreativeId);
        payload.SetUnlessBlank("dsp_name", ad.DspName);
        payload.SetUnlessBlank("placement", ad.Placement);
        payload.SetUnlessBlank("network_placement", ad.NetworkPlacement);
        payload.SetUnlessBlank("revenue_precision", ad.RevenuePrecision);
        payload["latency_millis"] = ad.LatencyMillis;
        // Revenue of 2 is written as 2.0, and one that isn't finite as null.
        payload["revenue"] = ad.Revenue.ToJsonPrice();
    }

    public static void AddError(this JsonObject payload, AdError error)
    {
        payload["error_code"] = (int)error.Code;
        payload.SetUnlessBlank("error_message", error.Message);
        payload["error_latency_millis"] = error.LatencyMillis;
        // The key is absent when there is no network code, so the reserved number never reaches
        // the backend.
        if (error.MediatedNetworkErrorCode != AdError.NoNetworkCode) payload["mediated_network_error_code"] = error.MediatedNetworkErrorCode;
        payload.SetUnlessBlank("mediated_network_error_message", error.MediatedNetworkErrorMessage);
        payload.SetUnlessBlank("ad_load_failure_info", error.LoadFailureInfo);
    }

    public static void AddReward(this JsonObject payload, AdReward reward)
    {
        payload.SetUnlessBlank("reward_label", reward.Label);
        payload["reward_amount"] = reward.Amount;
    }
}
