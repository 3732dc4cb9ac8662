/*
 * Plays the inventory strip and its bag popup with pointer and key input, and checks what is
 * saved, what is drawn and what stays on the board. A test lays out cells as text with Open, moves
 * items into the strip with Store, which drags through Carry, and compares the texts Items for the
 * board and Stored for the inventory. Stored also asserts that the strip's tiles match the save,
 * so reading it is a check in itself. Moves take time to settle, so most checks follow a wait. The
 * restart tests rely on keepsData, which lets the inventory outlive Restart and Start.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class InventoryTests() : PlayingFixture(keepsData: true)
{
    InventorySmall Strip => Scene.inventorySmall;

    /// <summary>The saved items in order; the inventory strip must show the same.</summary>
    string Stored
    {
        get
        {
            var saved = string.Join(" ", Scene.gameState.gameStateSave.Inventory
                .Select(static entry => Config.ResourcesPack.instance.GetItemData(entry.chainName!, entry.order)!.itemCode));
            // Fails the test at whatever point the property is read if a tile is missing, left
            // over or out of order, so a caller that expects a certain text gets the save and the
            // strip checked together.
            Assert.Equal(saved, string.Join(" ", Tiles(Strip.Node).Select(static tile => tile.InventoryItem.ItemData!.itemCode)));
            return saved;
        }
    }

    [Fact]
    public void ItemsGoIntoTheStripAndComeBack()
    {
        Open("vg1 dr1 ca1 . .");
        Store(0);
        Store(1);
        Assert.Equal("vg1 dr1", Stored);

        // The drop point decides the position: 20 units left of dr1 puts ca1 in front of it, so
        // vg1 dr1 becomes vg1 ca1 dr1 and not vg1 dr1 ca1.
        Carry(this[2, 0].Node, PointOf(TileOf("dr1")) - new Vector2(20, 0));
        Assert.Equal("vg1 ca1 dr1", Stored);
        Assert.Equal(". . . . .", Items);

        // Two ways out of the strip: a drag puts ca1 into the cell it is dropped on, while a tap
        // lets vg1 go to the first free cell, here cell 0.
        Host.Drag(TileOf("ca1"), this[2, 0].Node);
        Host.Wait(1);
        Host.Tap(TileOf("vg1"));
        Host.Wait(1);
        Assert.Equal("vg1 . ca1 . .", Items);
        Assert.Equal("dr1", Stored);
        Assert.Empty(Errors);
    }

    [Fact]
    public void AnItemThatCannotStayWhereItWasDroppedGoesBackToItsPlace()
    {
        Open("vg1 dr1 L:ca1 .");
        Store(0);
        Store(1);
        // Cell 2 holds the item marked L: and can't take vg1. The expected order shows that vg1
        // returns to the front, where it was taken from, and isn't appended after dr1.
        Host.Drag(TileOf("vg1"), this[2, 0].Node);
        Host.Wait(1);
        Assert.Equal("vg1 dr1", Stored);
        Assert.Equal(". . L:ca1 .", Items);
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatIsTakenOutWhileTheBagOpensIsNotInItAnyMore()
    {
        Open("vg1 dr1 . .");
        Store(0);
        Store(1);
        // No wait stands between the tap on the bag and the press on vg1, so the item leaves the
        // strip while the popup is still on its way. A wait here would test an open bag instead.
        Host.Press(PointOf(Strip.Node.Find("Bag")!));
        Host.Release();
        Host.Press(PointOf(TileOf("vg1")));
        Host.Release();
        Host.Wait(1);
        Assert.Equal("dr1", Stored);
        // The popup has its own tiles, apart from those on the strip, so its content is read
        // separately to show that it didn't keep a vg1 from the moment it was opened.
        Assert.Equal(["dr1"], Tiles(Stage.Root.GetBelow<InventoryGrid>()!.Node).Select(static tile => tile.InventoryItem.ItemData!.itemCode));
    }

    /// <summary>The first of them still hits the closing bag.</summary>
    [Fact]
    public void QuickTapsReachTheBoardAsSoonAsTheBagHasClosed()
    {
        // Seven cells in the first row and eight more empty rows make a board of 7 by 9.
        Open("vg1 dr1 . . . . ." + string.Concat(Enumerable.Repeat(" / . . . . . . .", 8)));
        Tap(this[0, 0]);
        Host.Tap(Strip.Node.Find("Bag")!);
        Host.Wait(1);
        Host.PressKey(Key.Escape);
        // The taps start right after the key press and come 0.07 seconds apart, about 0.28 seconds
        // in all. One of them has to get through to cell (1, 0) for its coordinates to end up
        // selected, so a bag that blocks input for longer fails the test.
        for (var taps = 0; taps < 4; taps++)
        {
            Tap(this[1, 0]);
            Host.Wait(0.07);
        }

        Assert.Equal(this[1, 0].coordinates, Board.selectedCellCoordinates);
    }

    [Fact]
    public void AFullInventoryTakesNothingMore()
    {
        Open("vg1 vg2 vg3 dr1 dr2 dr3 ca1");
        // Six items fill the places the inventory starts with. The seventh is then dragged in the
        // same way and has to stay in its cell.
        for (var x = 0; x < 6; x++) Store(x);
        Store(6);
        Assert.Equal(". . . . . . ca1", Items);
        Assert.Equal("vg1 vg2 vg3 dr1 dr2 dr3", Stored);

        Host.Tap(Strip.Node.Find("Bag")!);
        Host.Wait(1);
        // One more place is bought in the popup, after which the very drag that was refused before
        // succeeds and ca1 goes to the end.
        Host.Tap(Stage.Root.Find("Next place")!);
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Store(6);
        Assert.Equal("vg1 vg2 vg3 dr1 dr2 dr3 ca1", Stored);
    }

    [Theory]
    [InlineData("Next place", 1)]
    [InlineData("Buy", InventorySlots.Row)]
    public void ADoubleClickBuysOnce(string button, int places)
    {
        Open("vg1");
        CurrencyManager.instance.coinsSystem.AddCoins(9000, default, default);
        CurrencyManager.instance.gemsSystem.AddGems(9000, default, default);
        Host.Tap(Strip.Node.Find("Bag")!);
        Host.Wait(1);
        // The button is looked up below the popup, and the capacity is noted before the first tap,
        // so the checks count places gained and don't depend on how many there were.
        var (buy, before) = (Stage.Root.GetBelow<InventoryPopupView>()!.Node.Find(button)!, InventorySlots.Capacity);
        Host.Tap(buy);
        // A second tap after 0.15 seconds must not count, but one after a further second must. For
        // Next place the capacity goes from n to n + 1, stays there, and then reaches n + 2.
        Host.Wait(0.15);
        Host.Tap(buy);
        Assert.Equal(before + places, InventorySlots.Capacity);
        Host.Wait(1);
        Host.Tap(buy);
        Assert.Equal(before + 2 * places, InventorySlots.Capacity);
    }

    [Fact]
    public void SomeItemsAreNeverStored()
    {
        Open("L:vg1 cc1 vg1 dr1");
        ((ItemFiniteContainer)this[1, 0].item!).TryOpenChest();
        this[2, 0].item!.SetActiveBubble(true, 60, null);
        // Cells 0 to 2 hold an item marked L:, a container that is being opened and an item in an
        // active bubble. TryAddItem is called directly, so the refusal comes from the strip itself
        // and not from a drag that never started.
        foreach (var x in (int[])[0, 1, 2]) Assert.False(Strip.TryAddItem(this[x, 0].item, out _), $"{this[x, 0].item} was stored.");

        // The same drag of dr1 is made with the block on and then off. Its success the second time
        // shows that the block was the reason for the refusal, not the item.
        InventorySmallWindow.SetBlock(true);
        Store(3);
        Assert.Equal("L:vg1 cc1 vg1 dr1", Items);
        InventorySmallWindow.SetBlock(false);
        Store(3);
        Assert.Equal("dr1", Stored);
    }

    [Fact]
    public void SurvivesARestart()
    {
        OpenSeason();
        Host.Wait(1);
        Store(this[2, 3]);
        Store(this[4, 4]);
        var (stored, items) = (Stored, Items);
        // Makes sure that both items really went in, since two empty inventories would also
        // compare as equal further down.
        Assert.Equal(2, stored.Split(' ').Length);

        Restart(TimeSpan.FromMinutes(1));
        Start();
        Host.Frames();
        // The inventory is compared once before the season is opened again and once after, so
        // neither the start nor the opening of the season may change it.
        Assert.Equal(stored, Stored);
        OpenSeason();
        Host.Wait(1);
        Assert.Equal((stored, items), (Stored, Items));
    }

    /// <summary>A charge takes a quarter of an hour, wherever the container lies and however often the game starts meanwhile.</summary>
    [Fact]
    public void AStoredContainerRechargesInItsTime()
    {
        // The time is split over two restarts: 20 minutes are 10 + 10 and exceed the 15 a charge
        // needs, while 10 are 5 + 5 and don't. If a start reset the timer, the first case would
        // fail; if it added time, the second could.
        foreach (var (minutes, isFull) in ((int, bool)[])[(20, true), (10, false)])
        {
            Open("fr4 .");
            // The container is emptied first, so that any capacity found at the end must come from
            // recharging.
            var container = (ItemContainer)this[0, 0].item!;
            while (container.hasCapacity) container.ReduceContainerCapacity();
            Store(0);
            for (var start = 0; start < 2; start++)
            {
                Restart(TimeSpan.FromMinutes(minutes / 2));
                Start();
                Host.Frames();
            }

            Open(". .");
            Host.Tap(TileOf("fr4"));
            Host.Wait(1);
            Assert.Equal(isFull, ((ItemContainer)this[0, 0].item!).hasCapacity);
        }
    }

    /// <summary>An item that is being dragged out of the inventory is still saved there.</summary>
    [Fact]
    public void AContainerThatIsHeldWhenTheGameDiesKeepsItsTime()
    {
        Open("fr4 .");
        var container = (ItemContainer)this[0, 0].item!;
        while (container.hasCapacity) container.ReduceContainerCapacity();
        Store(0);
        // The 10 minutes before the drag and the 10 after it add up to 20, more than a charge
        // needs. If being held or killed cost the container its earlier time, only 10 would count
        // and the last assertion would fail.
        Host.StayAway(TimeSpan.FromMinutes(10));
        Host.Press(PointOf(TileOf("fr4")));
        Host.Frames();
        Host.Move(PointOf(this[1, 0]));
        Host.Frames(2);
        // Proves that the drag is under way when the save is made, as otherwise the test would
        // only cover an item lying in the strip.
        Assert.True(Board.dragging);
        Assert.True(Stage.Settings.Save());
        Restart(TimeSpan.FromMinutes(10), isKilled: true);
        Start();
        Host.Frames();
        Open(". .");
        Host.Tap(TileOf("fr4"));
        Host.Wait(1);
        Assert.True(((ItemContainer)this[0, 0].item!).hasCapacity);
    }

    [Fact]
    public void ThePopupOrdersItemsAndPutsThemOnTheBoard()
    {
        Open("vg1 dr1 ca1");
        for (var x = 0; x < 3; x++) Store(x);
        Host.Tap(Strip.Node.Find("Bag")!);
        Host.Wait(1);
        var popup = Stage.Root.GetBelow<InventoryGrid>()!.Node;

        // Tiles are looked up within the popup, because the strip shows the same codes. Dropping
        // vg1 on the last tile moves it to that place and the others close up.
        Host.Drag(TileOf("vg1", popup), TileOf("ca1", popup));
        Host.Wait(1);
        Assert.Equal("dr1 ca1 vg1", Stored);

        // A drop outside the grid changes nothing, even when it lands on the strip that shows the
        // same inventory.
        Host.Drag(TileOf("dr1", popup), Strip.Node);
        Host.Wait(1);
        Assert.Equal("dr1 ca1 vg1", Stored);

        Host.Tap(TileOf("ca1", popup));
        Host.Wait(1);
        Assert.Equal("dr1 vg1", Stored);
        Assert.Equal("ca1 . .", Items);
        Assert.Empty(Errors);
    }

    [Fact]
    public void WithoutAFreeCellATapIsRefused()
    {
        var alerts = new List<AlertType>();
        UIPoppingAlert.shown += (_, alert) => alerts.Add(alert);
        Open("vg1 dr1");
        Store(0);
        Store(1);
        Open("vg1");
        Host.Tap(TileOf("vg1"));
        Host.Wait(1);
        Host.Tap(TileOf("dr1"));
        Host.Wait(1);
        Assert.Equal(("vg1", "dr1"), (Items, Stored));
        Assert.Equal([AlertType.boardFull], alerts);
    }

    [Fact]
    public void AnOrderTakesWhatItWantsFromTheStrip()
    {
        Open("vg1 dr1 vg2");
        for (var x = 0; x < 3; x++) Store(x);
        var order = new Goal { id = "1/1/1", goalTarget = [new() { item = Config.ResourcesPack.instance.GetItemObjectByCode("dr1"), targetAmount = 1 }] };
        Scene.goalsController.SetCurrentGoals([order]);
        Scene.goalsController.UpdateGoals(true);
        // Updating the goals marks the wanted item in the strip. Completing the order then takes
        // dr1 from there, although it was never put back on the board.
        Assert.Equal([false, true, false], Tiles(Strip.Node).Select(static tile => tile.InventoryItem.goalsCheckmarkIsActive));
        Assert.True(Scene.goalsController.CompleteGoal("1/1/1", givingStars: false));
        Host.Wait(1);
        Assert.Equal("vg1 vg2", Stored);
        Assert.Empty(Errors);
    }

    void Store(int x) => Store(this[x, 0]);

    /// <summary>Stores an item at the end of the inventory.</summary>
    void Store(Cell cell) => Carry(cell.Node, PointOf(Strip.Node) + new Vector2(250, 0));

    /// <summary>
    /// Press, move and release are separated by frames so that the game sees a drag and not a jump.
    /// The closing wait lets the item settle, so callers can check at once.
    /// </summary>
    void Carry(Node from, Vector2 to)
    {
        Host.Press(PointOf(from));
        Host.Frames();
        Host.Move(to);
        Host.Frames(10);
        Host.Release();
        Host.Wait(1);
    }

    Node TileOf(string code) => TileOf(code, Strip.Node);

    static Node TileOf(string code, Node within) => Tiles(within).First(tile => tile.InventoryItem.ItemData!.itemCode == code).Node;

    /// <summary>As the player sees them, from left to right and row by row.</summary>
    static IEnumerable<InventoryTile> Tiles(Node within) => within.AllBelow<InventoryTile>().OrderBy(static tile => (-MathF.Round(tile.Node.Y), tile.Node.X));
}
