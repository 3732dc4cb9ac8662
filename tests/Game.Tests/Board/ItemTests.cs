/*
 * Checks the catalogue entries behind the board: how variants are created and looked up, what a
 * copy keeps, which price counts and which picture is shown. The cases work on the content pack
 * without a board, so they read item data directly. Orders count from zero while codes and keys
 * count from one, which is why the fourth vegetable is asked for with 3.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class ItemTests : ContentFixture
{
    [Fact]
    public void AVariantIsFoundByItsNameAndKnownByItsItem()
    {
        // The capitals and the doubled space are deliberate: the name is normalised, and the
        // variant is later found as "Locked vg4".
        Assert.True(Pack.CreateItemObjectWithItemCodeWithExtraParams("LOCKED  vg4"));
        Assert.True(Pack.CreateItemObjectWithItemCodeWithExtraParams("Boxed vg4"));

        var plain = Item("vg4");
        var locked = Pack.GetItemObject("vegetable", 3, locked: true, skipBoxed: true)!;
        var boxed = Pack.GetItemObject("vegetable", 3, locked: false, skipBoxed: false)!;

        Assert.Equal("Locked vg4", locked.GetItemCodeWithExtraParams());
        Assert.Equal("Boxed vg4", boxed.GetItemCodeWithExtraParams());
        Assert.Same(locked, Pack.GetItemObjectByItemCodeWithExtraParams("Locked vg4"));
        Assert.Same(plain, Pack.GetItemObject("vegetable", 3, locked: false, skipBoxed: true));
        // A locked variant points back to the data of the plain item, the very same object and not
        // a copy of it.
        Assert.Same(plain.currentItemData, locked.activeData);
        Assert.Equal((3, 3), (locked.currentItemData.Order, boxed.currentItemData.Order));
        Assert.Equal("vegetable4", locked.currentItemData.GetIdKey());
        Assert.True(locked.currentItemData.CompareChainAndOrder(plain.currentItemData));
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("vg4", "[ResourcesPack] Invalid item param: None")]
    [InlineData("Boxed nothing", "[ResourcesPack] Item object not found: nothing")]
    public void AVariantOfNothingIsRefused(string name, string error)
    {
        Assert.False(Pack.CreateItemObjectWithItemCodeWithExtraParams(name));
        Assert.Contains(error, Assert.Single(Errors));
    }

    [Fact]
    public void ACopyIsTheSameItemWithoutWhatOnlyTheCatalogueNeeds()
    {
        var container = Item("fr4").currentItemData;
        var copy = container.Clone();
        Assert.Equal(("fr4", 3, "fridge"), (copy.itemCode, copy.Order, copy.ChainName));
        // The copy shares the list of drops with the catalogue, so changing the list through one
        // changes it for both.
        Assert.Same(container.containerItems, copy.containerItems);
        Assert.Equal((0, null), (copy.startEpisode, copy.itemSpeedUpCostData));
        Assert.Equal(3, copy.chain!.GetItemIndex(copy));

        var locked = Item("fr4").CloneAsLocked().currentItemData;
        // Locking keeps the item's type and clears its gem price and charge data, whereas boxing
        // replaces the type.
        Assert.Equal((ItemType.container, 0, null), (locked.itemType, locked.gemsCost, locked.chargeData));
        Assert.Equal(ItemType.boxed, Item("fr4").CloneAsBoxed().currentItemData.itemType);
    }

    [Fact]
    public void SentPricesReplaceTheOwnOnesOfThatItem()
    {
        ItemData.Init();
        // The id is listed twice and the later entry wins, hence 7 gems. A price of -1 counts as
        // not sent, so the coins fall back to the item's own cost.
        Remote.Send(("items_prices", """[{"id":"vegetable4","gems":1,"coins":2},{"id":"vegetable4","gems":7,"coins":-1}]"""));
        var item = Item("vg4").currentItemData;
        Assert.Equal((7, item.coinsCost), (item.GetCostGems(), item.GetCostCoins()));

        // An empty value withdraws the sent prices, and the item's own cost counts again.
        Remote.Send(("items_prices", ""));
        Assert.Equal(item.gemsCost, item.GetCostGems());
    }

    [Fact]
    public void APictureThatWasNeverFetchedHasAPlaceholder()
    {
        Sprite? shown = null;
        var item = Item("vg4").currentItemData.Clone();
        item.GetSprite(sprite => shown = sprite);
        Assert.Equal("vg4", shown?.Name);

        // No sprite goes by this name, so the callback receives the pack's placeholder and not
        // null.
        item.mainSpriteName = "sent_later";
        item.GetSprite(sprite => shown = sprite);
        Assert.Same(Pack.iconNotReady, shown);

        Item("vg4").CloneAsBoxed().currentItemData.GetSpriteAsset(null, sprite => shown = sprite);
        Assert.Equal("vg4", shown?.Name);
    }

    [Fact]
    public void TheEpisodesChestKeepsItsLastContentsInLaterEpisodes()
    {
        var chest = Item("cstep").currentItemData;
        Assert.Equal("vg2", chest.GetStimulusItems(0)[0].target?.GetItemCode());
        // Both episodes lie past the last list, so they must yield the same object.
        Assert.Same(chest.GetStimulusItems(30), chest.GetStimulusItems(40));
    }
}
