using System.Text.Json.Nodes;

namespace Kestova.AdRevenue;

/// <summary>Runs the units of both formats, reports on them, and applies what the backend answers.</summary>
sealed class YieldmarkAdManager : IDisposable
{
    readonly IEventLogger eventLogger;
    bool isLoading, isDisposed;

    /// <param name="interstitialEvents">Where the mediation's events are raised again, once the library has dealt with them.</param>
    public YieldmarkAdManager(YieldmarkSession session, IEventLogger eventLogger, AdEvents interstitialEvents, AdEvents rewardedEvents)
    {
        (Session, this.eventLogger) = (session, eventLogger);
        if (!string.IsNullOrWhiteSpace(session.Config.UserId)) session.Sdk.SetUserId(session.Config.UserId);
        Interstitial = new(this, YieldmarkAdFormat.Interstitial, session.Sdk.Interstitial, interstitialEvents);
        Rewarded = new(this, YieldmarkAdFormat.Rewarded, session.Sdk.Rewarded, rewardedEvents);
    }

    public YieldmarkSession Session { get; }

    public YieldmarkRetryScheduler Retries { get; } = new();

    public AdUnitPool Interstitial { get; }

    public AdUnitPool Rewarded { get; }

    public void StartLoading()
    {
        if (isLoading) return;
        isLoading = true;
        Interstitial.LoadAll();
        Rewarded.LoadAll();
    }

    /// <summary>Changes the units that there are; it never adds or removes one.</summary>
    public void ApplyConfigUpdate(YieldmarkAdUnitsConfig update)
    {
        if (isDisposed) return;
        Interstitial.Patch(update.Interstitial);
        Rewarded.Patch(update.Rewarded);
    }

    /// <summary>Sends an event with the state of all units. A report that fails never keeps an ad from going on.</summary>
    /// <param name="takesUpdate">Whether the backend's answer may change the units.</param>
    public void Report(string name, YieldmarkAdFormat format, string? unit, bool takesUpdate, Action<JsonObject> addDetails) => Log.Guard(
        () =>
        {
            var payload = BuildEventPayload(name, format, unit);
            addDetails(payload);
            eventLogger.LogEvent(payload, takesUpdate ? ApplyConfigUpdate : null);
        },
        "Yieldmark's report");

    public void Dispose()
    {
        isDisposed = true;
        Retries.CancelAll();
        Interstitial.Unsubscribe();
        Rewarded.Unsubscribe();
    }

    JsonObject BuildEventPayload(string name, YieldmarkAdFormat format, string? unit)
    {
        var payload = new JsonObject
        {
            ["event_name"] = name,
            ["ad_type"] = YieldmarkAdUnitsConfig.KeyOf(format),
            ["ad_unit_id"] = unit,
            ["ad_config"] = new JsonObject { ["interstitial"] = Interstitial.DescribeConfig(), ["rewarded"] = Rewarded.DescribeConfig() },
            ["ad_config_status"] = new JsonObject { ["interstitial"] = Interstitial.DescribeStatus(), ["rewarded"] = Rewarded.DescribeStatus() },
        };
        payload.SetUnlessBlank("mediation_country", Session.Sdk.CountryCode);
        return payload;
    }
}
