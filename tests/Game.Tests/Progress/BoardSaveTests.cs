/*
 * Checks how the board and the inventory are saved, loaded and repaired. Tests either change a
 * board through the game and look at the stored text, or store a text first and load it. Changes
 * reach the storage only in a later frame, which is why frames pass before a save is inspected.
 * Read gives the board as a line of item codes, in which a dot is an empty cell and # a missing
 * one.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class BoardSaveTests : BoardFixture
{
    /// <summary>
    /// Only the beginning of a key: the id of the season or activity is appended, as in Field +
    /// "31". The inventory's key is used as it stands.
    /// </summary>
    const string Field = "ProfileStorage_GameStateSave";
    const string Inventory = "ProfileStorage_InventorySave";

    [Fact]
    public void AllChangesOfAFrameAreOneWriteInTheNext()
    {
        Load(2, 1);
        Put("vg1", 0, 0);
        Put("L:fr4", 1, 0);
        Game.ItemToInventory(At(0), 7);
        Assert.Equal("", Stored(Field + Season));

        Host.Frames(2);

        // The ids are given out at run time and have to be read from the items. The rest is fixed:
        // the number in an item code is its order plus one, so fr4 is stored as order 3, and the
        // inventory keeps its slot 7 as x.
        var (stored, placed) = (Game.gameStateSave.Inventory[0].id, At(1).id);
        Assert.Equal(
            $$"""{"questIdx":"20","field":[{"id":{{placed}},"order":3,"isLocked":true,"gemsCost":20,"isItBubble":false,"itemType":1,"chainType":0,"chainName":"fridge","coordinates":{"x":1,"y":0},"isFtue":false,"stimulusChestEpisode":0}]}""",
            Stored(Field + Season));
        Assert.Equal(
            $$"""{"list":[{"id":{{stored}},"order":0,"isLocked":false,"gemsCost":3,"isItBubble":false,"itemType":0,"chainType":0,"chainName":"vegetable","coordinates":{"x":7,"y":0},"isFtue":false,"stimulusChestEpisode":0}]}""",
            Stored(Inventory));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(30)]
    public void AFieldIsAsItWasHoweverSoonItIsLeft(int frames)
    {
        // The drop merges the two vg1 into a vg2 at (1, 0) and turns the neighbouring B:fr1 into
        // L:fr1. The vg2 then goes to the inventory, which leaves the first two cells empty. The
        // frame counts leave the field before, around and well after the write that follows.
        Begin("vg1 vg1 B:fr1 / L:vg2 (vg4) #");
        Drop(new(0, 0), new(1, 0));
        Game.ItemToInventory(At(1), 0);
        Game.cells[1, 0]!.SetItem(null);
        var board = Read();

        Host.Frames(frames);
        Load(2, 2, "21");
        Assert.True(Game.isEmpty);
        Assert.Equal(". . / . .", Read());
        Reload();

        Assert.Equal(". . L:fr1 / L:vg2 (vg4) #", board);
        Assert.Equal(board, Read());
        Assert.Equal(["vg2"], Game.InitInventory().Select(static item => item.GetItemCode()));
        Assert.Empty(Errors);

        void Reload()
        {
            // Load builds a full grid, so the hole at (2, 1) has to be made again before the
            // boards can be compared.
            Load(3, 2);
            Game.cells[2, 1] = null;
        }
    }

    /// <summary>
    /// Items are kept wherever possible. Of two in one cell, one moves to a free cell; order 99
    /// falls back to the chain's last, vg7; an empty chain name is made up for by the chainType. A
    /// repeated id is replaced if the items lie in different cells, but the same id in the same
    /// cell counts as one item, except for id 0, where all three survive. Entries without a chain
    /// are removed.
    /// </summary>
    [Theory]
    [InlineData("""{"id":101,"chainName":"vegetable","coordinates":{"x":1,"y":0}},{"id":102,"chainName":"fridge","isLocked":true,"coordinates":{"x":1,"y":0}}""", "vg1 L:fr1 .", "Returned to field cell")]
    [InlineData("""{"id":101,"chainName":"vegetable","order":99}""", "vg7 . .", "Can't get array element order: 99")]
    [InlineData("""{"id":101,"chainName":"vegetable"},{"id":102,"chainName":"","chainType":3,"coordinates":{"x":2,"y":0}}""", "vg1 . to1", null)]
    [InlineData("""{"id":101,"chainName":"vegetable"},{"order":0},null""", "vg1 . .", "Remove broken item from field!")]
    [InlineData("""{"id":101,"chainName":"vegetable"},{"id":101,"chainName":"vegetable","coordinates":{"x":1,"y":0}}""", "vg1 vg1 .", "Duplicate Found! ID: 101 count: 2")]
    [InlineData("""{"id":101,"chainName":"vegetable"},{"id":101,"chainName":"vegetable"}""", "vg1 . .", "Duplicate Found! ID: 101 count: 2")]
    [InlineData("""{"id":0,"chainName":"vegetable"},{"id":0,"chainName":"vegetable"},{"id":0,"chainName":"vegetable"}""", "vg1 vg1 vg1", "Duplicate Found! ID: 0 count: 3")]
    [InlineData("""{"id":101,"chainName":"rewardsBox"},{"id":102,"chainName":"vegetable","coordinates":{"x":1,"y":0}}""", ". vg1 .", null)]
    [InlineData("""{"id":101,"chainName":"fridge","itemType":5,"order":1}""", "B:fr2 . .", null)]
    public void WhatIsWrongWithASaveIsMended(string items, string expected, string? report)
    {
        Store(Field + "31", $$"""{"questIdx":"31","field":[{{items}}]}""");

        Load(3, 1, "31");

        Assert.Equal(expected, Read());
        Assert.Distinct(Game.fieldItems.Select(static item => item.id));
        if (report is null) Assert.Empty(Errors);
        else Assert.Contains(Errors, error => error.Contains(report));
    }

    [Fact]
    public void AnItemOfAnUnknownChainWaitsInTheSaveOfItsActivity()
    {
        Store(Field + "31", """{"questIdx":"31","field":[{"id":101,"chainName":"gone"},{"id":102,"chainName":"vegetable"}]}""");

        Load(1, 1, "31");
        // Gives a rewritten save time to reach the storage, so that the check below would notice
        // if the unknown item had been lost in it.
        Host.Frames(2);

        Assert.Equal("vg1", Read());
        Assert.Equal([101, 102], new GameStateSave("31").GetFieldData().Select(static item => item.id));
        Assert.Single(Errors);
    }

    [Fact]
    public void AnItemThatHasBecomeAnotherKindBeginsAnewOnce()
    {
        Store(Field + "31", """{"questIdx":"31","field":[{"id":101,"chainName":"fridge","order":3,"itemType":3}]}""");
        ContainerDataStorage.SetContainerCharges(101, new() { capacity = 1 });
        Load(1, 1, "31");
        Assert.Equal(((ItemContainer)At(0)).baseChargeData.capacity, Left());

        // The first load threw away the charge of 1, since the saved itemType no longer fits the
        // item, and began with the base charge. The 7 must survive the second load, or the item
        // would be refilled at every start.
        ContainerDataStorage.SetContainerCharges(101, new() { capacity = 7 });
        Load(1, 1, "31");
        Assert.Equal(7, Left());

        int Left() => Assert.IsType<ItemContainer>(At(0)).currentChargeData.capacity;
    }

    [Fact]
    public void WhatFindsNoPlaceOnTheFieldGoesIntoTheRewardsBox()
    {
        ExpectFaults("Out of field bounds", "Multiple items in a one cell");
        Store(Field + "31", """
            {"questIdx":"31","field":[
              {"id":101,"chainName":"vegetable","coordinates":{"x":-1,"y":0}},
              {"id":102,"chainName":"fridge"},
              {"id":103,"chainName":"fridge","order":1}]}
            """);

        // The field has a single cell. Item 102 gets it, while 101 with its impossible x and 103,
        // which wants the same cell, go to the rewards box and leave the field's save.
        Load(1, 1, "31");

        Assert.Single(Game.fieldItems);
        Assert.Equal(["vegetable0", "fridge1"], RewardsBox.GetMainFieldRewards().items.Select(static item => $"{item.chainName}{item.order}"));
        Assert.Equal([102], Game.gameStateSave.field.Select(static item => item.id));
    }

    [Fact]
    public void ASeasonDropsWhatBelongsElsewhereAndKeepsWhatNobodyKnows()
    {
        ExpectFaults("contains incorrect items", "Nobody knows the chain");
        const string Items = """[{"id":101,"chainName":"gone"},{"id":102,"chainName":"vegetable"},{"id":103,"chainName":"sj_table_source"}]""";
        Store(Field + Season, $$"""{"questIdx":"20","field":{{Items}}}""");
        // Turns the ids 101 to 103 into 201 to 203, so that the inventory's items don't count as
        // duplicates of the field's.
        Store(Inventory, $$"""{"list":{{Items.Replace("10", "20")}}}""");
        int[] left = [];
        Game.InventoryUpdated = items => left = [.. items.Select(static item => item.id)];
        Game.SetCells(new Cell?[0, 0]);
        Load(1, 1, "21");

        Game.SetGameStateAndLoadSeasonField(FieldGroup.CreateSeasons(0));

        Assert.Equal("vg1", Read());
        Assert.Equal([101, 102], Game.gameStateSave.field.Select(static item => item.id));
        Assert.Equal([201, 202], left);
    }

    /// <summary>
    /// An empty field alone is no reason to start over: with an item in the inventory the player
    /// may simply have cleared it. It does start over when the inventory is empty too, or when the
    /// field's list held only damaged entries. The inventory survives even then, with a duplicate
    /// reduced to one item.
    /// </summary>
    [Theory]
    [InlineData("[]", "", true)]
    [InlineData("[]", """{"id":201,"chainName":"vegetable"}""", false)]
    [InlineData("[null]", """{"id":201,"chainName":"vegetable"}""", true)]
    [InlineData("""[{"id":{}}]""", """{"id":201,"chainName":"vegetable"},{"id":201,"chainName":"vegetable"}""", true)]
    public void ASeasonStartsOverWhenNothingOrOnlyDamageIsLeft(string field, string stored, bool startsOver)
    {
        AllowFaults("[DataStorage]", "can't be read", "Remove broken item", "Duplicate Found");
        Store(Field + Season, $$"""{"questIdx":"20","field":{{field}}}""");
        Store(Inventory, $$"""{"list":[{{stored}}]}""");

        Game.SetGameStateAndLoadSeasonField(FieldGroup.CreateSeasons(0));
        Host.Frames(2);

        Assert.Equal((startsOver, stored == "" ? 0 : 1), (Game.isEmpty, Game.gameStateSave.Inventory.Count));
    }

    [Theory]
    [InlineData("""{"questIdx":"20","fie""")]
    [InlineData("{}")]
    [InlineData("null")]
    public void AnUnreadableSaveIsPutAsideAndNeverOverwritten(string text)
    {
        AllowFaults("[DataStorage]", "can't be read");
        foreach (var key in (string[])[Field + Season, Inventory])
        {
            Store(key, text);
            Load(1, 1);
            Assert.True(Game.isEmpty);

            Put("vg1", 0, 0);
            Host.Frames(2);

            Assert.False(Game.isEmpty);
            Assert.Equal(text, DataStorage.GetString($"{key}_unreadable1", true, ""));
            // The vg1 placed in this round is saved under the field's key. Without the deletion
            // the round for the inventory would load it and find the board not empty.
            DataStorage.DeleteKey(Field + Season);
        }
    }

    [Fact]
    public void ADeletedFieldStaysDeletedWithAllThatBelongsToItsItems()
    {
        Begin("vg1 (vg4)");
        var id = At(1).id;
        ProfileStorage.SetBubbleTimer(id, 40);
        ContainerDataStorage.SetContainerCharges(id, new());
        Game.gameStateSave.DeleteFieldSave();
        // A write still pending from the board's setup would come through in these frames and
        // bring the field back.
        Host.Frames(2);

        Assert.True(Game.isEmpty);
        Assert.Equal(0, ProfileStorage.GetBubbleTimer(id));
        Assert.Null(ContainerDataStorage.GetContainerCharges(id));
    }

    [Fact]
    public void TheFirstVersionsFieldsMoveToTheirNewNamesOnce()
    {
        Store(Field + "season2", "unread");
        MigratingFieldTypeToFieldGroup.Migrate();
        Assert.Equal("unread", Stored(Field + "season2"));

        const string First = """{"questIdx":"season1","field":[{"id":101,"chainName":"fridge"}]}""";
        Store(Field + "season1", First);
        Store(Field + "season2", "");
        Store(Inventory, """{"list":[{"id":102,"chainName":"fridge"}]}""");
        ProfileStorage.SetTimer(101, "one", "season1");
        ProfileStorage.SetTimer(102, "two", "season2");
        // With a season1 save present the fields move, text unchanged, and season1 becomes 20 and
        // season2 becomes 21. Timers move along, also that of item 102, which lies only in the
        // inventory. The second call must find nothing left to do and must not overwrite the new
        // saves with the emptied old ones.
        MigratingFieldTypeToFieldGroup.Migrate();
        MigratingFieldTypeToFieldGroup.Migrate();

        Assert.Equal((First, "", "", ""), (Stored(Field + "20"), Stored(Field + "21"), Stored(Field + "season1"), Stored(Field + "season2")));
        Assert.Equal(("one", "two"), (ProfileStorage.GetTimer(101, "20"), ProfileStorage.GetTimer(102, "21")));
    }

    static string Stored(string key) => DataStorage.GetString(key, false, "");

    static void Store(string key, string text) => DataStorage.SetString(key, text, false);
}
