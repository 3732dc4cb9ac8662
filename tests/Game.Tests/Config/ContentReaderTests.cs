/*
 * Tests the reader of the content folder from both sides. The first two tests read the game's real
 * content: it must be free of faults, and a walk through fields, chains and drops must reach the
 * items that players are meant to find. The third writes a small folder full of mistakes and
 * compares the faults reported. Read builds the pack and Check then examines it, both adding to
 * the reader's Faults, so these are looked at after both calls.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Tests;

public sealed class ContentReaderTests : GameFixture
{
    [Fact]
    public void TheGamesOwnContentIsSound()
    {
        var reader = new ContentReader(Stage.Folders.Content);
        var pack = reader.Read();
        reader.Check(pack);
        Assert.Empty(reader.Faults);
        Assert.True(pack.clients.Length >= 5);
        // Seven by nine gives 63 cells, and a 1 for each of them means that the field has no
        // holes.
        Assert.Equal("7;9;" + new string('1', 63), pack.FindField(FieldGroup.CreateSeasons(0))?.GetLayout().ToString());
    }

    /// <summary>Side jobs and workshops bring things of their own, so those aren't found on the way through the seasons. Crates come from the shop.</summary>
    [Fact]
    public void PlayersCanComeByEverything()
    {
        var pack = new ContentReader(Stage.Folders.Content).Read();
        HashSet<string> found = [];
        var tiles = pack.FindField(FieldGroup.CreateSeasons(0))!.tiles;
        // Items still to be followed up. Null stands for a tile without an item and is skipped in
        // the loop.
        var open = new Stack<string?>(["cstep", "xp1", .. tiles.Select(static tile => tile?.itemTileData?.itemCode)]);
        // The first crate is enough, as the loop reaches the later ones by going up the chain.
        foreach (var chain in pack.chainObjects.Where(static chain => chain.title == "chain_crates")) open.Push(chain.GetItemAt(0)!.GetItemCode());
        while (open.TryPop(out var code))
        {
            // Add returns false for an item that was met before, which ends the loop even where
            // items drop each other.
            if (pack.GetItemObjectByCode(code ?? "")?.currentItemData is not { } item || !found.Add(item.itemCode)) continue;
            // Whoever has an item can merge it into the next of its chain. At the chain's end
            // there is none, and the null is skipped.
            open.Push(item.chain?.GetItemAt(item.Order + 1)?.GetItemCode());
            var stimulusItems = (item.stimulusItemsReferences ?? []).SelectMany(static episode => episode.items);
            // Chances play no part here: being listed as a drop is enough to count as found.
            foreach (var drop in (item.containerItemsReferences ?? []).Concat(stimulusItems)) open.Push(drop.itemCode);
        }

        // Comparing codes makes a failure list the items that can't be reached. Locked items
        // aren't asked for.
        Assert.Empty(pack.itemsObjects
            .Select(static item => item.currentItemData)
            .Where(item => item is { locked: false, fieldGroup.Type: not (FieldGroup.FIELD_TYPE_WORKSHOPS or FieldGroup.FIELD_TYPE_SIDEJOBS) }
                && !found.Contains(item.itemCode))
            .Select(static item => item.itemCode));
    }

    [Fact]
    public void EveryFaultNamesItsFileAndEntry()
    {
        ExpectFaults("Item object not found: be2");
        var folder = Path.Combine(Stage.Folders.Data, "content");
        // One item with several mistakes: it waits 5 without speed-up costs, its chances add up to
        // 0.4, and it drops the unknown be9. The chain also names be2, which is defined nowhere.
        Write("items/bees.json", """
            {
              "chains": [{ "chainName": "bees", "itemCodes": ["be1", "be2"] }],
              "items": [
                { "itemCode": "be1", "title": "bee", "mainSpriteName": "bee", "gemsCost": 1, "fieldGroup": { "data": { "type": 1 } }, "itemType": "container",
                  "containerItemsReferences": [{ "itemCode": "be9", "chance": 0.4 }], "chargeData": { "charges": 1, "drops": 1 }, "containerCooldown": 5 }
              ]
            }
            """);
        Write("items/more.json", """{ "items": [{ "itemCode": "be1" }] }""");
        Write("items/torn.json", "{ ");
        // This field is sound and written as tiles, while the meadow below uses cellsData. It has
        // no subtype and is found as the field of season 0.
        Write("fields/by tiles.json", """
            {
              "size": { "x": 1, "y": 2 },
              "fieldGroup": { "data": { "type": 2 } },
              "tiles": [null, { "itemTileData": { "itemCode": "be1", "isLocked": true } }]
            }
            """);
        Write("fields/meadow.json", """{ "fieldGroup": { "type": "common", "subtype": "0" }, "cellsData": [["Boxed be2"]] }""");
        // The second level repeats the id 1, jumps to levelNum 3 and has no orders. Both levels
        // together bring just the pieces 1 and 2 of 36.
        Write("seasons/spring.json", """
            {
              "seasons": [{
                "order": 1, "title": "spring", "carouselArtSprite": "🌷", "challenges": {},
                "episodes": [{
                  "title": "hives", "bgArtSprite": "🐝", "wallpaperArtSprite": "hive",
                  "levels": [
                    {
                      "id": "1", "levelNum": 1, "jigsaw": [1, 2],
                      "goals": [{
                        "id": "a", "npc": "nobody",
                        "targets": [{ "s": "be1", "x": 1 }, { "s": "be8", "x": 1 }], "rewardItems": [{ "s": "coins", "x": 5 }]
                      }]
                    },
                    { "id": "1", "levelNum": 3, "jigsaw": [2] }
                  ]
                }]
              }]
            }
            """);

        var reader = new ContentReader(folder);
        var pack = reader.Read();
        reader.Check(pack);

        // The null tile counts as a cell, not as a hole, hence 11.
        Assert.Equal("1;2;11", pack.FindField(FieldGroup.CreateSeasons(0))?.GetLayout().ToString());
        // Nothing defines a locked be1 as an item. It exists because a tile of the field asks for
        // it.
        Assert.True(pack.HasItemObjectWithItemCodeWithExtraParams("Locked be1"));
        string[] expected =
        [
            "items/more.json: be1 is an item of items/bees.json already.",
            "fields/meadow.json can't be used: Item not found or failed to create: Boxed be2.",
            "items/bees.json: be1 needs a mainSpriteName that is a picture.",
            "items/bees.json: be1 lets players wait, so it needs itemSpeedUpCostData.",
            "items/bees.json: be1 has chances that don't add up to 1.",
            "items/bees.json: be1 names 'be9', which is no item.",
            "items/bees.json: bees names 'be2', which is no item.",
            "items need a consumable at place 0 of the chain energy.",
            "seasons/spring.json: spring hives names the picture 'hive', which doesn't exist.",
            "seasons/spring.json: spring hives has the customer 'nobody' in the order a, whom nobody knows.",
            "seasons/spring.json: spring hives names 'be8' in the order a, which is no item.",
            "seasons/spring.json: spring hives has no orders in the level 1.",
            "seasons/spring.json: spring hives needs each piece from 1 to 36 in one of its levels.",
            "seasons have the id 1 more than once.",
            "seasons need the levelNum 2 for the level 1.",
        ];
        // Intersect keeps the order of Faults, so the expected ones must be present in this order,
        // while further faults are let through.
        Assert.Equal(expected, reader.Faults.Intersect(expected));
        // What follows the colon is the parser's own wording, so just the start is compared.
        Assert.Contains(reader.Faults, static fault => fault.StartsWith("items/torn.json can't be read: ", StringComparison.Ordinal));

        void Write(string file, string text)
        {
            file = Path.Combine(folder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
    }
}
