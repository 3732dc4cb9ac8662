namespace Kestova.Analytics;

/// <summary>An analytics event with its parameters.</summary>
public class AnalyticsEvent(string name)
{
    public string name { get; } = name;

    public Dictionary<string, object> data { get; } = new() { ["session_id"] = Analytics.getSessionId(), ["level_id"] = Analytics.getLevelId() };
}
