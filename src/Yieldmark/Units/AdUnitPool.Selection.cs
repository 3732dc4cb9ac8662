/*
 * Picks the unit to show from those the mediation reports ready, and describes the units for the
 * manager's reports. Selection filters the configured units by readiness and excluded networks,
 * then takes the highest revenue remembered in lastLoaded. ShowBest shows that unit and reports
 * the outcome, whether or not there was one. The readiness check goes first because lastLoaded
 * keeps its entry after an ad has been shown.
 */
using System.Text.Json.Nodes;

namespace Kestova.AdRevenue;

/// <summary>The choice among the ready units, and how they look to the backend.</summary>
sealed partial class AdUnitPool
{
    public bool IsReady(IReadOnlyCollection<YieldmarkAdNetwork>? excludedNetworks = null) => GetLoadedAdUnitIds(excludedNetworks).Any();

    /// <summary>The ad that would be shown now.</summary>
    public AdInfo? GetBestAdInfo(IReadOnlyCollection<YieldmarkAdNetwork>? excludedNetworks = null) =>
        SelectHighestRevenueAdUnit(excludedNetworks) is { } id ? lastLoaded.GetValueOrDefault(id) ?? new(id) : null;

    /// <returns>Whether there was an ad to show.</returns>
    public bool ShowBest(string? placement, string? customData, IReadOnlyCollection<YieldmarkAdNetwork>? excludedNetworks = null)
    {
        // Chosen once, so that the ad shown and the ad reported are the same even if readiness
        // changes in between.
        var id = SelectHighestRevenueAdUnit(excludedNetworks);
        if (id is not null)
        {
            manager.Session.Identifiers.RefreshLimitAdTracking();
            sdk.Show(id, placement, customData);
        }
        // Success here means that Show was called; OnDisplayed and OnDisplayFailed tell how it
        // went. The answer to this report may not change the units.
        manager.Report(id is null ? "ad_show_failed" : "ad_show_succeeded", format, id, takesUpdate: false, payload =>
        {
            // Asking again without exclusions tells the two failures apart: if a unit is ready
            // after all, only the exclusions ruled it out.
            if (id is null) payload["failure_reason"] = IsReady() ? "all_candidates_excluded" : "ad_not_ready";
            else if (RevenueOf(id) is { } revenue) payload["selected_revenue"] = revenue.ToJsonPrice();

            JsonArray names = [.. (excludedNetworks ?? []).Select(YieldmarkNetworkFilter.GetCanonicalName).OfType<string>().Distinct()];
            if (names.Count > 0) payload["excluded_networks"] = names;
        });
        return id is not null;
    }

    public JsonObject DescribeConfig() =>
        new() { ["ad_id"] = Describe(static (_, unit) => new() { ["enabled"] = unit.Enabled, ["extra_parameters"] = ParametersOf(unit) }) };

    public JsonObject DescribeStatus() => Describe((id, unit) =>
    {
        // Price, creative and network are given only while the unit is ready, since lastLoaded may
        // still describe an ad already shown.
        var isLoaded = sdk.IsReady(id);
        var ad = isLoaded ? lastLoaded.GetValueOrDefault(id) : null;
        return new()
        {
            ["enabled"] = unit.Enabled,
            ["is_loaded"] = isLoaded,
            ["extra_parameters"] = ParametersOf(unit),
            ["price"] = isLoaded ? RevenueOf(id)?.ToJsonPrice() : null,
            ["creative_id"] = string.IsNullOrWhiteSpace(ad?.CreativeId) ? null : ad.CreativeId,
            ["network_name"] = string.IsNullOrWhiteSpace(ad?.NetworkName) ? null : ad.NetworkName,
        };
    });

    /// <summary>
    /// Disabled units are not filtered out, so an ad they still hold can be shown. A unit whose
    /// network is unknown passes any exclusion. The sequence is lazy and asks the mediation anew
    /// each time it is enumerated.
    /// </summary>
    IEnumerable<string> GetLoadedAdUnitIds(IReadOnlyCollection<YieldmarkAdNetwork>? excludedNetworks)
    {
        var excluded = YieldmarkNetworkFilter.BuildExclusionSet(excludedNetworks);
        return Config.Units
            .Select(static entry => entry.Id)
            .Where(id => sdk.IsReady(id) && !YieldmarkNetworkFilter.IsExcluded(lastLoaded.GetValueOrDefault(id)?.NetworkName, excluded));
    }

    /// <summary>Any price beats none, and the earlier unit wins among equals.</summary>
    string? SelectHighestRevenueAdUnit(IReadOnlyCollection<YieldmarkAdNetwork>? excludedNetworks) =>
        GetLoadedAdUnitIds(excludedNetworks).MaxBy(id => RevenueOf(id) ?? -1);

    /// <summary>
    /// A missing or negative revenue becomes null, which selection ranks as -1. Revenues of none, 0
    /// and 0.02 thus rank as -1, 0 and 0.02, and a free ad still beats an unpriced one.
    /// </summary>
    double? RevenueOf(string id) => lastLoaded.GetValueOrDefault(id) is { Revenue: >= 0 } ad ? ad.Revenue : null;

    JsonObject Describe(Func<string, YieldmarkAdUnitConfig, JsonObject> describe) =>
        new(Config.Units.Select(entry => KeyValuePair.Create<string, JsonNode?>(entry.Id, describe(entry.Id, entry.Unit))));

    /// <summary>
    /// Builds new nodes on each call because a JSON node can have only one parent, and one payload
    /// holds these parameters under both the config and the status.
    /// </summary>
    static JsonObject ParametersOf(YieldmarkAdUnitConfig unit) =>
        new(unit.ExtraParameters.Select(static parameter => KeyValuePair.Create<string, JsonNode?>(parameter.Key, parameter.Value)));
}
