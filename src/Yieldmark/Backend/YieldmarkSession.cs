/*
 * Collects what the backend is told about the app, the device and the current run. InitializeAds
 * creates a session, BuildRemoteConfigQueryParams turns it into text pairs for the configuration
 * request, and AddToEventPayload writes much the same facts into an event's JSON. Both take the
 * device entries from one list, so their keys agree. The session id and start time are fixed at
 * construction, while country, memory and the user id are read at each call.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;

namespace Kestova.AdRevenue;

/// <summary>One run of the library, and what each of its requests tells the backend about it.</summary>
sealed class YieldmarkSession(IMaxSdkWrapper sdk, YieldmarkAdConfig config, string? configId, EngineDeviceIdentifierProvider provider)
{
    const string DeviceType = "Desktop";

    public IMaxSdkWrapper Sdk => sdk;

    public YieldmarkAdConfig Config => config;

    public YieldmarkDeviceIdentifiers Identifiers { get; } = new(provider);

    public string SessionId { get; } = Guid.NewGuid().ToString("N");

    public long InitializationTimestamp { get; } = Now;

    /// <summary>
    /// The DateTimeOffset constructor goes by the Kind of the clock's value: one not marked as UTC
    /// would be taken for local time and shift the timestamps.
    /// </summary>
    static long Now => new DateTimeOffset(Stage.Current.Clock.UtcNow).ToUnixTimeMilliseconds();

    static string PlatformName => OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "macos" : "linux";

    /// <summary>
    /// Shifting by 20 divides by 1,048,576, so 8,589,934,592 bytes give 8192. The total is what the
    /// garbage collector may use, not what is free now.
    /// </summary>
    static long MemoryMegabytes => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;

    /// <summary>A desktop names no model; its processor's architecture is the nearest to one.</summary>
    (string Key, string Value)[] Device =>
    [
        ("platform", PlatformName),
        ("package_name", config.PackageName),
        ("app_version", config.AppVersion),
        ("sdk_version", Yieldmark.Version),
        ("os_version", RuntimeInformation.OSDescription),
        ("device_type", DeviceType),
        ("device_model", RuntimeInformation.OSArchitecture.ToString()),
    ];

    public OrderedDictionary<string, string?> BuildRemoteConfigQueryParams(string adFormats)
    {
        OrderedDictionary<string, string?> query = [];
        foreach (var (key, value) in Device) query[key] = value;
        query["ram_available_mb"] = MemoryMegabytes.ToString(CultureInfo.InvariantCulture);
        query["config_id"] = configId;
        query["user_id"] = config.UserId;
        query["session_id"] = SessionId;
        // An unknown country stays in the query as a null value, whereas the event payload sets it
        // through SetUnlessBlank.
        query["mediation_country"] = sdk.CountryCode;
        Identifiers.AddToQueryParams(query);
        query["ad_formats"] = adFormats;
        return query;
    }

    public void AddToEventPayload(JsonObject payload)
    {
        payload.SetUnlessBlank("user_id", config.UserId);
        foreach (var (key, value) in Device) payload[key] = value;
        payload["ram_available_mb"] = MemoryMegabytes;
        payload["event_timestamp"] = Now;
        payload["initialization_timestamp"] = InitializationTimestamp;
        payload["session_id"] = SessionId;
        payload.SetUnlessBlank("mediation_country", sdk.CountryCode);
        Identifiers.AddToEventPayload(payload);
        payload.SetUnlessBlank("config_id", configId);
    }
}
