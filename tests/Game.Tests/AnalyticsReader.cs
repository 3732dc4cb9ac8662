namespace Kestova.Game.Tests;

/// <summary>Records the game's analytics events.</summary>
public sealed class AnalyticsReader : IAnalyticsSystem
{
    public Dictionary<string, object> Parameters { get; } = [];

    public List<string> Events { get; } = [];

    /// <summary>The parameters of the events, in the same order.</summary>
    public List<IReadOnlyDictionary<string, object>> Details { get; } = [];

    public void AddParameter(string name, object value) => Parameters[name] = value;

    public void SendEvent(string name, IReadOnlyDictionary<string, object> data)
    {
        Events.Add(name);
        Details.Add(data);
    }

    public void Flush() => SendEvent("flush", new Dictionary<string, object>());
}
