using System.Text.Json.Nodes;

namespace Kestova.Ads;

/// <summary>Leaves breadcrumbs, so that a crash report shows which unit and network were on the screen.</summary>
public static class AdCrashReport
{
    public enum ReportType
    {
        ad_loading = 1,
        ad_loaded,
        ad_show_start,
        ad_closed,
    }

    public static void AddReport(ReportType reportType, AdImpressionData? impressionData)
    {
        var ad = new JsonObject { ["unit"] = impressionData?.adUnit, ["network"] = impressionData?.network, ["placement"] = impressionData?.networkPlacement };
        Outside.Services.Crashes.AddBreadcrumb(reportType is ReportType.ad_loading ? $"{reportType}" : $"{reportType}: {ad.ToJsonString()}");
    }
}
