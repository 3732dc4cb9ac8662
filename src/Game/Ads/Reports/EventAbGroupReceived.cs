/*
 * Keeps the latest waterfall of each given ad unit and, once all of them have loaded, joins their
 * test names into a group. Init adds one listener to three formats, and its local dictionary lives
 * on in that listener. SendIfChanged compares the group with the stored one, so a restart alone
 * reports nothing again.
 */
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Reports the mediation's A/B groups of the player once all units have loaded, and again whenever they change.</summary>
public sealed class EventAbGroupReceived : AnalyticsEvent
{
    const string GROUP = "EventApplovinTestEnter.group";

    EventAbGroupReceived(string name, string group) : base("applovin_ab_group_received") => (data["ab_name"], data["ab_group"]) = (name, group);

    public static void Init(IReadOnlyList<string> ids)
    {
        Dictionary<string, WaterfallInfo?> loaded = [];
        var sdk = ApplovinHelper.Sdk;
        foreach (var events in new[] { sdk.Rewarded.Events, sdk.Interstitial.Events, sdk.Banners.Events }) events.OnAdLoadedEvent += OnLoaded;

        void OnLoaded(string unit, AdInfo? ad)
        {
            if (!ids.Contains(unit)) return;
            loaded[unit] = ad?.Waterfall;
            // Follows the order of ids, not of loading, so the same tests give the same group.
            if (ids.All(loaded.ContainsKey)) SendIfChanged([.. ids.Select(id => loaded[id])]);
        }
    }

    static void SendIfChanged(WaterfallInfo?[] waterfalls)
    {
        // Test names "B" and none give "B_Control". New waterfall names alone send nothing, since
        // just this group is compared.
        var group = Join(waterfalls.Select(static waterfall => waterfall?.TestName), "Control");
        if (group == DataStorage.GetString(GROUP, true, "")) return;
        AnalyticsHub.SendEvent(new EventAbGroupReceived(Join(waterfalls.Select(static waterfall => waterfall?.Name), "Default"), group));
        DataStorage.SetString(GROUP, group, true);
    }

    static string Join(IEnumerable<string?> names, string ifEmpty) =>
        string.Join('_', names.Select(name => string.IsNullOrEmpty(name) ? ifEmpty : name));
}
