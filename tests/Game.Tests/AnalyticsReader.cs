namespace Kestova.Game.Tests;

/// <summary>Keeps what the game reports.</summary>
public sealed class AnalyticsReader : IAnalyticsSystem
{
    public Dictionary<string, object> Parameters { get; } = [];

    public List<string> Events { get; } = [];

    public void AddParameter(string name, object value) => Parameters[name] = value;

    public void SendEvent(string name, IReadOnlyDictionary<string, object> data) => Events.Add(name);

    public void Flush() => Events.Add("flush");
}
