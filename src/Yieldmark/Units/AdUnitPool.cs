/*
 * Drives the loading of one format's units from the mediation's events. LoadAll starts the first
 * loads; after that a hidden ad or a failed display loads the unit again at once, and a failed
 * load goes through the manager's retry scheduler. Each handler updates the pool's state, logs and
 * reports the event, and only then raises it for the game's listeners. Answers to those reports
 * can come back through Patch, which changes units in place. Before the pool is dropped,
 * Unsubscribe has to detach it from the mediation.
 */
namespace Kestova.AdRevenue;

/// <summary>Keeps the enabled units of one format loaded: again after each ad, and after a failure with growing pauses.</summary>
sealed partial class AdUnitPool
{
    readonly YieldmarkAdManager manager;
    readonly YieldmarkAdFormat format;
    readonly IFullscreenAds sdk;
    readonly AdEvents events;

    /// <summary>The failed loads of each unit since its last good one.</summary>
    readonly Dictionary<string, int> retryAttempts = [];

    /// <summary>
    /// What the mediation said at each unit's last good load, possibly null. Entries are not
    /// removed when the ad is shown, so check sdk.IsReady before relying on one.
    /// </summary>
    readonly Dictionary<string, AdInfo?> lastLoaded = [];

    /// <summary>
    /// Each subscription made here needs its counterpart in Unsubscribe, or a discarded pool would
    /// go on handling events.
    /// </summary>
    public AdUnitPool(YieldmarkAdManager manager, YieldmarkAdFormat format, IFullscreenAds sdk, AdEvents events)
    {
        (this.manager, this.format, this.sdk, this.events) = (manager, format, sdk, events);
        sdk.Events.OnAdLoadedEvent += OnLoaded;
        sdk.Events.OnAdLoadFailedEvent += OnLoadFailed;
        sdk.Events.OnAdDisplayedEvent += OnDisplayed;
        sdk.Events.OnAdClickedEvent += OnClicked;
        sdk.Events.OnAdHiddenEvent += OnHidden;
        sdk.Events.OnAdDisplayFailedEvent += OnDisplayFailed;
        sdk.Events.OnAdRevenuePaidEvent += OnRevenuePaid;
        sdk.Events.OnAdReceivedRewardEvent += OnReward;
    }

    /// <summary>
    /// Looked up on each use, so a replaced LocalConfig takes effect at once. The manager must have
    /// set its Session before this is read.
    /// </summary>
    YieldmarkAdTypeConfig Config => manager.Session.Config.LocalConfig[format];

    /// <summary>
    /// Retries already waiting are not touched here; the manager's Dispose cancels them.
    /// </summary>
    public void Unsubscribe()
    {
        sdk.Events.OnAdLoadedEvent -= OnLoaded;
        sdk.Events.OnAdLoadFailedEvent -= OnLoadFailed;
        sdk.Events.OnAdDisplayedEvent -= OnDisplayed;
        sdk.Events.OnAdClickedEvent -= OnClicked;
        sdk.Events.OnAdHiddenEvent -= OnHidden;
        sdk.Events.OnAdDisplayFailedEvent -= OnDisplayFailed;
        sdk.Events.OnAdRevenuePaidEvent -= OnRevenuePaid;
        sdk.Events.OnAdReceivedRewardEvent -= OnReward;
    }

    public void LoadAll()
    {
        foreach (var (id, _) in Config.Units) LoadIfEnabled(id);
    }

    /// <summary>A unit that is switched on loads at once. New parameters of a running one only shape its next load.</summary>
    public void Patch(YieldmarkAdTypeConfig update)
    {
        foreach (var (id, wanted) in update.Units)
        {
            // Ids that the configuration lacks are skipped, so an update cannot add a unit.
            if (Config.AdId.GetValueOrDefault(id) is not { } unit || IsUnchanged(unit, wanted)) continue;
            // Has to be read before the next line overwrites it, as it decides whether the unit
            // was just switched on and needs a load.
            var wasEnabled = unit.Enabled;
            (unit.Enabled, unit.ExtraParameters) = (wanted.Enabled, wanted.ExtraParameters);
            // Intervals explicitly set to null are copied too, which brings back the default
            // delays.
            if (wanted.HasRetryIntervalsSeconds) unit.RetryIntervalsSeconds = wanted.RetryIntervalsSeconds;
            if (!unit.Enabled) continue;
            ApplyExtraParameters(id, unit);
            if (!wasEnabled) sdk.Load(id);
        }
    }

    /// <summary>
    /// Intervals are compared in order, with null equal to empty, and only if the update mentions
    /// them. Parameters are compared as a set of pairs, so their order doesn't matter.
    /// </summary>
    static bool IsUnchanged(YieldmarkAdUnitConfig unit, YieldmarkAdUnitConfig wanted) =>
        unit.Enabled == wanted.Enabled
        && (!wanted.HasRetryIntervalsSeconds || (unit.RetryIntervalsSeconds ?? []).SequenceEqual(wanted.RetryIntervalsSeconds ?? []))
        && unit.ExtraParameters.ToHashSet().SetEquals(wanted.ExtraParameters);

    /// <summary>
    /// Looks the unit up afresh because a retry may run long after it was scheduled, when the unit
    /// may have been disabled.
    /// </summary>
    void LoadIfEnabled(string id)
    {
        if (Config.AdId.GetValueOrDefault(id) is not { Enabled: true } unit) return;
        ApplyExtraParameters(id, unit);
        sdk.Load(id);
    }

    void ApplyExtraParameters(string id, YieldmarkAdUnitConfig unit)
    {
        foreach (var (key, value) in unit.ExtraParameters) sdk.SetExtraParameter(id, key, value);
    }

    void OnLoaded(string id, AdInfo? ad)
    {
        // Both changes come before Record, whose report describes the unit's price and network
        // from lastLoaded. Clearing the count makes the next failure start again at the first
        // delay.
        retryAttempts.Remove(id);
        lastLoaded[id] = ad;
        Record("ad_loaded", $"loaded: {id}, {SourceOf(ad)}", id, ad);
        events.RaiseLoaded(id, ad);
    }

    /// <summary>
    /// With intervals of 5 and 15 seconds, failures in a row wait 5, 15, 15 and so on; without
    /// usable intervals they wait 2, 4, 8 up to 64. A unit that is disabled or not configured is
    /// still counted and reported, but not retried.
    /// </summary>
    void OnLoadFailed(string id, AdError? error)
    {
        var unit = Config.AdId.GetValueOrDefault(id);
        var attempt = retryAttempts[id] = retryAttempts.GetValueOrDefault(id) + 1;
        var delay = YieldmarkRetryScheduler.GetRetryDelay(attempt, unit?.RetryIntervalsSeconds);
        Record("ad_load_failed", $"failed: {id}, error: {error?.Code}, retry in {delay}s", id, error: error);
        events.RaiseLoadFailed(id, error);
        // Enabled is read only now, after the listeners have run, and LoadIfEnabled checks it once
        // more when the delay is over.
        if (unit is { Enabled: true }) manager.Retries.Schedule(delay, () => LoadIfEnabled(id));
    }

    void OnDisplayed(string id, AdInfo? ad)
    {
        Record("ad_displayed", $"displayed: {id}, {SourceOf(ad)}", id, ad);
        events.RaiseDisplayed(id, ad);
    }

    void OnClicked(string id, AdInfo? ad)
    {
        Record("ad_clicked", $"clicked: {id}", id, ad);
        events.RaiseClicked(id, ad);
    }

    void OnHidden(string id, AdInfo? ad)
    {
        Record("ad_hidden", $"hidden: {id}", id, ad);
        events.RaiseHidden(id, ad);
        LoadIfEnabled(id);
    }

    /// <summary>
    /// Loads again without a delay and leaves the retry count alone, since the load itself had
    /// succeeded.
    /// </summary>
    void OnDisplayFailed(string id, AdError? error, AdInfo? ad)
    {
        Record("ad_display_failed", $"failed to display: {id}, error: {error?.Code}", id, ad, error);
        events.RaiseDisplayFailed(id, error, ad);
        LoadIfEnabled(id);
    }

    void OnRevenuePaid(string id, AdInfo? ad)
    {
        Record("ad_revenue_paid", $"revenue paid: {id}, revenue: {ad?.Revenue}", id, ad);
        events.RaiseRevenuePaid(id, ad);
    }

    void OnReward(string id, AdReward reward, AdInfo? ad)
    {
        Record("ad_received_reward", $"received reward: {id}, label: {reward.Label}, amount: {reward.Amount}", id, ad, reward: reward);
        events.RaiseReward(id, reward, ad);
    }

    static string SourceOf(AdInfo? ad) => $"source: {ad?.NetworkName ?? "unknown"}, revenue: {ad?.Revenue ?? -1}";

    /// <summary>Writes an event to the log and reports it to the backend.</summary>
    void Record(string name, string logText, string id, AdInfo? ad = null, AdError? error = null, AdReward reward = default)
    {
        YieldmarkLog.Info($"{format} {logText}");
        // The backend may answer this report with an update, which the manager applies to the
        // units of both formats.
        manager.Report(name, format, id, takesUpdate: true, payload =>
        {
            if (ad is not null) payload.AddAd(ad);
            if (error is not null) payload.AddError(error);
            if (reward.IsValid) payload.AddReward(reward);
        });
    }
}
