/*
 * Checks that bad remote values cost a player neither progress nor items. Both tests start a
 * healthy game, note the belongings and the items on the board, restart with altered values and
 * compare the notes. One test damages the built-in records and some content files throughout, the
 * other only shortens the season list. The notes are plain strings, so they stay as they were
 * while the game behind them is replaced.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

/// <summary>A player with things to lose, and a server that damages every record among the remote values in the same way.</summary>
public sealed class DamagedValuesTests() : GameFixture(keepsData: true)
{
    static readonly JsonDocumentOptions loose = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Each key is paired with the content file whose text is damaged and sent under it.
    /// </summary>
    static readonly (string Key, string File)[] replaceable =
    [
        ("seasons_config", "seasons/season-1.json"), ("items_config", "items/dairy.json"),
        ("star_level_chests_config", "chests.json"), ("tof_remote_balance_config", "tower-of-fortune.json"),
    ];

    /// <summary>
    /// Reads the storage anew at each access, so a copy has to be taken before the restart.
    /// </summary>
    static string[] Belongings =>
    [
        $"coins {ProfileStorage.numCoins}", $"gems {ProfileStorage.numGems}", $"level {ProfileStorage.numLevels}", $"player level {ProfileStorage.PlayerLevel}",
        .. new[] { StarsChest.NUM_STARS, StarsChest.STAR_CHESTS_OPENED }.Select(static key => $"{key} {DataStorage.GetInt(key, false, 0)}"),
        .. Economy.RewardsBox.GetMainFieldRewards().items.Select(static item => $"in the box: {item.chainName} {item.order}"),
    ];

    /// <summary>
    /// Each damage has to be valid JSON, because it is parsed and put in place of single values.
    /// The record around it stays readable.
    /// </summary>
    [Theory]
    [InlineData("null")]
    [InlineData("2147483647")]
    [InlineData("-1")]
    [InlineData("0")]
    [InlineData("\"x\"")]
    [InlineData("[]")]
    public void CostOnlyThemselves(string damage)
    {
        // Each of them may be refused or not, but every step of the start has to succeed.
        AllowFaults("");
        // The counter is read with 0 as its default, so only another number can show a loss.
        DataStorage.SetInt(StarsChest.STAR_CHESTS_OPENED, 2, false);
        StartGame(new() { Level = 24, OnBoard = true });
        var (belongings, items) = (Belongings, ItemsOnBoard());

        Restart(TimeSpan.FromMinutes(1));
        StartGame(new() { AsShipped = true, Values = Damaged(damage) });
        Host.FastForward(TimeSpan.FromSeconds(5));
        Host.ClosePopups();
        Host.GoToBoard();
        Assert.Equal(items, ItemsOnBoard());
        Host.GoToVillage();
        var tabs = Stage.Root.GetBelow<App.MainScene>()!.parts.Tabs;
        // Visiting each tab makes its screen work with the damaged values. Popups are closed first
        // so that none is left over the tabs.
        for (var tab = TabIds.Shop; tab <= TabIds.Activities; tab++)
        {
            Host.ClosePopups();
            tabs.SetTab(tab);
            Host.FastForward(TimeSpan.FromSeconds(1));
        }

        Assert.Equal(belongings, Belongings);
        // Other errors are tolerated here, since a damaged value may be refused. A line with "
        // failed" is not, unless it starts with SetProfile.
        Assert.DoesNotContain(Errors, static line =>
            line.Contains(" failed", StringComparison.Ordinal) && !line.StartsWith("SetProfile", StringComparison.Ordinal));
    }

    [Fact]
    public void ASeasonThatWasTooShortForAWhileGivesAndTakesNothing()
    {
        AllowFaults("Overfilled levels");
        StartGame(new() { Level = 12, OnBoard = true });
        var (belongings, items) = (Belongings, ItemsOnBoard());
        // The first round cuts the season to one episode. The second removes nothing, as no list
        // is longer than int.MaxValue, and so brings the full season back.
        foreach (var episodes in new[] { 1, int.MaxValue })
        {
            Restart(TimeSpan.FromMinutes(1));
            StartGame(new() { Values = { ["seasons_config"] = FirstSeason(episodes) } });
        }

        Host.GoToBoard();
        Assert.Equal(items, ItemsOnBoard());
        Assert.Equal(belongings, Belongings);
    }

    string FirstSeason(int episodes)
    {
        // The content is parsed leniently, with comments and trailing commas, and written back as
        // strict JSON.
        var text = JsonNode.Parse(File.ReadAllText(Path.Combine(Stage.Folders.Content, "seasons/season-1.json")), null, loose)!;
        var all = text["seasons"]![0]!["episodes"]!.AsArray();
        while (all.Count > episodes) all.RemoveAt(all.Count - 1);
        return text.ToJsonString();
    }

    /// <summary>The built-in records, and the content that a remote value can replace.</summary>
    Dictionary<string, object> Damaged(string damage)
    {
        // Leading white space is cut off so that the first character tells whether the text is a
        // record or a list.
        var records = ValuesContainerDefaultData.Load().entries
            .Select(static entry => (entry.key, Text: (entry.textAssetValue ?? entry.stringValue).TrimStart()));
        var files = replaceable.Select(entry => (entry.Key, Text: File.ReadAllText(Path.Combine(Stage.Folders.Content, entry.File))));
        // Plain values are left out. With the damage -1, {"a":1,"b":[2]} becomes
        // {"a":-1,"b":[-1,-1]}: the list gets one new element in front, and its old one is
        // replaced. ToDictionary throws on a duplicate key, so a key in the replaceable list must
        // not also be a built-in record.
        return records.Where(static record => record.Text is ['{' or '[', ..]).Concat(files)
            .ToDictionary(static record => record.Item1, object (record) => Damage(JsonNode.Parse(record.Text, null, loose), damage)!.ToJsonString());
    }

    /// <summary>Replaces what records and lists hold, and adds an element to each list.</summary>
    static JsonNode? Damage(JsonNode? node, string damage) => node switch
    {
        JsonObject record => new JsonObject(record.Select(member => KeyValuePair.Create(member.Key, Damage(member.Value, damage)))),
        JsonArray list => new JsonArray([JsonNode.Parse(damage), .. list.Select(element => Damage(element, damage))]),
        _ => JsonNode.Parse(damage),
    };

    /// <summary>
    /// Needs the board scene on the stage. The sorting makes the comparison independent of the
    /// order in which the field lists its items.
    /// </summary>
    string[] ItemsOnBoard() =>
    [
        .. Stage.Root.GetBelow<GameplayScene>()!.gameState.fieldItems
            .Select(static item => $"{item.coordinates} {item.GetItemCode()}")
            .Order(),
    ];
}
