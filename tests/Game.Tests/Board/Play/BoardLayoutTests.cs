/*
 * Checks where the field lies on the screen, which points belong to it, and when the board and the
 * way back react to input. Sizes are compared in screen points, which Corners gets from a node's
 * world corners. Where a layout is tested, a drag follows as well, since a field that looks right
 * may still map touches to the wrong cells. In the text of a field a slash ends a row, a hash is a
 * hole and a dot is an empty cell.
 */
using System.Numerics;
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class BoardLayoutTests : PlayingFixture
{
    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1080, 2400)]
    [InlineData(1536, 2048)]
    [InlineData(900, 1000)]
    [InlineData(1920, 1080)]
    public void FitsTheScreenWhileItIsPlayedOn(int width, int height)
    {
        OpenSeason();
        Host.Wait(1);
        Host.Resize(width, height);
        Host.Frames();

        // Corner 1 is the upper left and corner 3 the lower right, so the first and last cells
        // together span the field.
        var (upperLeft, lowerRight) = (Corner(this[0, 0], 1), Corner(this[6, 8], 3));
        Assert.True(upperLeft.X > 0 && lowerRight.X < width);
        // Screen y grows upwards. From top to bottom come the orders, the field, the information
        // panel and the bottom row, and none may overlap the next.
        Assert.InRange(upperLeft.Y, lowerRight.Y, Lowest(Scene.Orders));
        Assert.InRange(lowerRight.Y, Highest(Scene.Information), upperLeft.Y);
        Assert.InRange(Highest(Scene.bottomRow.Node), 0, Lowest(Scene.Information));
        // The field takes at least half the height, for example 640 of 1280 points.
        Assert.InRange(upperLeft.Y - lowerRight.Y, height / 2f, height);
        Drag(this[2, 3], this[2, 4]);
        Assert.Equal("fr2", this[2, 4].item!.GetItemCode());
        Assert.True(Vector2.Distance(this[2, 4].Node.WorldPosition, this[2, 4].item!.Node.WorldPosition) < 0.001f);
    }

    [Fact]
    public void LeavesHolesOut()
    {
        Open("vg1 # / # vg1");
        Assert.Null(Board.GetCells()[1, 0]);
        Assert.Null(Board.GetCellScreen(new(0, 1)));
        Assert.Null(Board.GetCellScreen(new(-1, 2)));
        // A hole has no cell to ask for its place, so the point takes x from the cell below it and
        // y from the cell beside it.
        var hole = Stage.Screen.FromWorld(new(this[1, 1].Node.WorldPosition.X, this[0, 0].Node.WorldPosition.Y));
        Host.Press(PointOf(this[0, 0]));
        Host.Frames();
        Host.Move(hole);
        Host.Frames(2);
        Host.Release();
        Host.Wait(1);
        Assert.Equal("vg1 # / # vg1", Items);
    }

    [Fact]
    public void ComesAndGoes()
    {
        Open("vg1 vg1");
        var isGone = false;
        Board.HideField(() => isGone = true);
        Host.Press(PointOf(this[0, 0]));
        Host.Frames();
        // A field that is being hidden no longer reacts to a press, even though its cells are
        // still there.
        Assert.False(this[0, 0].IsLit);
        Host.Release();
        Assert.False(isGone);
        Host.Wait(0.6);
        Assert.True(isGone);

        Board.StartGame();
        Host.Wait(1);
        Drag(this[0, 0], this[1, 0]);
        Assert.Equal(". vg2", Items);
    }

    [Fact]
    public void TheWayHomeIsOpenAtTheBoardOnly()
    {
        var returns = 0;
        Scene.backButton.Init(() => returns++);
        Host.PressKey(Key.Escape);
        OpenSeason();
        Host.Wait(1);
        Host.PressKey(Key.Escape);
        // Escape has been pressed once before the scene was opened and once in the season's field,
        // and neither may count.
        Assert.Equal(0, returns);

        ProfileStorage.numLevels = 2;
        Scene.Open();
        Host.Wait(1);
        Host.PressKey(Key.Escape);
        Host.Tap(Scene.backButton.Node);
        // One return comes from the key and one from the button.
        Assert.Equal(2, returns);

        Scene.Close();
        Host.PressKey(Key.Escape);
        Assert.Equal(2, returns);
    }

    Vector2 Corner(Cell cell, int which) => Corners(cell.Node)[which];

    float Lowest(Node node) => Corners(node)[0].Y;

    float Highest(Node node) => Corners(node)[1].Y;

    /// <summary>Lower left, upper left, upper right, lower right, in screen points.</summary>
    Vector2[] Corners(Node node)
    {
        var corners = new Vector2[4];
        node.GetWorldCorners(corners);
        return Array.ConvertAll(corners, Stage.Screen.FromWorld);
    }
}
