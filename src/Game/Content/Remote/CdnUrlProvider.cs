/*
 * Rewrites download addresses to point at the primary or the fallback CDN server. Init reads both
 * servers and assumes that the primary works; ProbeConnection then tests that and may switch to
 * the fallback or turn rewriting off. HasConfig is thus both the sign of a valid configuration and
 * the switch for RewriteUrl. Addresses rewritten before a probe ends are not corrected afterwards.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Content;

/// <summary>
/// Chooses which of two CDN servers to use in this run. The remote values name both; without them addresses are unchanged.
/// </summary>
public static class CdnUrlProvider
{
    const string CONFIG_KEY = "cds_config";
    const double PROBE_TIMEOUT = 10;

    static bool primaryAvailable;
    static string primaryUrl = "";

    public static string FallbackUrl { get; private set; } = "";

    public static bool HasConfig { get; private set; }

    public static string? CurrentUrl => !HasConfig ? null : primaryAvailable ? primaryUrl : FallbackUrl;

    public static void Init()
    {
        // Clears the earlier choice first, so that a missing or incomplete configuration leaves
        // rewriting off.
        ResetAll();

        // Having no servers configured is not an error.
        if (RecordTexts.IsNone(FlexValues.GetString(CONFIG_KEY))) return;
        if (FlexValues.GetObject<CdnConfig>(CONFIG_KEY, JsonUtil.SerializerMode.Fast)
            is not { primary: { Length: > 0 } primary, fallback: { Length: > 0 } fallback })
        {
            DebugEx.LogException(LogModule.CdnUrlProvider, new InfoException("cdn_config is missing or has no primary or fallback URL"));
            return;
        }

        (primaryUrl, FallbackUrl) = (NormalizeUrl(primary), NormalizeUrl(fallback));
        primaryAvailable = HasConfig = true;
        DebugEx.Log(LogModule.CdnUrlProvider, $"Initialized. Primary: {primaryUrl}, Fallback: {FallbackUrl}");
    }

    /// <summary>Finds out which server answers, and turns the choice off when neither does.</summary>
    public static IEnumerator<Wait> ProbeConnection()
    {
        // Being offline says nothing about the servers, so the choice stays as it was.
        if (!HasConfig || Stage.Current.Web.Reachability == Reachability.None) yield break;
        var answers = false;
        yield return Wait.For(SendProbe(primaryUrl, result => answers = result));
        yield return Wait.NextFrame;
        if (answers)
        {
            DebugEx.Log(LogModule.CdnUrlProvider, "Primary CDN probe succeeded");
            yield break;
        }

        // Set before the fallback is probed, so addresses rewritten in the meantime already use
        // the fallback.
        primaryAvailable = false;
        DebugEx.LogWarning(LogModule.CdnUrlProvider, $"Primary CDN probe failed, switching to fallback: {FallbackUrl}");
        if (primaryUrl.Equals(FallbackUrl, StringComparison.OrdinalIgnoreCase))
        {
            DebugEx.LogWarning(LogModule.CdnUrlProvider, "Primary and fallback URLs are identical, skipping fallback probe");
        }
        else
        {
            yield return Wait.For(SendProbe(FallbackUrl, result => answers = result));
            yield return Wait.NextFrame;
            if (answers) DebugEx.Log(LogModule.CdnUrlProvider, $"Fallback CDN warm-up succeeded: {FallbackUrl}");
            else DebugEx.LogWarning(LogModule.CdnUrlProvider, $"Fallback CDN warm-up failed, disabling CDN rewrite: {FallbackUrl}");
        }

        // With identical servers no second probe ran and the failed first result still stands, so
        // rewriting is turned off in that case too.
        HasConfig = answers;
        var addresses = new Dictionary<string, object> { ["primary_url"] = primaryUrl, ["fallback_url"] = FallbackUrl };
        AnalyticsHub.SendEvent("cdn_fallback_switched", addresses);
        if (!answers) AnalyticsHub.SendEvent("cdn_both_unavailable", addresses);
    }

    /// <summary>Rewrites an address for the chosen server by replacing its scheme, host and first folder.</summary>
    public static string RewriteUrl(string address)
    {
        if (CurrentUrl is not { } current) return address;
        // The third slash ends the host and the fourth ends the first folder. The server's part
        // stops before its fourth slash and the address's part starts with its own, so one slash
        // joins them. A server without a first folder has no fourth slash, and addresses then stay
        // unchanged.
        var (end, start) = (IndexOfNthSlash(current, 4), IndexOfNthSlash(address, 4));
        return end < 0 || start < 0 ? address : current[..end] + address[start..];
    }

    /// <summary>Whether two addresses name the same file, be it on different servers.</summary>
    public static bool UrlPathsMatch(string url1, string url2)
    {
        // Ignores scheme, host and first folder, the parts that RewriteUrl replaces, so a pack's
        // record survives a change of server. The rest must match exactly, including case.
        var (start1, start2) = (IndexOfNthSlash(url1, 4), IndexOfNthSlash(url2, 4));
        return url1 == url2 || (start1 >= 0 && start2 >= 0 && url1[start1..] == url2[start2..]);
    }

    /// <summary>The index of the nth slash, counted from 1; -1 if there are fewer.</summary>
    public static int IndexOfNthSlash(string url, int n)
    {
        // In "a/b/c" the second slash is at index 3, and asking for a third gives -1, as does an n
        // of 0.
        var index = -1;
        while (n-- > 0)
        {
            index = url.IndexOf('/', index + 1);
            if (index < 0) break;
        }

        return index;
    }

    internal static void ResetAll()
    {
        primaryAvailable = HasConfig = false;
        primaryUrl = FallbackUrl = "";
    }

    static IEnumerator<Wait> SendProbe(string url, Action<bool> onResult)
    {
        // Asks for the first byte only, so that a probe needs no full download.
        var call = Stage.Current.Web.Send(new(url) { Headers = [("Range", "bytes=0-0")], TimeLimit = PROBE_TIMEOUT });
        yield return Wait.Until(() => call.IsDone);
        onResult(call.Reply!.IsSuccess);
    }

    /// <summary>
    /// The closing slash gives a server address with one folder the fourth slash that RewriteUrl
    /// looks for.
    /// </summary>
    static string NormalizeUrl(string url) => url.EndsWith('/') ? url : url + "/";

    sealed record CdnConfig
    {
        public string primary = "";
        public string fallback = "";
    }
}
