using System.Globalization;

namespace Kestova.Analytics;

/// <summary>The remote rules that sort players by what they have paid. In each list the first match wins.</summary>
public sealed class PDSegmentationConfig
{
    public string version = "";
    public DormantSegmentData[] dormantSegments = [];
    public PercentileSegmentData[] percentileSegments = [];
}

/// <summary>A segment whose formula has one variable, which is measured over the last days.</summary>
public abstract class SegmentData
{
    public string segment_id = "";
    public float days;
    public string boundaries = "";

    public abstract string Type { get; }

    protected abstract string Variable { get; }

    /// <summary>A formula that can't be evaluated is logged and doesn't match.</summary>
    public bool IsUserInSegment()
    {
        if (days < 0) Log.Error(new InfoException($"The days parameter of the {Type} segment is negative for segment_id: {segment_id}"));

        var value = Measure(SegmentationRFM.DaysAgo(days)).ToString("0.00000", CultureInfo.InvariantCulture);
        try
        {
            return Formula.IsTrue(boundaries.Replace(Variable, value, StringComparison.Ordinal));
        }
        catch (FormatException exception)
        {
            DebugEx.LogException(LogModule.Segmentation, exception);
            return false;
        }
    }

    protected abstract float Measure(DateTime windowStart);
}

/// <summary>Judged on the revenue before the window.</summary>
public sealed class DormantSegmentData : SegmentData
{
    public override string Type => "dormant";

    protected override string Variable => "revenue";

    protected override float Measure(DateTime windowStart) =>
        SegmentationRFM.GetPurchasesValuesWithinPeriod(DateTime.MinValue, windowStart).Sum();
}

/// <summary>Judged on a percentile of the purchases inside the window.</summary>
public sealed class PercentileSegmentData : SegmentData
{
    /// <summary>From 0 to 100; anything else counts as the nearer end.</summary>
    public float percentile;

    public override string Type => "percentile";

    protected override string Variable => Type;

    protected override float Measure(DateTime windowStart)
    {
        var values = SegmentationRFM.GetPurchasesValuesWithinPeriod(windowStart, Stage.Current.Clock.UtcNow);
        if (values.Count == 0) return 0;

        values.Sort();
        var index = Math.Clamp(percentile / 100, 0, 1) * (values.Count - 1);
        return float.Lerp(values[(int)index], values[(int)MathF.Ceiling(index)], index - (int)index);
    }
}
