/*
 * Checks what a drop on the board does: move, swap, merge, use of a booster, or refusal. Boards
 * are written as text, one code per cell, and read back the same way after the drop. Told gathers
 * additions, merges and alerts in the order they happen, so a test can compare the whole course of
 * a move. Most cases end in AssertSaved, because the save has to follow the board after refused
 * drops as well as successful ones.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class MergingTests : BoardFixture
{
    /// <summary>
    /// Alerts go into the same list as the board's own entries, marked with an exclamation mark, so
    /// their order relative to merges is checked too.
    /// </summary>
    public MergingTests() => UIPoppingAlert.shown += (_, alert) => Told.Add($"!{alert}");

    /// <summary>
    /// Both positions are columns of the first row, and a null expectation means that the drop is
    /// refused and the board stays as it was. Two vg7 swap because their chain ends there. In the
    /// two-row case the merge lands in column 1 and turns the B: items to its right and below it
    /// into L: items; the B:vg1 under the source cell stays, so only the target's neighbours count.
    /// </summary>
    [Theory]
    // Placed, swapped, refused
    [InlineData("vg1 . .", 0, 2, ". . vg1", "")]
    [InlineData("vg1 fr1", 0, 1, "fr1 vg1", "")]
    [InlineData("vg7 vg7", 0, 1, "vg7 vg7", "")]
    [InlineData("vg1 (vg1)", 0, 1, "(vg1) vg1", "")]
    [InlineData("vg1 L:fr1", 0, 1, null, "")]
    [InlineData("vg1 B:vg1", 0, 1, null, "")]
    [InlineData("L:vg1 .", 0, 1, null, "")]
    [InlineData("L:vg1 vg1", 0, 1, null, "")]
    [InlineData("vg1 .", 0, 0, null, "")]
    // Merged
    [InlineData("vg1 vg1 .", 0, 1, ". vg2 .", "+vg2 merge")]
    [InlineData("vg1 L:vg1 .", 0, 1, ". vg2 .", "+vg2 merge")]
    [InlineData("fr4 fr4", 0, 1, ". fr5", "+fr5 merge")]
    [InlineData("vg3 vg3 B:fr1 .", 0, 1, "xp1 vg4 L:fr1 .", "+vg4 +xp1 +L:fr1 merge")]
    [InlineData("vg3 vg3 B:fr1 / B:vg1 B:vg2 #", 0, 1, "xp1 vg4 L:fr1 / B:vg1 L:vg2 #", "+vg4 +xp1 +L:vg2 +L:fr1 merge")]
    public void ADropIsOneMove(string board, int from, int to, string? expected, string told)
    {
        Begin(board);

        var hasMoved = Drop(new(from, 0), new(to, 0));

        Assert.Equal(expected is not null, hasMoved);
        Assert.Equal(expected ?? board, Read());
        Assert.Equal(told, string.Join(' ', Told));
        AssertSaved();
    }

    /// <summary>
    /// A booster that doesn't fit changes places with the item like any other: vg1 has nothing
    /// below it to split into, and vg7 nothing above it to grow into. A divider that fits is used
    /// up, and its cell takes the second half.
    /// </summary>
    [Theory]
    [InlineData(BoosterType.divider, "bs1 vg4 .", "vg3 vg3 .", "+vg3 +vg3 merge")]
    [InlineData(BoosterType.divider, "bs1 vg1 .", "vg1 bs1 .", "")]
    [InlineData(BoosterType.wildcard, "bs1 vg3 . .", "xp1 vg4 . .", "+vg4 +xp1 merge")]
    [InlineData(BoosterType.wildcard, "bs1 vg7 .", "vg7 bs1 .", "")]
    [InlineData(BoosterType.speedup, "bs1 vg1 .", "vg1 bs1 .", "")]
    public void ABoosterActsOnWhatItFitsAndIsElseAnItem(BoosterType type, string board, string expected, string told)
    {
        Item("bs1").currentItemData.boosterType = type;
        Begin(board);

        Assert.True(Drop(new(0, 0), new(1, 0)));

        Assert.Equal(expected, Read());
        Assert.Equal(told, string.Join(' ', Told));
        AssertSaved();
    }

    /// <summary>The container needs two of an item, has received one, and is then merged with an equal container.</summary>
    [Theory]
    [InlineData(2, ".", ". fr1 vg6", "merge +vg6 +fr1 merge")]
    [InlineData(2, "vg1", "vg1 vg5 vg5", "merge !boardFull")]
    [InlineData(1, ".", ". vg5 vg5", "merge !chargeableContainerEmptyBeforeMerging")]
    public void ContainersThatAreFedGiveItBackWhenTheyMerge(int wish, string beside, string expected, string told)
    {
        // Both codes become containers, since merging two vg5 yields a vg6.
        foreach (var code in (string[])["vg5", "vg6"])
        {
            var data = Item(code).currentItemData;
            (data.itemType, data.fillParameters, data.numberOfFills, data.chargeData) = (ItemType.chargeContainer, [new("fr1", wish)], 1, new());
            // Without this an experience item could drop on merging and upset the expected boards.
            data.dropsExp = null;
        }

        Begin("fr1 vg5 vg5");
        Assert.True(Drop(new(0, 0), new(1, 0)));
        Assert.Equal(". vg5 vg5", Read());
        if (beside != ".") Put(beside, 0, 0);
        // Put reports its item as added; that entry is taken out so that Told holds only what the
        // drops cause. For an empty cell there is no such entry and nothing is removed.
        Told.Remove($"+{beside}");

        // A refused merge still counts as a move, because the two containers swap; as both are
        // vg5, the board reads the same. Giving back fr1 needs a cell that is empty before the
        // drop, and a container whose wish of 1 is already met is refused with its own alert.
        Assert.True(Drop(new(1, 0), new(2, 0)));

        Assert.Equal(expected, Read());
        Assert.Equal(told, string.Join(' ', Told));
        AssertSaved();
    }

    /// <summary>The container needs some of an item and has received one.</summary>
    [Theory]
    [InlineData(2, "vg6 bs1 .", "vg5 vg5 fr1", "+vg5 +vg5 +fr1 merge")]
    [InlineData(2, "vg6 bs1 dr1", "bs1 vg6 dr1", "!boardFull")]
    [InlineData(1, "vg6 bs1 .", "bs1 vg6 .", "!chargeableContainerEmptyBeforeMerging")]
    public void AContainerThatIsSplitGivesBackWhatItWasFed(int wish, string board, string expected, string told)
    {
        Item("bs1").currentItemData.boosterType = BoosterType.divider;
        var data = Item("vg6").currentItemData;
        (data.itemType, data.fillParameters, data.numberOfFills, data.chargeData) = (ItemType.chargeContainer, [new("fr1", wish)], 1, new());
        Begin(board);
        // Filling the container directly instead of by a drop leaves no entry in Told. The split
        // then needs two cells for the halves and a third for the returned fr1; on a full board
        // the divider just swaps.
        Assert.True(((ItemChargeableContainer)At(0)).TryAddFill("fr1"));

        Assert.True(Drop(new(1, 0), new(0, 0)));

        Assert.Equal(expected, Read());
        Assert.Equal(told, string.Join(' ', Told));
        AssertSaved();
    }

    [Fact]
    public void ADividerFromTheInventoryNeedsRoomForTheSecondHalf()
    {
        Item("bs1").currentItemData.boosterType = BoosterType.divider;
        Begin("bs1 vg2");
        var booster = At(0);
        Game.ItemToInventory(booster, 0);
        // Item and cell are unlinked from both sides, and fr1 takes the place. The booster now
        // frees no cell when used, so the second half has nowhere to go.
        booster.Cell!.SetItem(null);
        booster.SetCell(null, false);
        Put("fr1", 0, 0);
        Told.Clear();

        Assert.False(Game.TryMerge(Game.cells[1, 0], booster));

        Assert.Equal("fr1 vg2", Read());
        Assert.Equal(["!boardFull"], Told);
        // The refused divider is not used up and stays in the inventory.
        Assert.Single(Game.gameStateSave.Inventory);
    }

    [Fact]
    public void AnItemThatIsNotSavedOnTheFieldTakesNoCell()
    {
        Begin("vg1 .");
        // With its entry gone from the save, the item's id can't be found when its coordinates are
        // to change, so the move has to be refused before the board changes.
        Game.gameStateSave.field.Clear();

        Assert.False(Drop(new(0, 0), new(1, 0)));

        Assert.Equal("vg1 .", Read());
        Assert.Contains(Errors, static error => error.Contains("UpdateCoordinates. Id not found"));
    }

    [Fact]
    public void AListenerThatFailsDoesNotLeaveAMergeHalfDone()
    {
        ExpectFaults("Broken listener");
        Begin("vg1 vg1");
        // The listener throws in the middle of the merge; the error is caught, and both board and
        // save must still reach their final state.
        Game.itemAdded += static _ => throw new InvalidOperationException("Broken listener");

        Assert.True(Drop(new(0, 0), new(1, 0)));

        Assert.Equal(". vg2", Read());
        AssertSaved();
    }

    /// <summary>Asserts that the save lists exactly the board's items, each at its position and with a unique id.</summary>
    void AssertSaved()
    {
        // Both sides are sorted, so the save may list the items in another order than the board.
        Assert.Equal(
            Game.fieldItems.Select(static item => (item.id, item.itemData.ChainName, item.itemData.Order, item.isLocked, item.coordinates)).Order(),
            Game.gameStateSave.field.Select(static item => (item.id, item.chainName ?? "", item.order, item.isLocked, item.coordinates)).Order());
        // Needed on its own, because an id doubled on both sides would pass the comparison above.
        Assert.Distinct(Game.fieldItems.Select(static item => item.id));
    }
}
