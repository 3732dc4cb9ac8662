using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Ads;

/// <summary>Sorts the player by the price of their first rewarded video and the number watched, into a segment such as "rvm02n01".</summary>
public static class AdWaterfallSegmentationManager
{
    const string FIRST_RV_PRICE = "AdWaterfallSegmentationManager.FIRST_RV_PRICE";
    const string RV_COUNTER = "AdWaterfallSegmentationManager.RV_COUNTER";
    const string SEGMENT_NAME = "AdWaterfallSegmentationManager.SEGMENT_NAME";

    /// <summary>Empty before the first video.</summary>
    public static string segmentName => DataStorage.GetString(SEGMENT_NAME, true, "");

    public static void Init()
    {
        Ads.onImpressionSuccess -= UpdateSegment;
        Ads.onImpressionSuccess += UpdateSegment;
    }

    static void UpdateSegment(AdImpressionData impression)
    {
        if (impression.format is not AdImpressionData.AdFormat.rewarded_video) return;

        // Prices are compared per thousand impressions.
        if (!DataStorage.HasKey(FIRST_RV_PRICE) && impression.revenue > 0)
        {
            DataStorage.SetFloat(FIRST_RV_PRICE, (float)(impression.revenue * 1000), true);
        }
        var count = DataStorage.GetInt(RV_COUNTER, true, 0) + 1;
        DataStorage.SetInt(RV_COUNTER, count, true);

        var m = RangeOf(DataStorage.GetFloat(FIRST_RV_PRICE, true, 0), "first_RV_price_ranges", [25, 125, 210]);
        var n = RangeOf(count, "RVs_count_ranges", [10, 100, 500]);
        var name = string.Create(CultureInfo.InvariantCulture, $"{FlexValues.GetString("rv_segment_prefix", "rv")}m{m:00}n{n:00}");
        DataStorage.SetString(SEGMENT_NAME, name, true);
        Log.Info($"### Set segment: {name}");
    }

    /// <summary>The place of the last threshold that the value reaches, counted from 1.</summary>
    static int RangeOf(float value, string key, float[] defaults)
    {
        var thresholds =
            FlexValues.GetObject<float[]>(key, JsonUtil.SerializerMode.FastWithWrapper) is { Length: > 0 } remote ? remote : defaults;
        return Array.FindLastIndex(thresholds, threshold => threshold <= value) + 1;
    }
}
