namespace Kestova.Game.Tests;

/// <summary>Keeps what the game reports.</summary>
public sealed class AnalyticsReader : IAnalyticsSystem
{
    public Dictionary<string, object> Parameters { get; } = [];

    public List<string> Events { get; } = [];

    /// <summary>What the events tell, in the same order.</summary>
    public List<IReadOnlyDictionary<string, object>> Details { get; } = [];

    public void AddParameter(string name, object value) => Parameters[name] = value;

    public void SendEvent(string name, IReadOnlyDictionary<string, object> data)
    {
        Events.Add(name);
        Details.Add(data);
    }

    public void Flush() => SendEvent("flush", new Dictionary<string, object>());
}
