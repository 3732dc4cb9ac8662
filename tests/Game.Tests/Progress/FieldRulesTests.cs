/*
 * Checks the rules of the board: free cells, sales, sources of items, bubbles, late content and
 * unlocking. Begin sets the board up from text and Read writes it back in the same notation, where
 * a dot is a free cell, L: marks a locked item, B: a boxed one and parentheses a bubble. Remote
 * supplies settings, while Told and Errors collect what is reported.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class FieldRulesTests : BoardFixture
{
    /// <summary>
    /// A free start cell is its own answer. Otherwise the side opposite to the larger part of the
    /// move comes first: 2, 1 points mostly right, so the left neighbour is found. Without a free
    /// neighbour a farther cell is taken, and a full board yields none.
    /// </summary>
    [Theory]
    [InlineData("vg1 . . / . . .", 0, 0, 1, 1, ". . . / . x .")]
    [InlineData("vg1 . vg1 / . vg1 .", 2, 1, 1, 1, ". . . / x . .")]
    [InlineData("vg1 . vg1 / . vg1 .", -2, 1, 1, 1, ". . . / . . x")]
    [InlineData("vg1 . vg1 / . vg1 .", 1, 2, 1, 1, ". x . / . . .")]
    [InlineData("vg1 vg1 vg1 / vg1 vg1 .", 1, 1, 0, 0, ". . . / . . x")]
    [InlineData("vg1 # # / # vg1 .", 0, 0, 0, 0, ". # # / # . x")]
    [InlineData("vg1 vg1", 1, 1, 0, 0, ". .")]
    public void TheNearestFreeCellLiesWhereTheMoveCameFrom(string board, float x, float y, int column, int row, string expected)
    {
        Begin(board);

        var found = Game.FindNearestFreeCell(new Vector2(x, y), Game.cells[column, row]);

        // Missing cells are sorted out first; otherwise a null result would equal them and mark
        // them as found.
        var text = string.Join(" / ", Enumerable.Range(0, Game.cells.GetLength(1)).Select(line =>
            string.Join(' ', Enumerable.Range(0, Game.cells.GetLength(0)).Select(x => Game.cells[x, line] is not { } cell ? "#" : cell == found ? "x" : "."))));
        Assert.Equal(expected, text);
    }

    /// <summary>
    /// A second fr4, an fr5 or a stored fr4 makes the fr4 on the board dispensable, but a locked
    /// fr5 doesn't. The part fr1 is protected as long as the player has no fr4.
    /// </summary>
    [Theory]
    [InlineData("fr4 vg1", "", "fr4", true)]
    [InlineData("fr4 fr4", "", "fr4", false)]
    [InlineData("fr4 vg1", "fr4", "fr4", false)]
    [InlineData("fr4 fr5", "", "fr4", false)]
    [InlineData("fr4 L:fr5", "", "fr4", true)]
    [InlineData("fr4 fr1", "", "fr1", false)]
    [InlineData("vg1 fr1", "", "fr1", true)]
    [InlineData("vg1 fr1", "fr4", "fr1", false)]
    [InlineData("vg1 .", "", "vg1", false)]
    public void TheLastContainerOfAChainAndItsPartsAreNotForSale(string board, string stored, string code, bool expected)
    {
        // The added cell is column 2 of these boards and holds the stored item until it moves to
        // the inventory.
        Begin(board + " .");
        if (stored.Length > 0) Game.ItemToInventory(Put(stored, 2, 0), 0);

        Assert.Equal(expected, Game.ItIsHighestLevelContainerOrPart(Item(code).currentItemData));
    }

    /// <summary>
    /// Without any container the answer includes fr4. The locked fr7 doesn't count, which leaves
    /// fr6 as the best.
    /// </summary>
    [Theory]
    [InlineData(".", "fr4")]
    [InlineData("fr4 fr6 L:fr7", "fr6")]
    public void TheSourceOfAnItemIsTheBestContainerThatThePlayerHas(string board, string expected)
    {
        Begin(board);

        Assert.Contains(expected, Game.GetSourceContainers(Item("vg3").currentItemData).Select(static source => source.itemCode));
    }

    [Fact]
    public void ABubbleHoldsWhilePausedAndThenLeavesACoin()
    {
        Remote.Send(("bubbled_drops_expiration_time", "5"), ("bubbled_drops_expiration_item", """{"chain":"coins","level":2}"""));
        Begin("(vg4) vg1");

        Game.SetBubblesPauseState(true);
        // Ten seconds exceed the lifetime of 5, so it is the pause that preserves the bubble.
        Host.Wait(10);
        Assert.Equal("(vg4) vg1", Read());
        Game.SetBubblesPauseState(false);
        Host.Wait(7);

        Assert.Equal("co2 vg1", Read());
        // The coin takes the bubble's cell but is saved as a new entry behind the vegetable.
        Assert.Equal(["vegetable", "coins"], Game.gameStateSave.field.Select(static item => item.chainName));
    }

    [Theory]
    [InlineData(100, 2, 1)]
    [InlineData(100, 1, 0)]
    [InlineData(0, 2, 0)]
    public void AMergeLeavesABubbleIfChanceAndTheFieldAllowIt(int frequency, int limit, int expected)
    {
        // A frequency of 100 is sent as 10000. One bubble is already on the field, so a limit of 2
        // has room for another and a limit of 1 has none.
        Remote.Send(("bubbled_drops_frequency_multiplier", $"{frequency * 100}"), ("bubbled_drops_field_limit", $"{limit}"));
        Begin("vg3 vg3 . / . . (vg6)");

        Drop(new(0, 0), new(1, 0));

        Assert.Equal(expected, Told.Count(static line => line == "+(vg4)"));
    }

    [Fact]
    public void TheBoardTakesWhatALateCatalogueHasBrought()
    {
        Begin(". .");
        var honey = new RewardItemData("honey", 0, 0, FieldGroup.CreateCommon());
        Assert.False(Game.DropRewardsItem(honey, Game.cells[0, 0]!, default));

        Remote.Send(("items_config", """{"version":"2.1","chains":[{"chainName":"honey","itemCodes":["ho1"]}],"items":[{"itemCode":"ho1"}]}"""));
        Assert.True(Game.DropRewardsItem(honey, Game.cells[0, 0]!, default));
        Assert.Equal("honey", Assert.Single(Game.gameStateSave.field).chainName);
        Assert.Contains("A reward of an unknown chain", Assert.Single(Errors));
    }

    [Fact]
    public void AnUnlockedItemOpensTheBoxesBesideIt()
    {
        Begin("B:vg1 L:fr1 B:fr2 B:vg2");

        // Boxes beside the unlocked item become locked items, while the one two cells away stays
        // boxed.
        Game.Unlock(At(1));

        Assert.Equal("L:vg1 fr1 L:fr2 B:vg2", Read());
    }
}
