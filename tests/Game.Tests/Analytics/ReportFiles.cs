using System.Text.Json;

namespace Kestova.Game.Tests;

/// <summary>Reads the reports that the game has written to its data folder.</summary>
public static class ReportFiles
{
    public static JsonElement[] Report(this Stage stage, string name)
    {
        var file = Path.Combine(stage.Folders.Data, "reports", $"{name}.jsonl");
        return File.Exists(file) ? [.. File.ReadLines(file).Select(static line => JsonElement.Parse(line))] : [];
    }

    public static string[] EventNames(this Stage stage) => [.. stage.Events().Select(static line => line.GetProperty("event").ToString())];

    /// <summary>The parameters of each event of that name.</summary>
    public static JsonElement[] Events(this Stage stage, string name) =>
        [.. stage.Events().Where(line => line.GetProperty("event").ValueEquals(name)).Select(static line => line.GetProperty("parameters"))];

    static IEnumerable<JsonElement> Events(this Stage stage) => stage.Report("analytics").Where(static line => line.TryGetProperty("event", out _));
}
