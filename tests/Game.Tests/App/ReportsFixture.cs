using System.Text.Json;

namespace Kestova.Game.Tests;

/// <summary>A game with a disk, and the means to read the reports that it writes there.</summary>
public abstract class ReportsFixture() : GameFixture(keepsData: true)
{
    protected string[] EventNames => [.. Events().Select(static line => line.GetProperty("event").ToString())];

    protected JsonElement[] Report(string name)
    {
        var file = Path.Combine(Stage.Folders.Data, "reports", $"{name}.jsonl");
        return File.Exists(file) ? [.. File.ReadLines(file).Select(static line => JsonElement.Parse(line))] : [];
    }

    /// <summary>The parameters of each event of that name.</summary>
    protected JsonElement[] Events(string name) =>
        [.. Events().Where(line => line.GetProperty("event").ValueEquals(name)).Select(static line => line.GetProperty("parameters"))];

    protected static void Send(string name) => AnalyticsHub.SendEvent(name, new Dictionary<string, object> { ["flag"] = true, ["ratio"] = 0.5f });

    IEnumerable<JsonElement> Events() => Report("analytics").Where(static line => line.TryGetProperty("event", out _));
}
