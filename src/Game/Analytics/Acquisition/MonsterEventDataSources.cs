/*
 * Keeps the counters behind the acquisition metrics in DataStorage and turns them into pairs of
 * name and text for the formulas. Init loads the country's coefficients and prepares the keys.
 * AddImpression and TookPartInActivity write their counters and then call
 * MonsterEventTriggerSystem.OnDataChanged, which reads CurrentValues for each formula it tests.
 * New coefficients set off the same evaluation.
 */
using System.Globalization;
using Kestova.Ads;

namespace Kestova.Analytics;

/// <summary>The metrics that the formulas of the <see cref="MonsterEventTriggerSystem"/> may name.</summary>
public static class MonsterEventDataSources
{
    const string InstallDate = "MonsterEventDataSourceEventWindow.installDate";
    const string TookPart = "MonsterEventDataSourceTookPartInActivity.tookPart";
    const string RvRevenueSum = "MonsterEventDataSourceMeanRvAdImpressionValue.rvRevenueSum";
    const string RvRevenueCount = "MonsterEventDataSourceMeanRvAdImpressionValue.rvRevenueCount";
    const string AdsRevenueSum = "MonsterEventDataSourceTotalRevenue.adsRevenueSum";

    /// <summary>
    /// Null before Init and after ResetAll; the default coefficients apply meanwhile.
    /// </summary>
    static MonsterEventGeoCoefficientProvider? country;

    /// <summary>Revenues are divided by the country's coefficients, so that one formula serves all countries.</summary>
    internal static (string Name, string Value)[] CurrentValues
    {
        get
        {
            var (geo, now) = (country?.geoCoefficient ?? GeoCoefficient.defaultCoefficient, Stage.Current.Clock.UtcNow);
            var purchases = SegmentationRFM.iapRevenueTotal;
            // Before the first rewarded video both sum and count are 0, and the lower bound of 1
            // makes the mean 0 instead of NaN.
            var meanVideo = Sum(RvRevenueSum) / Math.Max(1, DataStorage.GetInt(RvRevenueCount, false, 0));
            // The names are replaced in the formula's text in this order, so no name may contain
            // one that stands before it. The event window is in fractional days: 36 hours after
            // the stored date it reads "1.50000".
            return
            [
                ("level_count", Text(ProfileStorage.numLevels, "0")),
                ("session_count", Text(ApplicationValues.sessionId, "0")),
                ("event_window", Text((now - (DataStorage.GetDateTime(InstallDate, false, null) ?? now)).TotalDays)),
                ("took_part_in_activity", DataStorage.GetBool(TookPart, false, false) ? "true" : "false"),
                ("mean_rv_ad_impression_value", Text(meanVideo / geo.meanRvAdImpressionCoefficient)),
                ("iap_revenue", Text(purchases / geo.iapCoefficient, "0.0000")),
                ("total_revenue", Text((purchases + Sum(AdsRevenueSum)) / geo.totalRevenueCoefficient)),
            ];
        }
    }

    /// <summary>Call it whenever the player starts, continues, finishes or claims an activity.</summary>
    public static void TookPartInActivity()
    {
        // Only the first call writes the flag and evaluates the formulas; later ones change
        // nothing.
        if (DataStorage.GetBool(TookPart, false, false)) return;
        DataStorage.SetBool(TookPart, true, false);
        MonsterEventTriggerSystem.OnDataChanged();
    }

    public static void AddImpression(AdImpressionData impression)
    {
        // Rewarded videos alone enter the mean, but other formats still add to the ad total. A
        // rewarded video of 0.02 and another ad of 0.01 leave a count of 1, a video sum of 0.02
        // and a total of 0.03.
        if (impression.format is AdImpressionData.AdFormat.rewarded_video)
        {
            DataStorage.SetInt(RvRevenueCount, DataStorage.GetInt(RvRevenueCount, false, 0) + 1, false);
            DataStorage.SetFloat(RvRevenueSum, Sum(RvRevenueSum) + impression.earned, false);
        }
        DataStorage.SetFloat(AdsRevenueSum, Sum(AdsRevenueSum) + impression.earned, false);
        // Comes after all the writes, so that the formulas see the count and both sums of this
        // impression.
        MonsterEventTriggerSystem.OnDataChanged();
    }

    /// <summary>Names the keys before their first use, so that every cloud save holds them.</summary>
    internal static void Init()
    {
        country = new(MonsterEventGeoCoefficientConfig.Load());
        country.updated += MonsterEventTriggerSystem.OnDataChanged;
        DataStorage.RegisterInt(TookPart, false);
        DataStorage.RegisterInt(RvRevenueCount, false);
        DataStorage.RegisterFloat(RvRevenueSum, false);
        DataStorage.RegisterFloat(AdsRevenueSum, false);
        // Written only while missing, so later starts keep the first date and the event window
        // goes on growing.
        if (DataStorage.GetDateTime(InstallDate, false, null) is null) DataStorage.SetDateTime(InstallDate, Stage.Current.Clock.UtcNow, false);
    }

    /// <summary>
    /// Drops the coefficients only; the stored counters stay.
    /// </summary>
    internal static void ResetAll() => country = null;

    static float Sum(string key) => DataStorage.GetFloat(key, false, 0);

    /// <summary>
    /// The invariant culture keeps the decimal point a dot, whatever the device's language, as the
    /// text becomes part of a formula.
    /// </summary>
    static string Text(double value, string format = "0.00000") => value.ToString(format, CultureInfo.InvariantCulture);
}
