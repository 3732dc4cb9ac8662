using System.Text.Json.Nodes;

namespace Kestova.AdRevenue;

/// <summary>How the backend recognises this installation, and whether the player allows tracking.</summary>
sealed class YieldmarkDeviceIdentifiers(EngineDeviceIdentifierProvider provider)
{
    readonly string? platformDeviceId = NormalizeIdentifier(provider.GetPlatformDeviceId());

    /// <summary>None when the platform doesn't say.</summary>
    public bool? LimitAdTracking { get; private set; } = provider.GetLimitAdTracking();

    public static string? NormalizeIdentifier(string? text) => string.IsNullOrWhiteSpace(text) ? null : text.Trim();

    public void RefreshLimitAdTracking() => LimitAdTracking = provider.GetLimitAdTracking();

    public void AddToQueryParams(IDictionary<string, string?> query)
    {
        RefreshLimitAdTracking();
        query["platform_device_id"] = platformDeviceId;
        if (LimitAdTracking is { } isLimited) query["limit_ad_tracking"] = isLimited ? "true" : "false";
    }

    public void AddToEventPayload(JsonObject payload)
    {
        payload.SetUnlessBlank("platform_device_id", platformDeviceId);
        if (LimitAdTracking is { } isLimited) payload["limit_ad_tracking"] = isLimited;
    }
}

/// <summary>A desktop has neither an advertising id nor a tracking permission, so the library's own id stands in.</summary>
sealed record EngineDeviceIdentifierProvider
{
    public Func<string?> GetPlatformDeviceId { get; init; } = YieldmarkInstallId.GetOrCreate;

    public Func<bool?> GetLimitAdTracking { get; init; } = static () => null;
}

/// <summary>A random id that is made once per installation.</summary>
static class YieldmarkInstallId
{
    const string Key = "com.yieldmark.sdk.install_id";

    public static string GetOrCreate()
    {
        var settings = Stage.Current.Settings;
        if (YieldmarkDeviceIdentifiers.NormalizeIdentifier(settings.GetString(Key)) is { } stored) return stored;
        var id = Guid.NewGuid().ToString();
        settings.SetString(Key, id);
        settings.SaveSoon();
        return id;
    }
}
