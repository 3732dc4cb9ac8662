/*
 * Stands in for cloud analytics by appending a line to a local file for each event and user
 * property, as long as consent is given.
 */
namespace Kestova.Services;

/// <summary>Writes what the analytics service would get to "reports/analytics.jsonl". Without consent it writes nothing.</summary>
public sealed class LocalCloudAnalytics : ICloudAnalytics
{
    const string InstanceIdKey = "LocalCloudAnalytics.instanceId";

    string? userId;
    /// <summary>
    /// Starts as false, so whatever comes before SetConsent(true) is dropped, not kept for later.
    /// </summary>
    bool hasConsent;

    public JsonLinesFile File => field ??= new("analytics");

    public async Task<string?> GetAppInstanceId()
    {
        await NetworkDelay.For(0);
        var settings = Stage.Current.Settings;
        // The id is made once and stored, so later calls and runs get the same one.
        if (!settings.Has(InstanceIdKey)) settings.SetString(InstanceIdKey, Guid.NewGuid().ToString("N"));
        return settings.GetString(InstanceIdKey, "");
    }

    public void SetUserId(string userId) => this.userId = userId;

    public void SetUserProperty(string name, string? value)
    {
        if (hasConsent) File.Append(new("user", userId), new("property", name), new("value", value));
    }

    public void SetConsent(bool isGranted) => hasConsent = isGranted;

    public void LogEvent(string name, IReadOnlyDictionary<string, object> parameters)
    {
        if (hasConsent) File.Append(new("event", name), new("parameters", parameters));
    }
}
