using System.Numerics;

namespace Kestova.Engine.Tests;

public sealed class ArrangementTests : IDisposable
{
    readonly HeadlessHost host = new(1000, 1000);
    readonly Node page = new("Page") { new Canvas(new(1000, 1000), match: 0) };

    public ArrangementTests() => host.Stage.Root.Add(page);

    public void Dispose() => host.Dispose();

    /// <summary>Where the lower left corners of three children of 10 x 10, 20 x 20 and 30 x 30 come to stand in 200 x 100.</summary>
    public static TheoryData<string, Arrangement, Vector2, Vector2, Vector2> Arrangements => new()
    {
        { "row", new Row { Spacing = 5 }, new(65, 45), new(80, 40), new(105, 35) },
        { "row, upper left", new Row { Spacing = 5, Align = new(0, 1), Padding = new(7, 3, 0, 0) }, new(7, 87), new(22, 77), new(47, 67) },
        { "row, lower right", new Row { Align = new(1, 0), Padding = new(0, 0, 9, 4) }, new(131, 4), new(141, 4), new(161, 4) },
        { "column", new Column { Spacing = 5 }, new(95, 75), new(90, 50), new(85, 15) },
        { "column, upper left", new Column { Align = new(0, 1), Padding = new(7, 3) }, new(7, 87), new(7, 67), new(7, 37) },
        { "grid", new Grid(2, new(40, 20)) { Spacing = 10 }, new(55, 55), new(105, 55), new(80, 25) },
        { "grid, upper left", new Grid(2, new(40, 20)) { Align = new(0, 1) }, new(0, 80), new(40, 80), new(0, 60) },
        { "grid of one row", new Grid(5, new(40, 20)), new(40, 40), new(80, 40), new(120, 40) },
    };

    [Theory]
    [MemberData(nameof(Arrangements))]
    public void ChildrenStandInTheirOrder(string name, Arrangement arrangement, Vector2 first, Vector2 second, Vector2 third)
    {
        var parent = new Node(name, Layout.Size(200, 100))
        {
            arrangement,
            new Node("First", Layout.Size(10, 10)),
            new Node("Hidden", Layout.Size(50, 50)) { Active = false },
            new Node("Second", Layout.At(1, 0, 20, 20)),
            new Node("Loose", Layout.Size(50, 50)) { IgnoresLayout = true },
            new Node("Background", Layout.Fill(-10)),
            new Node("Third", Layout.Size(30, 30).WithPivot(0, 1)) { Scale = new(2) },
        };
        page.Add(parent);
        host.Frames();

        Assert.Equal([first, second, third], parent.Where(child => child.Name is "First" or "Second" or "Third").Select(CornerOf));
        Assert.Equal(new(-10, -10), CornerOf(parent.Find("Background")!));
        Assert.Equal(new(75, 25), CornerOf(parent.Find("Loose")!));
    }

    [Fact]
    public void SizesThatFitGrowOutwardsWithinOneCall()
    {
        var text = new Text(10, 20);
        var line = new Node("Line", Layout.Top(0)) { new Row { Padding = new(5) }, new Fit(width: false), new Node("Text") { text, new Fit() } };
        var list = new Node("List", Layout.Size(100, 0)) { new Column { Spacing = 10 }, new Fit(width: false), line, new Node("Footer", Layout.Bottom(30)) };
        var sheet = new Node("Sheet", Layout.Size(0, 0)) { new Row { Padding = new(1) }, new Fit(), list };
        page.Add(sheet);
        page.Rebuild();
        Assert.Equal((new(10, 20), new(100, 30), new(100, 70), new(102, 72)), (text.Node.Size, line.Size, list.Size, sheet.Size));

        text.Size = new(40, 50);
        list.Width = 200;
        sheet.Rebuild();
        Assert.Equal((new(40, 50), new(200, 60), new(200, 100), new(202, 102)), (text.Node.Size, line.Size, list.Size, sheet.Size));

        list.Find("Footer")!.Destroy();
        line.Add(new Node("More", Layout.Size(10, 80)));
        sheet.Rebuild();
        Assert.Equal((new(200, 90), new(202, 92)), (list.Size, sheet.Size));
    }

    /// <summary>Changes to arranged nodes, each of which must be laid out by the end of the frame.</summary>
    public static TheoryData<string, Action<Node>> Changes => new()
    {
        { "switched off", child => child.Active = false },
        { "destroyed", child => child.Destroy() },
        { "moved away", child => child.Parent!.Parent!.Add(child) },
        { "loose", child => child.IgnoresLayout = true },
        { "stretched", child => child.Layout = Layout.Fill() },
        { "narrow", child => child.Width = 0 },
        { "last", child => child.MoveToFront() },
        { "closer", child => child.Parent!.Arrangement!.Padding = new(-100, 0, 0, 0) },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void TheOthersCloseUp(string what, Action<Node> change)
    {
        var (first, second) = (new Node(what), new Node("Second"));
        page.Add(new Node("Row", Layout.Size(500, 100)) { new Row { Align = new(0, 1) }, first, second });
        host.Frames();
        Assert.Equal(new(100, 0), CornerOf(second));
        change(first);
        host.Frames();
        Assert.Equal(Vector2.Zero, CornerOf(second));
    }

    [Fact]
    public void SwitchedOffAnArrangementLeavesAllWhereItIs()
    {
        var (first, second, row) = (new Node("First"), new Node("Second"), new Row { Align = new(0, 1) });
        page.Add(new Node("Row", Layout.Size(500, 100)) { row, first, second });
        host.Frames();

        row.On = false;
        first.Active = false;
        second.X += 30;
        host.Frames();
        Assert.Equal(new(130, 0), CornerOf(second));

        row.On = true;
        host.Frames();
        Assert.Equal(Vector2.Zero, CornerOf(second));
    }

    [Fact]
    public void WhatChangedWhileItWasHiddenFitsWhenItShows()
    {
        var text = new Text(10, 20);
        var bubble = new Node("Bubble") { text, new Fit() };
        page.Add(bubble);
        host.Frames();
        bubble.Active = false;
        text.Size = new(70, 20);
        bubble.Active = true;
        host.Frames();
        Assert.Equal(new(70, 20), bubble.Size);
    }

    [Fact]
    public void AShapeIsKeptWhenTheWindowChanges()
    {
        var inside = new Node("Inside", Layout.Fill()) { new KeepAspectRatio(2) };
        var strip = new Node("Strip", Layout.Top(1)) { new KeepAspectRatio(4, insideParent: false) };
        page.Add(inside);
        page.Add(strip);
        host.Frames();
        Assert.Equal((new(1000, 500), new(1000, 250)), (inside.Size, strip.Size));

        host.Resize(1000, 400);
        host.Frames();
        Assert.Equal((new(800, 400), new(1000, 250)), (inside.Size, strip.Size));
    }

    [Fact]
    public void ALayoutThatNeverRestsIsNamedAndHoldsNobodyUp()
    {
        using var errors = new LogReader();
        page.Add(new Node("Cells") { new Grid(1, new(50, 50)), new Node("Stubborn") { new Text(10, 10), new Fit() } });
        var text = new Text(10, 20);
        page.Add(new Node("Sound", Layout.Size(0, 0)) { new Column(), new Fit(), new Node("Text") { text, new Fit() } });
        page.Add(new Node("Broken") { new Text(float.NaN, 0), new Fit() });
        host.Frames();

        Assert.Equal(new(10, 20), page.Find("Sound")!.Size);
        Assert.NotEmpty(errors.Errors);
        Assert.All(errors.Errors, error => Assert.Matches("Cells|Broken", error));
        var count = errors.Errors.Count;
        host.Frames(3);
        Assert.Equal(count, errors.Errors.Count);
    }

    static Vector2 CornerOf(Node node)
    {
        var corner = node.Parent!.FromWorld(node.WorldPosition) - node.Layout.Pivot * node.Size + node.Parent.Layout.Pivot * node.Parent.Size;
        return new(MathF.Round(corner.X, 2), MathF.Round(corner.Y, 2));
    }

    /// <summary>A stub for content with an intrinsic size.</summary>
    sealed class Text(float width, float height) : Component, IMeasured
    {
        public Vector2 Size
        {
            get;
            set
            {
                field = value;
                if (IsRunning) Remeasure();
            }
        } = new(width, height);

        public Vector2 Measure(float width) => Size;
    }
}
