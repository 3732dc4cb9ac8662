/*
 * Checks the shipped texts from two sides. The first test reads each CSV file in the texts folder
 * and compares the texts of a row with the row's first text. The second gathers the keys that
 * items, chains, seasons and the string literals of the game's assembly use, and looks them up in
 * the default localization table. Both meet in the key: a new literal shaped like an interface key
 * needs a row in the texts.
 */
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Kestova.Game.Content;

namespace Kestova.Game.Tests;

/// <summary>The texts that the game comes with, in all languages.</summary>
public sealed partial class TextsTests : ContentFixture
{
    /// <summary>
    /// Literals that match KeyOfInterface but are left out of the lookup. A new literal of that
    /// shape which is no text key must be added here, or EveryKeyHasAText fails.
    /// </summary>
    static readonly string[] otherNames = ["ui_first_used_outside_ftue", "ui_id", "ui_reskin_config"];

    protected override bool HasShippedSeasons => true;

    [Fact]
    public void EveryTranslationIsWhole()
    {
        var faults = new List<string>();
        // One set serves all the files, so a key repeated in a second file is found too.
        var keys = new HashSet<string>();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(Stage.Folders.Content, "texts")))
        {
            var rows = CsvToJson.ParseCSV(File.ReadAllText(file), ',');
            foreach (var row in rows.Skip(1))
            {
                var key = row[0];
                if (!keys.Add(key)) faults.Add($"{key} is there twice.");
                // A row holds either a key with a single text, or a cell for each column of the
                // header row.
                if (row.Length != 2 && row.Length != rows[0].Length) faults.Add($"{key} has {row.Length - 1} texts.");
                // The first text is the measure for the others. At column 1 it is compared with
                // itself, so there only the check for emptiness can fail.
                var places = PlacesIn(row[1]);
                for (var at = 1; at < row.Length; at++)
                {
                    if (row[at].Length == 0 || PlacesIn(row[at]) != places) faults.Add($"{key} lacks something in {rows[0][at]}: '{row[at]}'.");
                }
            }
        }

        Assert.Empty(faults);
    }

    [Fact]
    public void EveryKeyHasAText()
    {
        var seasons = Pack.builtInSeasons.seasons ?? [];
        string?[] keys =
        [
            .. Pack.itemsObjects.SelectMany(static item => new[] { item.currentItemData.title, item.currentItemData.description }),
            .. Pack.chainObjects.Select(static chain => chain.title),
            .. seasons.Select(static season => season.title),
            .. seasons.SelectMany(static season => season.episodes ?? []).Select(static episode => episode.title),
            .. WordsInCode().Where(static word => KeyOfInterface().IsMatch(word)).Except(otherNames),
        ];
        var table = LocalizationTable.Read(Pack.localizationTableDefault);
        Assert.DoesNotContain(keys, key => string.IsNullOrEmpty(table.Find(key ?? "", "ar")));
    }

    /// <summary>Returns a text's placeholders and tags, independent of their order.</summary>
    static string PlacesIn(string text) => string.Join(' ', Place().Matches(text).Select(static match => match.Value).Order(StringComparer.Ordinal));

    /// <summary>
    /// Walks the assembly's heap of user strings, which holds the literals that method bodies load.
    /// A key put together at run time shows up just as its fragments. The reader stays open until
    /// the enumeration ends.
    /// </summary>
    static IEnumerable<string> WordsInCode()
    {
        using var program = new PEReader(File.OpenRead(typeof(MergeLocalization).Assembly.Location));
        var code = program.GetMetadataReader();
        for (var word = code.GetNextHandle(default(UserStringHandle)); !word.IsNil; word = code.GetNextHandle(word)) yield return code.GetUserString(word);
    }

    /// <summary>
    /// Finds {0} as well as &lt;b&gt;. PlacesIn sorts the matches, so "{1} {0}" equals "{0} {1}",
    /// but "{0} {0}" differs from "{0}".
    /// </summary>
    [GeneratedRegex(@"\{\d+\}|<[^>]+>")]
    private static partial Regex Place();

    /// <summary>
    /// The last character must be a letter or digit, so a fragment such as "ui_shop_" is not taken
    /// for a key.
    /// </summary>
    [GeneratedRegex("^(ui|restore_purchases(?!_tapped))_[a-z0-9_]*[a-z0-9]$")]
    private static partial Regex KeyOfInterface();
}
