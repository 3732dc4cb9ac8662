using System.Text.RegularExpressions;

namespace Kestova.Game.Tests;

/// <summary>Reads the game's sources to keep the lower folders independent of the features.</summary>
public sealed class LayersTests
{
    static readonly string game = FindSources();

    [Theory]
    [InlineData("Core", "Core Content")]
    [InlineData("Ui", "Ui Core Content Config Audio Analytics")]
    public void A_lower_folder_uses_no_feature(string folder, string allowed)
    {
        // Analytics is a global using, so its hub is looked for by name.
        var features = Directory.GetDirectories(game).Select(Path.GetFileName).Except(allowed.Split(' '));
        var forbidden = string.Join('|', features);
        var use = new Regex($@"Kestova\.(Game\.)?({forbidden})\b" + (allowed.Contains("Analytics") ? "" : @"|\bAnalyticsHub\b"));
        Assert.All(Sources(folder), file => Assert.False(use.IsMatch(File.ReadAllText(file)), $"{folder} must not use a feature"));
    }

    [Fact]
    public void Namespaces_follow_the_top_folders()
    {
        var misplaced =
            from folder in Directory.GetDirectories(game).Select(Path.GetFileName).Except(["bin", "obj"])
            let expected = folder is "Analytics" or "Ads" or "Purchasing" ? $"Kestova.{folder}" : $"Kestova.Game.{folder}"
            from file in Sources(folder)
            where Path.GetFileName(file) != "CobbleFord.cs"
            where !Regex.IsMatch(File.ReadAllText(file), $@"^namespace {expected}[;.]", RegexOptions.Multiline)
            select $"{Path.GetFileName(file)} belongs in {expected}";
        Assert.Empty(misplaced);
    }

    static string[] Sources(string folder) => Directory.GetFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories);

    static string FindSources()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "CobbleFord.slnx")))
        {
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests don't run inside the repository.");
        }

        return Path.Combine(folder, "src", "Game");
    }
}
