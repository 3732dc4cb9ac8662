using System.Globalization;
using System.Runtime.CompilerServices;

namespace Kestova.AdRevenue;

/// <summary>
/// Keeps several ad units of each format loaded, and shows the ready one that pays best. Its backend chooses the units,
/// hears what happens to them, and may tune them in its answers. Everything here belongs to the main thread.
/// </summary>
public static class Yieldmark
{
    public const string Version = "1.1.10";

    static YieldmarkAdManager? manager;

    /// <summary>The start-up whose configuration is on its way.</summary>
    static YieldmarkSession? starting;

    /// <summary>Whether a start-up has begun; the units come later.</summary>
    public static bool IsInitialized { get; private set; }

    public static AdEvents Interstitial { get; } = new();

    public static AdEvents Rewarded { get; } = new();

    /// <param name="adFormats">The formats that the backend is asked for.</param>
    /// <param name="configId">Which of the backend's configurations to use; none for its usual one.</param>
    /// <exception cref="ArgumentException">The configuration contradicts itself. A later call may try again.</exception>
    public static void InitializeAds(
        IMaxSdkWrapper sdk, YieldmarkAdConfig config, IReadOnlyCollection<YieldmarkAdFormat> adFormats, string? configId = null)
    {
        if (config is null) throw new ArgumentNullException(nameof(config), "Config cannot be null.");
        if (adFormats is null) throw new ArgumentNullException(nameof(adFormats), "Pass an empty collection to disable all ad formats.");
        if (!IsInitialized) YieldmarkLog.Info($"Initialized (v{Version})");
        IsInitialized = true;
        if (manager is not null || starting is not null)
        {
            YieldmarkLog.Info("Ads already initialized or initialization in progress.");
            return;
        }

        var formats = SerializeAdFormats(adFormats);
        config.ApplyFallbackIdShortcuts();
        if (config.IsDevelopmentHost) config.ApplyEditorFallbackFormatSelection(adFormats);
        config.ValidateNoNullAdUnitConfigs();
        starting = new(sdk, config, configId, new EngineDeviceIdentifierProvider());
        ResolveConfig(starting, formats);
    }

    /// <returns>Whether there was an ad to show. How it ends is told by <see cref="Interstitial"/>.</returns>
    public static bool ShowBestInterstitial(string? placement, string? customData = null) =>
        EnsureAdManagerInitialized()?.Interstitial.ShowBest(placement, customData) ?? false;

    public static AdInfo? GetBestInterstitialAdInfo() => EnsureAdManagerInitialized()?.Interstitial.GetBestAdInfo();

    public static bool IsInterstitialReady() => EnsureAdManagerInitialized()?.Interstitial.IsReady() ?? false;

    /// <returns>Whether there was an ad to show. How it ends is told by <see cref="Rewarded"/>.</returns>
    public static bool ShowBestRewarded(string? placement, string? customData = null) =>
        EnsureAdManagerInitialized()?.Rewarded.ShowBest(placement, customData) ?? false;

    public static AdInfo? GetBestRewardedAdInfo() => EnsureAdManagerInitialized()?.Rewarded.GetBestAdInfo();

    public static bool IsRewardedReady() => EnsureAdManagerInitialized()?.Rewarded.IsReady() ?? false;

    /// <summary>Stops loading and reporting and drops all listeners, for a game that starts over inside the running program.</summary>
    public static void ResetAll()
    {
        manager?.Dispose();
        (manager, starting, IsInitialized) = (null, null, false);
        Interstitial.UnsubscribeAll();
        Rewarded.UnsubscribeAll();
    }

    static string SerializeAdFormats(IReadOnlyCollection<YieldmarkAdFormat> adFormats) =>
        string.Join(',', adFormats.Distinct().Order().Select(static format => format switch
        {
            YieldmarkAdFormat.Interstitial => "INTERSTITIAL",
            YieldmarkAdFormat.Rewarded => "REWARDED",
            _ => throw new ArgumentOutOfRangeException(nameof(adFormats), format, "Unsupported ad format."),
        }));

    static void ResolveConfig(YieldmarkSession session, string formats)
    {
        var config = session.Config;
        var timeout = config.RemoteConfigTimeoutSeconds > 0 ? config.RemoteConfigTimeoutSeconds : YieldmarkAdConfig.DefaultTimeoutSeconds;
        YieldmarkRemoteConfigFetcher.FetchConfig(config.AddressOf("config"), session.BuildRemoteConfigQueryParams(formats), timeout, fetched =>
        {
            if (starting != session) return;
            starting = null;
            if (fetched is not null) config.LocalConfig = fetched;
            else if (config.AddressOf("config") is not null) YieldmarkLog.Info("Remote config fetch failed. Falling back to local config.");
            StartManager(session);
        });
    }

    static void StartManager(YieldmarkSession session)
    {
        manager = new(session, new YieldmarkEventLogger(session), Interstitial, Rewarded);
        manager.StartLoading();
        YieldmarkLog.Info(
            string.Create(CultureInfo.InvariantCulture, $"Ads initialized with {session.Config.LocalConfig.UnitCount} ad unit(s)"));
    }

    static YieldmarkAdManager? EnsureAdManagerInitialized([CallerMemberName] string operation = "")
    {
        if (manager is null) YieldmarkLog.Info($"Ads not ready. Yieldmark.{operation}() ignored.");
        return manager;
    }
}
