/*
 * Covers content that reaches the game from afar: a catalogue with new items and chains, and the
 * filling of the episodes chest. A sent catalogue may add items but not alter or move those the
 * game has, and one that can't be used must leave no trace. The tests send a text through Remote
 * and then look at Pack, the items and the logged errors.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class RemoteCatalogueTests : ContentFixture
{
    /// <summary>
    /// Mixes sound entries with doubtful ones: a chain place and a drop that name no item, and a
    /// price for vg1, which the game has already.
    /// </summary>
    const string Catalogue = """
        {
          "version": "2.1",
          "chains": [{ "chainName": "honey", "title": "chain_honey", "infoPopupDescription": "Descriptive", "itemCodes": ["ho1", "unknown", "ho3"] }],
          "items": [
            { "itemCode": "ho1", "itemType": "container", "fieldGroup": { "data": { "type": 2, "subtype": 1 } }, "chargeData": { "charges": 2, "drops": 5 },
              "containerItemsReferences": [{ "itemCode": "ho3", "chance": 0.5 }, { "itemCode": "nobody", "chance": 0.5 }],
              "bubbleConfigData": { "chance": 0.5, "costToUnlock": 3 }, "itemSpeedUpCostData": { "unlockCost": 8 } },
            { "itemCode": "ho3" },
            { "itemCode": "vg1", "coinsCost": 1000 }
          ]
        }
        """;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BringsWhatTheGameDoesntHave(bool isCompressed)
    {
        // The field asks for a boxed ho3 before that item is known. The wish is kept and met once
        // the catalogue arrives.
        Pack.FillExtraItemsToCreate(new() { size = new() { x = 1, y = 1 }, tiles = [new() { itemTileData = new() { itemCode = "ho3", isBoxed = true } }] });
        Assert.False(Pack.HasItemObjectWithItemCodeWithExtraParams("Boxed ho3"));

        // The plain text starts with spaces, so telling it from a compressed one must not depend
        // on its very first character.
        Remote.Send(("items_config", isCompressed ? StringCompression.Compress(Catalogue) : $"  {Catalogue}"));

        Assert.True(Pack.itemConfig.IsLoaded);
        var item = Item("ho1").currentItemData;
        Assert.Equal((ItemType.container, 2, 5), (item.itemType, item.chargeData!.charges, item.chargeData.capacity));
        // The unknown drop keeps its place in the list, with no target.
        Assert.Equal([Item("ho3"), null], item.containerItems!.Select(static drop => drop.target));
        Assert.Contains("items_config: ho1 names 'nobody', which is no item.", Warnings);
        // The unknown code also holds its place in the chain, so ho3 has order 2 and not 1. That
        // gap is why the first item can't be merged.
        Assert.Equal(("honey", 2), (Pack.GetChainNameByItemCode("ho3"), Pack.GetChainOrderByItemCode("ho3")));
        Assert.False(item.chain!.CanMerge(0));
        Assert.Equal(3, Pack.bubblesConfig.GetConfig("ho1")!.DCost.cost);
        Assert.Equal(8, Pack.speedUpCostsConfig.currentConfig.GetCostData(0, "honey").unlockCost);
        Assert.True(Pack.HasItemObjectWithItemCodeWithExtraParams("Boxed ho3"));
        // The 1000 from the catalogue is ignored, as the game's own item wins.
        Assert.Equal(0, Item("vg1").currentItemData.coinsCost);

        var count = Pack.runtimeItemObjects.Length;
        // Raises an update with the same values, which must not create the items a second time.
        Remote.Send();
        Assert.Equal(count, Pack.runtimeItemObjects.Length);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// An empty text and an empty list of chains pass without an error. An unknown item type, a
    /// container without contents, a code listed twice in a chain and a text that is no JSON cost
    /// one error each.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("""{"items":[{"itemCode":"ho1"}],"chains":[]}""", 0)]
    [InlineData("""{"items":[{"itemCode":"ho1","itemType":"beehive"}],"chains":[{"chainName":"honey"}]}""", 1)]
    [InlineData("""{"items":[{"itemCode":"ho1","itemType":"container"}],"chains":[{"chainName":"honey","itemCodes":["ho1"]}]}""", 1)]
    [InlineData("""{"items":[{"itemCode":"ho1"}],"chains":[{"chainName":"honey","itemCodes":["ho1","ho1"]}]}""", 1)]
    [InlineData("no catalogue", 1)]
    public void OneThatCantBeUsedChangesNothing(string text, int errors)
    {
        Remote.Send(("items_config", text));
        Assert.False(Pack.itemConfig.IsLoaded);
        Assert.Null(Pack.GetItemObjectByCode("ho1"));
        Assert.Equal(errors, Errors.Count());
    }

    [Fact]
    public void TakesNoItemOutOfItsChain()
    {
        Remote.Send(("items_config", Catalogue.Replace("unknown", "vg2")));
        // The place meant for vg2 stays empty instead of closing up, so ho3 doesn't move.
        Assert.Equal(["ho1", null, "ho3"], Item("ho1").currentItemData.chain!.currentItems.Select(static item => item?.GetItemCode()));
        Assert.Equal(("vegetable", 1), (Pack.GetChainNameByItemCode("vg2"), Item("vg2").currentItemData.Order));
        Assert.Contains("vg2 into the chain honey", Assert.Single(Errors));
    }

    [Fact]
    public void TheEpisodesChestIsFilledFromAfar()
    {
        const string contents = """
            {"timeToUnlockMinutes":2,"capacity":4,"charges":1,"episodes":[
              {"items":[{"itemCode":"vg1","chance":1},{"itemCode":"vg2","chance":0}]},
              {},
              {"items":[{"itemCode":"nobody","chance":1}]}]}
            """;
        // Fetched before the Send, so the test also shows that the existing item is changed in
        // place.
        var chest = Item("cstep").currentItemData;
        Remote.Send(("stimulus_chest_remote_config", contents));
        // Two minutes become 120 seconds.
        Assert.Equal((120f, 4), (chest.timeToUnlock, chest.chargeData!.capacity));
        // The drop with chance 0 is left out of the first episode, the second has no items, and
        // the third loses its unknown one. An episode left empty still keeps its place.
        Assert.Equal([1, 0, 0], chest.stimulusItems!.Select(static episode => episode.itemsList.Count));
        // Episodes count from 0 in this message, so 2 is the third.
        Assert.Contains("[ResourcesPack] Stimulus item not found: 'nobody' in episode 2", Assert.Single(Errors));
    }
}
