namespace Kestova.Game.Qa;

/// <summary>Shares every value that the remote configuration has sent.</summary>
public static class QAFirebaseReportTool
{
    const string FIREBASE_NOT_READY = "Firebase is not ready";

    public static string GetReportString() => CloudPlatformHelper.platformApp?.RemoteConfiguration is { } values
        ? string.Concat(values.Keys.Select(key => $"{key} ({values.GetValue(key).Source}):\n{values.GetValue(key).Text}\n\n"))
        : FIREBASE_NOT_READY;

    /// <summary>Copies the report to the clipboard and uploads it.</summary>
    public static string GenerateFirebaseReport()
    {
        var report = Stage.Current.Application.Device.Clipboard = GetReportString();
        ReportUpload.Send(report, "firebase_report", "Firebase Config report");
        return report;
    }
}
