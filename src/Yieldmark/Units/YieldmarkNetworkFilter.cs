/*
 * Matches the networks a caller wants excluded against the free-form names the mediation reports.
 * BuildExclusionSet expands each network into its known names and normalises them; IsExcluded
 * normalises a reported name the same way and looks it up. Both sides must go through Normalize,
 * or differences in case and punctuation would prevent a match.
 */
namespace Kestova.AdRevenue;

/// <summary>
/// A new member also needs an entry in ReportedNamesByNetwork; without one, excluding it has no
/// effect and it has no canonical name.
/// </summary>
public enum YieldmarkAdNetwork
{
    AppLovin,
    AppLovinExchange,
    GoogleAdMob,
    GoogleAdManager,
    UnityAds,
    Moloco,
    Meta,
    Mintegral,
    DtExchange,
    LiftoffMonetize,
    Pangle,
    BidMachine,
    IronSource,
    InMobi,
}

/// <summary>Recognises a network under any of the names and spellings that the mediation reports it by.</summary>
public static class YieldmarkNetworkFilter
{
    /// <summary>The first name is the one that the backend knows.</summary>
    static readonly Dictionary<YieldmarkAdNetwork, string[]> ReportedNamesByNetwork = new()
    {
        [YieldmarkAdNetwork.AppLovin] = ["AppLovin"],
        [YieldmarkAdNetwork.AppLovinExchange] = ["APPLOVIN_EXCHANGE"],
        [YieldmarkAdNetwork.GoogleAdMob] = ["Google AdMob", "admob"],
        [YieldmarkAdNetwork.GoogleAdManager] = ["Google Ad Manager"],
        [YieldmarkAdNetwork.UnityAds] = ["Unity Ads"],
        [YieldmarkAdNetwork.Moloco] = ["Moloco"],
        [YieldmarkAdNetwork.Meta] = ["Facebook", "Meta"],
        [YieldmarkAdNetwork.Mintegral] = ["Mintegral"],
        [YieldmarkAdNetwork.DtExchange] = ["DT Exchange"],
        [YieldmarkAdNetwork.LiftoffMonetize] = ["Liftoff Monetize", "Vungle"],
        [YieldmarkAdNetwork.Pangle] = ["Pangle"],
        [YieldmarkAdNetwork.BidMachine] = ["BidMachine"],
        [YieldmarkAdNetwork.IronSource] = ["ironSource"],
        [YieldmarkAdNetwork.InMobi] = ["InMobi"],
    };

    /// <summary>Only the letters and digits, in lower case; none if there are none.</summary>
    public static string? Normalize(string? name) =>
        string.Concat((name ?? "").Where(char.IsLetterOrDigit)) is { Length: > 0 } kept ? kept.ToLowerInvariant() : null;

    public static string? GetCanonicalName(YieldmarkAdNetwork network) => ReportedNamesByNetwork.GetValueOrDefault(network)?[0];

    /// <summary>
    /// GoogleAdMob gives "googleadmob" and "admob". Null stays null and an empty list gives an
    /// empty set; neither excludes anything.
    /// </summary>
    public static IReadOnlySet<string>? BuildExclusionSet(IEnumerable<YieldmarkAdNetwork>? networks) =>
        networks?.SelectMany(static network => ReportedNamesByNetwork.GetValueOrDefault(network, []))
            .Select(Normalize).OfType<string>().ToHashSet();

    /// <summary>
    /// Whole names must match, so excluding AppLovin does not exclude "APPLOVIN_EXCHANGE". A name
    /// without letters or digits is never excluded.
    /// </summary>
    public static bool IsExcluded(string? networkName, IReadOnlySet<string>? excluded) =>
        excluded is not null && Normalize(networkName) is { } name && excluded.Contains(name);
}
