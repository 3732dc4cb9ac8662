/*
 * Turns a text into an uploaded file whose name and title carry the platform, version and build.
 */
using System.Globalization;

namespace Kestova.Game.Qa;

/// <summary>Names a report after the build and the moment that it comes from.</summary>
static class ReportUpload
{
    const string Product = "CobbleFord";

    /// <summary>
    /// Whatever is neither Windows nor macOS is reported as Linux.
    /// </summary>
    static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static void Send(string text, string filePrefix, string title)
    {
        var (version, build, now) = (ApplicationValues.version, ApplicationValues.buildNumber, Stage.Current.Clock.Now);
        // The invariant culture keeps the name's time stamp the same under any regional calendar
        // or digits.
        Outside.Services.ReportUploader.UploadTextFile(
            text,
            string.Create(CultureInfo.InvariantCulture, $"{filePrefix}_{Product}_{Platform}_v{version}_{build}_{now:yyyyMMdd_HHmmss}.txt"),
            string.Create(CultureInfo.InvariantCulture, $"{title} from QATools for {Product} {Platform} v{version} build {build}"));
    }
}
