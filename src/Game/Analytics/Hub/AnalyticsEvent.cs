namespace Kestova.Analytics;

/// <summary>An analytics event. Its parameters begin with the common ones: session, level and frame rate.</summary>
public class AnalyticsEvent
{
    public AnalyticsEvent(string name)
    {
        this.name = name;
        Analytics.AddCommonParameters(data);
    }

    public string name { get; }

    public Dictionary<string, object> data { get; } = [];
}

/// <summary>An event that also goes to the attribution service. The sink calls it only with the player's consent.</summary>
public interface IAttributionEvent
{
    void Send();
}

/// <summary>Posts to the attribution service under the token that the settings give for an event's name.</summary>
public static class AttributionEvents
{
    public static void Track(string name, params IReadOnlyList<(string Key, string Value)> parameters) =>
        Outside.Services.Attribution.Track(new(Outside.Services.Settings.Attribution.TokenOf(name)) { Parameters = parameters });
}

/// <summary>An event that the cloud analytics service gets as other events than itself, or not at all.</summary>
public interface ICloudEvents
{
    /// <summary>What is logged, without any common parameter.</summary>
    IEnumerable<(string Name, Dictionary<string, object> Parameters)> ToCloudEvents();
}
