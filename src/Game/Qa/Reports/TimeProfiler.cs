/*
 * Collects step names with the time since construction, and turns them into a report of how long
 * each step took.
 */
using System.Globalization;
using System.Text;

namespace Kestova.Game.Qa;

/// <summary>Times the steps of something that takes several frames.</summary>
public sealed class TimeProfiler(string name)
{
    readonly double startTime = Stage.Current.Clock.RealTime;
    readonly List<(string Name, double Time)> steps = [];

    double Elapsed => Stage.Current.Clock.RealTime - startTime;

    public void ReportStep(string stepName) => steps.Add((stepName, Elapsed));

    public string GetReport()
    {
        var (report, previous) = (new StringBuilder($"Time Profile Report: {name}\n"), 0d);
        foreach (var (step, time) in steps)
        {
            // Steps reported at 1.2 and 3.0 seconds print as 1.200s and 1.800s.
            report.Append(CultureInfo.CurrentCulture, $"{time - previous:F3}s: {step}\n");
            previous = time;
        }

        // The total ends at the last step; without steps it runs up to this call.
        return report.Append(CultureInfo.CurrentCulture, $"Total time: {(steps.Count > 0 ? previous : Elapsed):F3}s\n").ToString();
    }
}
