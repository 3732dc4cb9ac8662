namespace Kestova.AdRevenue;

public enum YieldmarkAdFormat
{
    Interstitial,
    Rewarded,
}

/// <summary>What a game tells the library at its start. The library keeps the object, and changes its <see cref="LocalConfig"/>.</summary>
public sealed class YieldmarkAdConfig
{
    internal const float DefaultTimeoutSeconds = 5;

    /// <summary>The backend's address. Without one, no request is made.</summary>
    public string BaseUrl { get; init; } = "";

    /// <summary>Whether the player allows reports about them now. While they don't, no request is made either.</summary>
    public Func<bool> IsReportingAllowed { get; init; } = static () => true;

    public string PackageName { get; init; } = "";

    public string AppVersion { get; init; } = "";

    public string? UserId { get; set; }

    public float RemoteConfigTimeoutSeconds { get; init; } = DefaultTimeoutSeconds;

    /// <summary>Switches the local units on and off by the formats asked for, which otherwise only the backend does.</summary>
    public bool IsDevelopmentHost { get; init; }

    /// <summary>The units in force.</summary>
    public YieldmarkAdUnitsConfig LocalConfig { get; set; } = new();

    /// <summary>A short way to a <see cref="LocalConfig"/> whose units are all enabled.</summary>
    public IReadOnlyList<string>? FallbackInterstitialIds { get; init; }

    /// <inheritdoc cref="FallbackInterstitialIds"/>
    public IReadOnlyList<string>? FallbackRewardedIds { get; init; }

    internal string? AddressOf(string endpoint) => string.IsNullOrWhiteSpace(BaseUrl) || !IsReportingAllowed() ? null : $"{BaseUrl.TrimEnd('/')}/{endpoint}";
}

/// <summary>The steps that make a caller's configuration ready for use.</summary>
static class YieldmarkAdConfigPreparation
{
    public static void ApplyFallbackIdShortcuts(this YieldmarkAdConfig config)
    {
        var fallback = new YieldmarkAdUnitsConfig { Interstitial = UnitsOf(config.FallbackInterstitialIds), Rewarded = UnitsOf(config.FallbackRewardedIds) };
        if (fallback.UnitCount == 0) return;
        if (config.LocalConfig.UnitCount > 0)
        {
            throw new ArgumentException(
                "fallback_interstitial_ids and fallback_rewarded_ids can only be used when backup config is null.", nameof(config));
        }
        config.LocalConfig = fallback;
    }

    public static void ApplyEditorFallbackFormatSelection(this YieldmarkAdConfig config, IReadOnlyCollection<YieldmarkAdFormat> adFormats)
    {
        foreach (var format in Enum.GetValues<YieldmarkAdFormat>())
        {
            foreach (var (_, unit) in config.LocalConfig[format].Units) unit.Enabled = adFormats.Contains(format);
        }
    }

    public static void ValidateNoNullAdUnitConfigs(this YieldmarkAdConfig config)
    {
        if (!YieldmarkAdUnitsConfigValidator.TryFindNullAdUnitConfig(config.LocalConfig, out var format, out var id)) return;
        throw new ArgumentException($"LocalConfig {format}.ad_id contains null config for ad unit '{id}'.", nameof(config));
    }

    static YieldmarkAdTypeConfig UnitsOf(IReadOnlyList<string>? ids)
    {
        var units = new YieldmarkAdTypeConfig();
        foreach (var id in ids ?? [])
        {
            if (!string.IsNullOrWhiteSpace(id)) units.AdId.TryAdd(id, new());
        }
        return units;
    }
}
