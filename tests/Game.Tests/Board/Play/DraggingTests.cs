/*
 * Plays drags, taps and inventory moves through the host's pointer and compares the field with its
 * expected text. In that text L: marks a locked item, B: a boxed one and a dot an empty cell. Most
 * tests open a field, act on it, wait for the animations and then call AssertAllAtHome, because
 * the text alone would not show an item left hanging between cells. CarryTo stops in the middle of
 * a drag for tests that interrupt it, and Take does the same job for items that start in the
 * inventory.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class DraggingTests : PlayingFixture
{
    [Theory]
    [InlineData("vg1 . .", ". . vg1", "vg1")] // Placed.
    [InlineData("vg1 . vg1", ". . vg2", "vg2")] // Merged.
    [InlineData("vg1 . L:vg1", ". . vg2", "vg2")] // A locked item is freed by its like.
    [InlineData("vg1 . dr1", "dr1 . vg1", "vg1")] // Swapped.
    [InlineData("vg1 . L:dr1", "vg1 . L:dr1", "dr1")] // A locked item stays, but shows what it is.
    [InlineData("vg1 . B:vg1", "vg1 . B:vg1", null)] // So does a boxed one, which nobody may look into.
    [InlineData("L:vg1 . .", "L:vg1 . .", "vg1")] // A locked item can't be carried.
    [InlineData("B:vg1 . .", "B:vg1 . .", null)]
    public void DropsAnItemOnACell(string before, string after, string? shown)
    {
        Item? selected = null;
        // Keeps just the last selection told, so a null at the end can mean that the selection was
        // cleared, not only that nothing was told.
        Board.onCellSelected += item => selected = item;
        Open(before);
        Drag(this[0, 0], this[2, 0]);
        Assert.Equal(after, Items);
        Assert.Equal(shown, selected?.GetItemCode());
        AssertAllAtHome();
    }

    [Fact]
    public void SticksToThePointer()
    {
        Open("vg1 L:dr1 L:vg1");
        var item = this[0, 0].item!;
        var start = PointOf(this[0, 0]);
        Host.Press(start);
        Host.Frames();
        Assert.True(this[0, 0].IsLit);

        Host.Move(start + new Vector2(2, 0));
        Host.Frames();
        // A move of two points is still a tap; the drag begins with the 20 points below.
        Assert.False(Board.dragging);

        foreach (var point in new[] { start + new Vector2(20, 0), PointOf(this[1, 0]), PointOf(this[2, 0]) })
        {
            Host.Move(point);
            Host.Frames();
            // The item has to follow at once, also over a locked cell that it can't be dropped on.
            Assert.True(Vector2.Distance(point, Stage.Screen.FromWorld(item.Node.WorldPosition)) < 0.1f);
        }

        // The home cell goes dark when its item leaves, the locked dr1 is no target, and the
        // locked vg1 lights up because the carried item merges with it.
        Assert.Equal((false, false, true), (this[0, 0].IsLit, this[1, 0].IsLit, this[2, 0].IsLit));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void MergesAfterADragThatIsQuickerThanAFrame(int framesBefore)
    {
        Open("vg1 vg1 .");
        Host.Press(PointOf(this[0, 0]));
        // With 0 the press, the move and the release all arrive before a single frame has run, so
        // the board can't rely on seeing the pointer in between.
        Host.Frames(framesBefore);
        Host.Move(PointOf(this[1, 0]));
        Host.Release();
        Host.Wait(1);
        Assert.Equal(". vg2 .", Items);
        AssertAllAtHome();
    }

    [Fact]
    public void SlidesHomeFromOutside()
    {
        Open("vg1 . .");
        var item = this[0, 0].item!;
        CarryTo(this[0, 0], new(20, 20));
        Host.Release();
        Host.Frames(5);
        var onTheWay = item.Node.WorldPosition;
        // Five frames after the release the item must be on its way, neither home already nor left
        // at the pointer.
        Assert.NotEqual(this[0, 0].Node.WorldPosition, onTheWay);
        Host.Wait(0.3);
        AssertAllAtHome();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void StaysOnTheBoardWhenItWasOnlyPressed(bool isMinimized)
    {
        Open("vg1 . .");
        Span<Vector2> corners = stackalloc Vector2[4];
        this[0, 0].Node.GetWorldCorners(corners);
        // One point inside the cell's left edge. The move below goes two points left and so ends
        // one point outside: with the edge at 40, from 41 to 39.
        var edge = PointOf(this[0, 0]) with { X = Stage.Screen.FromWorld(corners[0]).X + 1 };
        Host.Press(edge);
        Host.Frames(2);
        if (isMinimized) Stage.Application.Pause(true);
        else Host.Move(edge - new Vector2(2, 0));
        Host.Frames();
        // Both cases come through here, so resuming without an earlier pause must do no harm.
        Stage.Application.Pause(false);
        Host.Release();
        Host.Wait(1);
        Assert.Equal("vg1 . .", Items);
        AssertAllAtHome();
    }

    /// <summary>Whatever interrupts a drag, the next touch finds the board consistent.</summary>
    [Theory]
    [InlineData("popup")]
    [InlineData("pause")]
    [InlineData("other field")]
    public void LetsGoWhenInterrupted(string what)
    {
        Open("vg1 . .");
        // The item hangs over a free cell when the interruption comes, so a drag that survived it
        // would show as ". . vg1".
        CarryTo(this[0, 0], PointOf(this[2, 0]));
        switch (what)
        {
            case "popup":
                OpenedPopupTracker.PopupOpened(Board.Node, false);
                // The finger is lifted while the popup is open, so the board has to forget the
                // drag without counting on this release.
                Host.Release();
                Host.Frames();
                OpenedPopupTracker.PopupHidden();
                break;
            case "pause":
                Stage.Application.Pause(true);
                Stage.Application.Pause(false);
                break;
            default:
                Board.LoadLevel(Board.CurrentLevelObject!);
                Board.StartGame();
                break;
        }

        // For the popup this is a second release without a press; for the others it is the first
        // one after the drag was broken off.
        Host.Release();
        Host.Wait(1);
        Assert.Equal("vg1 . .", Items);
        AssertAllAtHome();
        // A new drag must work as usual, which it would not if the board still held the old one.
        Drag(this[0, 0], this[1, 0]);
        Assert.Equal(". vg1 .", Items);
    }

    [Fact]
    public void SelectsWithATap()
    {
        Open("vg1 dr1 .");
        var shown = new List<string?>();
        Board.onCellSelected += item => shown.Add(item?.GetItemCode());
        Tap(this[0, 0]);
        Assert.True(this[0, 0].item!.selected);
        Tap(this[1, 0]);
        Assert.False(this[0, 0].item!.selected);
        Assert.True(this[1, 0].item!.selected);
        Assert.Equal("dr1", shown[^1]);
        Assert.Equal(new(1, 0), Board.selectedCellCoordinates);
        Assert.Equal("vg1 dr1 .", Items);
    }

    [Fact]
    public void LeavesOnlyWhatATutorialAllows()
    {
        Open("vg1 dr1 .");
        // The target is among the active cells but the start is not, and that is enough to stop
        // the drag.
        Board.SetActiveCells([new(1, 0), new(2, 0)]);
        Drag(this[0, 0], this[2, 0]);
        Assert.Equal("vg1 dr1 .", Items);
        Board.UnlockAllCells();
        // This limits where a drag may start and not where it ends: the last drag goes to (2, 0),
        // which is not in the list.
        Board.SetSelectableCells([new(0, 0)]);
        Drag(this[1, 0], this[2, 0]);
        Assert.Equal("vg1 dr1 .", Items);
        Drag(this[0, 0], this[2, 0]);
        Assert.Equal(". dr1 vg1", Items);
    }

    [Fact]
    public void GoesIntoTheInventoryAndComesBack()
    {
        Open("vg1 dr1 L:vg2 .");
        var moved = new List<(UIInventoryItem Item, int Index)>();
        // Wraps each item the way the inventory holds it, so that the last entry can be taken out
        // again below.
        Board.moveToInventory += (item, index) => moved.Add((new(item), index));
        Board.PlaceItemToInventory(this[0, 0].item!, 0, alreadyCreated: false);
        Assert.Equal(". dr1 L:vg2 .", Items);

        Take(moved[^1].Item, this[2, 0]);
        Assert.Equal(". dr1 L:vg2 .", Items);
        // The locked vg2 neither merges nor swaps with vg1, so the item goes back and is reported
        // a second time.
        Assert.Equal(2, moved.Count);

        Take(moved[^1].Item, this[1, 0]);
        Assert.Equal(". vg1 L:vg2 .", Items);
        // On a free item the two change places: dr1 is now the one stored.
        Assert.Equal("dr1", moved[^1].Item.ItemData!.itemCode);

        // With the index -1 no pointer is involved, and the item lands in a free cell by itself.
        Assert.True(Board.CreateFromInventory(moved[^1].Item, -1, default).wasCreated);
        Host.Wait(1);
        Assert.Equal("dr1 vg1 L:vg2 .", Items);
        AssertAllAtHome();
        Assert.Empty(Errors);
    }

    [Fact]
    public void TakesNothingFromTheInventoryWithoutRoom()
    {
        Open("vg1 dr1");
        var stored = new List<UIInventoryItem>();
        Board.moveToInventory += (item, _) => stored.Add(new(item));
        Board.PlaceItemToInventory(this[0, 0].item!, 0, alreadyCreated: false);
        Board.PlaceItemToInventory(this[1, 0].item!, 1, alreadyCreated: false);
        Open("vg1");
        // The new field has one cell, which comes up empty although its text names vg1, so there
        // is room for exactly one of the two stored items.
        Assert.Equal(".", Items);
        Assert.True(Board.CreateFromInventory(stored[0], -1, default).wasCreated);
        Assert.Equal(new(false, AlertType.boardFull), Board.CreateFromInventory(stored[1], -1, default));
    }

    [Fact]
    public void ReportsAnUnknownItemOnce()
    {
        Open("nothing vg1 nothing");
        Assert.Equal(". vg1 .", Items);
        // Two cells name the unknown code, but only one line may match, and it gives the first of
        // them, (0,0).
        Assert.Single(Errors, static line => line.Contains(
            "[GameBoard] Field tile item is missing from chains. itemCode='nothing', cell=(0,0), locked=False, boxed=False, "
            + "questId='', field=seasons/, inCatalog=False",
            StringComparison.Ordinal));
    }

    /// <summary>Drags an item out of the inventory, as its bar does.</summary>
    void Take(UIInventoryItem stored, Cell to)
    {
        // The pointer must be down before the item is created, since the item is then carried by
        // it.
        Host.Press(new(20, 20));
        Host.Frames();
        Assert.True(Board.CreateFromInventory(stored, 0, default).wasCreated);
        Host.Move(PointOf(to));
        Host.Frames(2);
        // The press did not begin on a cell, so the board is told directly which cell the item is
        // dropped on, before the host lets go.
        Board.PointerUp(to);
        Host.Release();
        Host.Wait(1);
    }

    void CarryTo(Cell from, Vector2 point)
    {
        Host.Press(PointOf(from));
        Host.Frames();
        Host.Move(point);
        Host.Frames(2);
        // Without this, a drag that never began would pass the tests that expect nothing to have
        // changed.
        Assert.True(Board.dragging);
    }

    void AssertAllAtHome()
    {
        foreach (var cell in Board.GetCells())
        {
            // Passes over holes and empty cells; that no item is missing is for the comparison of
            // the text to show.
            if (cell?.item is not { } item) continue;
            Assert.Equal(cell, item.Cell);
            // A carried item may hang under another parent, so a finished move has to bring it
            // back under its cell's field.
            Assert.Equal(cell.bottomField, item.Node.Parent);
            Assert.True(Vector2.Distance(cell.Node.WorldPosition, item.Node.WorldPosition) < 0.001f);
            Assert.Equal(Vector2.One, item.Node.Scale);
        }
    }
}
