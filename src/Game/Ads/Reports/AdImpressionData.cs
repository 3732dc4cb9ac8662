using System.Text.Json.Nodes;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>One event of an ad, as the reports know it.</summary>
public sealed class AdImpressionData(AdInfo adInfo)
{
    public const string Platform = "ApplovinMax";

    /// <summary>Reports and the remote value "ad_formats_config" use these names.</summary>
    public enum AdFormat
    {
        Unknown,
        rewarded_video,
        interstitial,
        banner,
    }

    public string platform { get; } = Platform;

    /// <summary>The mediation's A/B test.</summary>
    public string ab { get; } = adInfo.Waterfall?.TestName is { Length: > 0 } test ? test : "unknown";

    public string network => adInfo.NetworkName ?? "";

    public string adUnit => adInfo.AdUnitId;

    public AdFormat format { get; } = FormatOf(adInfo.Format);

    public string networkPlacement => adInfo.NetworkPlacement ?? "";

    public string currency { get; } = "USD";

    /// <summary>Negative when the network has named no price.</summary>
    public double revenue => adInfo.Revenue;

    /// <summary>The revenue as it counts in sums, where an ad without a price takes nothing away.</summary>
    public float earned => (float)Math.Max(0, revenue);

    /// <summary>All that the mediation has said, as JSON.</summary>
    public string raw => field ??= Describe();

    public string id { get; } = Guid.NewGuid().ToString();

    public string placement => adInfo.Placement ?? "";

    static AdFormat FormatOf(string? text)
    {
        var format = text switch
        {
            AdInfo.RewardedFormat => AdFormat.rewarded_video,
            AdInfo.InterstitialFormat => AdFormat.interstitial,
            AdInfo.BannerFormat => AdFormat.banner,
            _ => AdFormat.Unknown,
        };
        if (format is AdFormat.Unknown) Log.Error($"Applovin ad format not implemented: {text}");
        return format;
    }

    string Describe()
    {
        var json = new JsonObject
        {
            ["adUnitId"] = adInfo.AdUnitId,
            ["adFormat"] = adInfo.Format,
            ["networkName"] = adInfo.NetworkName,
            [nameof(networkPlacement)] = adInfo.NetworkPlacement,
            ["creativeId"] = adInfo.CreativeId,
            [nameof(placement)] = adInfo.Placement,
            [nameof(revenue)] = adInfo.Revenue,
            ["revenuePrecision"] = adInfo.RevenuePrecision,
            ["dspName"] = adInfo.DspName,
        };
        if (adInfo.Waterfall is { } waterfall)
        {
            json["waterfallInfo"] =
                new JsonObject { ["name"] = waterfall.Name, ["testName"] = waterfall.TestName, ["latency"] = waterfall.LatencyMillis };
        }
        return json.ToJsonString();
    }
}
