using System.Globalization;
using System.Text.Json.Nodes;

namespace Kestova.AdRevenue;

interface IEventLogger
{
    /// <param name="onConfigUpdated">Gets the units that the backend answers with, if it does.</param>
    void LogEvent(JsonObject eventData, Action<YieldmarkAdUnitsConfig>? onConfigUpdated);
}

/// <summary>Posts each event to the backend. Nobody waits for it, and one that fails is not sent again.</summary>
sealed class YieldmarkEventLogger(YieldmarkSession session) : IEventLogger
{
    const double TimeLimit = 5;

    public void LogEvent(JsonObject eventData, Action<YieldmarkAdUnitsConfig>? onConfigUpdated)
    {
        if (session.Config.AddressOf("event") is not { } address) return;
        session.AddToEventPayload(eventData);
        PostEventAsync(WebRequest.Json(address, eventData.ToJsonString()) with { TimeLimit = TimeLimit }, onConfigUpdated);
    }

    static async void PostEventAsync(WebRequest request, Action<YieldmarkAdUnitsConfig>? onConfigUpdated)
    {
        var reply = await Stage.Current.Web.Send(request);
        if (reply.Status is < 200 or > 299)
        {
            YieldmarkLog.Info($"Event log failed: {(reply.Status > 0 ? $"HTTP {reply.Status}" : reply.Error)}");
        }
        else if (onConfigUpdated is not null && YieldmarkRemoteConfigFetcher.ParseRemoteConfig(reply.Text) is { } update)
        {
            Log.Guard(() => onConfigUpdated(update), "Yieldmark's configuration update");
        }
    }
}

static class JsonObjectExtensions
{
    public static void SetUnlessBlank(this JsonObject json, string key, string? value)
    {
        if (!string.IsNullOrWhiteSpace(value)) json[key] = value;
    }

    /// <summary>The backend tells prices from counts by their decimal point, so zero is "0.0".</summary>
    public static JsonNode? ToJsonPrice(this double value)
    {
        if (!double.IsFinite(value)) return null;
        var text = value.ToString("R", CultureInfo.InvariantCulture);
        return JsonNode.Parse(text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0");
    }
}
