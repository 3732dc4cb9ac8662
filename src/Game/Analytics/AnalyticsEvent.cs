namespace Kestova.Game.Core;

/// <summary>Something that happened in the game, with what is worth knowing about it.</summary>
/// <param name="gameId">Where the player was.</param>
public abstract class AnalyticsEvent(string name, string sessionId, string gameId)
{
    public string name { get; } = name;

    public Dictionary<string, object> data { get; } = new() { ["session_id"] = sessionId, ["level_id"] = gameId };
}
