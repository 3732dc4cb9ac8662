using System.Text.RegularExpressions;

namespace Kestova.Game.Tests;

/// <summary>Reads the game's sources to keep the lower folders independent of the higher ones.</summary>
public sealed class LayersTests
{
    static readonly string game = FindSources();

    /// <summary>The layers from the bottom. All folders that aren't named here lie between the last two.</summary>
    static readonly string[][] layers = [["Core", "Values", "Content", "Audio"], ["Ui"], [], ["App", "Qa"]];

    /// <summary>Steps of a higher layer that a lower one may call. Reports about events may be sent from everywhere.</summary>
    static readonly string[] open = ["AnalyticsHub", "ApplicationLoader.CheckGDPRAndATT", "AdsManager.onAdSuccess", "AdsManager.onAdFailure"];

    [Fact]
    public void A_lower_folder_uses_no_higher_one()
    {
        var folders = Directory.GetDirectories(game).Select(static folder => Path.GetFileName(folder)).Except(["bin", "obj"]).ToArray();
        var types = folders.ToDictionary(static folder => folder, static folder => Sources(folder).SelectMany(Types).Except(["Analytics"]).ToHashSet());
        var wrong =
            from folder in folders
            from file in Sources(folder)
            let code = Code(file)
            from other in folders
            where Layer(other) > Layer(folder) && Uses(code, other, types[other])
            select $"{Path.GetRelativePath(game, file)} uses {other}";
        Assert.Empty(wrong);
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

    static int Layer(string folder) => Array.FindIndex(layers, layer => layer.Contains(folder)) is >= 0 and var layer ? layer : layers.Length - 2;

    /// <summary>Whether the code names a type of the folder and can see it, by a using or by a name such as <c>Shop.FlashSale</c>.</summary>
    static bool Uses(string code, string folder, HashSet<string> types)
    {
        // The game's global usings have the analytics.
        var isImported = folder is "Analytics" || Regex.IsMatch(code, $@"^using [^;]*\bKestova\.(Game\.)?{folder}\b", RegexOptions.Multiline);
        return Regex.Matches(code, isImported ? @"(?<![\w.])\w+" : $@"(?<=\b{folder}\.)\w+").Any(name => types.Contains(name.Value));
    }

    /// <summary>A file's code without comments, texts and what is open to all.</summary>
    static string Code(string file) => Regex.Replace(File.ReadAllText(file), @"//.*|""(\\.|[^""\\\n])*""|" + string.Join('|', open.Select(Regex.Escape)), "");

    static IEnumerable<string> Types(string file) =>
        from type in Regex.Matches(File.ReadAllText(file), @"^(?:\w+ )*(?:class|struct|interface|enum|record) (\w+)", RegexOptions.Multiline)
        select type.Groups[1].Value;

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
