namespace Kestova.Analytics;

/// <summary>Something that happened in the game, with what is worth knowing about it.</summary>
public class AnalyticsEvent(string name)
{
    public string name { get; } = name;

    public Dictionary<string, object> data { get; } = new() { ["session_id"] = Analytics.getSessionId(), ["level_id"] = Analytics.getLevelId() };
}
