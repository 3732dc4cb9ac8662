using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Analytics;

/// <summary>Hands the errors of the engine's log to the crash reporter while the player agrees. It carries no events.</summary>
public sealed class ASEngineAnalytics(ICrashReporter reporter) : IAnalyticsSystem, IDisposable
{
    public void Init(string userId)
    {
        reporter.UserId = userId;
        Log.Written += Report;
    }

    public void OnConsentStateChanged(GDPR.State state) =>
        reporter.IsEnabled = state is GDPR.State.Accepted && !PerformanceController.lowPerformanceMode;

    public void Reset() => reporter.UserId = Analytics.getUserId();

    public void Dispose() => Log.Written -= Report;

    void Report(LogLine line)
    {
        if (line.Level is LogLevel.Error) reporter.Report(line.Text, line.Exception);
    }
}
