/*
 * Exercises ScrollableDynamicList with up to 5000 rows of plain text, both from the top and
 * inverted. Build puts a list into a window of fixed size, the tests change or scroll its
 * elements, and Seen and PositionOf read the result back from the running labels. Changes to
 * Elements are followed by UpdateLayout, and then by frames or a wait that lets motion finish. The
 * nested Line supplies heights, views and deliberate failures, and counts the views it builds in
 * the test's built field.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class LongListTests : GameFixture
{
    /// <summary>
    /// A row takes 100 + 20 = 120 units. Row 8 begins at 960 and still reaches into the window of
    /// 1000, while row 9 would begin at 1080, so nine rows are in sight at the start.
    /// </summary>
    const float Window = 1000, Height = 100, Spacing = 20;

    int built;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyWhatIsInSightHasAView(bool isInverted)
    {
        var list = Build(isInverted, count: 5000);
        Assert.Equal("0 1 2 3 4 5 6 7 8", Seen(list));
        foreach (var target in (int[])[2500, 4999, 7])
        {
            list.ScrollTo(list.Elements[target], 0.3f);
            Host.Wait(0.5);
            Assert.Contains($"{target}", Seen(list).Split(' '));
        }

        // The sign follows the orientation, so that both cases fling the same way along the list.
        list.ScrollRect.Velocity = new(0, isInverted ? -9000 : 9000);
        Host.Wait(2);
        Assert.Equal(9, Seen(list).Split(' ').Length, 1d);
        // At least the nine rows in sight need a view. The upper bound shows that views are
        // reused, as three jumps and a fling through 5000 rows build no more than 16.
        Assert.InRange(built, 9, 16);
    }

    /// <summary>The fiftieth row is centred, and then the rows before it change.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlayerGoesOnLookingAtTheSameRows(bool isInverted)
    {
        var list = Build(isInverted, count: 100);
        list.ScrollTo(list.Elements[50], 0);
        Host.Wait(0.5);
        var (seen, y) = (Seen(list), PositionOf(50));

        // Before row 50 this adds 120 + 370 units, and the next steps take away 120 for the
        // removed row and 60 for the shrunken one. Row 50 would move by 310 if the list didn't
        // make up for it.
        list.Elements.InsertRange(10, [new Line(this, "a"), new Line(this, "b") { Height = 350 }]);
        list.Elements.RemoveAt(3);
        ((Line)list.Elements[0]).Height = 40;
        // Height is a plain property that tells the list nothing, so the element has to be
        // refreshed before the layout is updated.
        list.Elements[0].Refresh();
        list.UpdateLayout();
        Host.Frames();
        Assert.Equal(seen, Seen(list));
        Assert.Equal(y, PositionOf(50), 0.01f);

        // A row that moves to the start doesn't drag the viewport along; the others close the gap.
        y = PositionOf(53);
        // Found by its text, because two insertions and one removal have moved row 52 to index 53.
        var row = list.Elements.Find(static element => element is Line { Text: "52" })!;
        list.Elements.Remove(row);
        list.Elements.Insert(0, row);
        list.UpdateLayout();
        Host.Wait(1);
        Assert.Equal(y, PositionOf(53), 0.01f);
        Assert.Contains("50 51 53 54", Seen(list));
    }

    [Fact]
    public void AtTheBeginningWhatIsNewComesIntoSight()
    {
        var list = Build(isInverted: true, count: 3);
        var y = PositionOf(0);
        list.Elements.Insert(0, new Line(this, "new"));
        // Index 2 is row 1 by now, since the new row has pushed the others back by one.
        list.Elements.RemoveAt(2);
        list.UpdateLayout();
        Assert.Equal(y, PositionOf(0), 0.01f);
        Host.Wait(1);
        Assert.Equal("new 0 2", Seen(list));
        // UpdateLayout alone leaves row 0 in place. Only with time does it rise, to let the new
        // row in below it.
        Assert.True(PositionOf(0) > y);

        list.SetElements([]);
        Host.Frames();
        Assert.Equal("", Seen(list));
    }

    [Fact]
    public void AtItsStartItFollowsWhatComesEvenOnTheWayThere()
    {
        var list = Build(isInverted: true, count: 100);
        list.ScrollTo(list.Elements[50], 0);
        list.ScrollToStart(0.3f);
        // Stops a third of the way through the scroll of 0.3 s, so the first insertion meets a
        // list in motion and the second one at rest.
        Host.Wait(0.1);
        foreach (var text in (string[])["tall", "new"])
        {
            list.Elements.Insert(0, new Line(this, text) { Height = text == "tall" ? 2 * Window : Height });
            list.UpdateLayout();
            Host.Wait(1);
        }

        Assert.StartsWith("new", Seen(list), StringComparison.Ordinal);
    }

    [Fact]
    public void ARowThatFailsCostsOnlyItself()
    {
        ExpectFaults("Measuring a Line failed", "Showing a Line failed");
        var list = Build(isInverted: true, count: 3);
        // The NaN height makes GetHeight throw, and the text "broken" makes Fill throw, which
        // gives one fault of each expected kind.
        list.Elements.InsertRange(1, [new Line(this, "flat") { Height = float.NaN }, new Line(this, "broken")]);
        list.UpdateLayout();
        Host.Wait(1);
        Assert.Equal("0 1 2", Seen(list));
    }

    [Fact]
    public void ArrowsLeadToWhatWaitsOutOfSight()
    {
        var list = Build(isInverted: false, count: 300);
        var arrows = new UINavigationArrows();
        Stage.Root.Find("List")!.Add(new Node("Arrows", Layout.Fill()) { arrows });
        foreach (var index in (int[])[3, 100, 200]) ((Line)list.Elements[index]).IsWaiting = true;
        arrows.SetScroll(list);
        var (up, down) = (arrows.Node.Children[0], arrows.Node.Children[1]);
        // Row 3 is in sight at first, so the first tap down goes on to 100. A tap with nothing
        // further that way leaves the list where it is, as at 0, 200 and 3.
        foreach (var (arrow, next) in ((Node, int)[])[(up, 0), (down, 100), (down, 200), (down, 200), (up, 100), (up, 3), (up, 3)])
        {
            Host.Tap(arrow);
            Host.Wait(1);
            Assert.Contains($"{next}", Seen(list).Split(' '));
        }
    }

    [Fact]
    public void AtRestItCostsNothing()
    {
        Build(isInverted: false, count: 5000);
        // Lets the list settle before the count, so that the cost of building it isn't measured.
        Host.Wait(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Host.Frames(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    ScrollableDynamicList Build(bool isInverted, int count)
    {
        var list = new ScrollableDynamicList(isInverted) { Spacing = Spacing };
        Stage.Root.Add(new Node("Screen") { new Canvas(new(Theme.Width, Theme.Height)), new Node("List", Layout.Size(800, Window)) { list } });
        list.SetElements(Enumerable.Range(0, count).Select(number => new Line(this, $"{number}")));
        Host.Frames(2);
        return list;
    }

    /// <summary>
    /// Throws when no running label has this text, so the row must have a view at the time of the
    /// call.
    /// </summary>
    float PositionOf(int row) => Stage.Root.Find("List")!.AllBelow<Label>().First(line => line.IsRunning && line.Text == $"{row}").Node.WorldCenter.Y;

    /// <summary>Returns the visible rows, in list order.</summary>
    static string Seen(ScrollableDynamicList list)
    {
        // Y grows upwards. A content pivot at the top means that the first row has the greatest Y,
        // so the order is reversed to match the list.
        var direction = list.Node.Children[0].Layout.Pivot.Y > 0.5f ? -1 : 1;
        return string.Join(' ', list.Node.AllBelow<Label>()
            .Where(line => line.IsRunning && MathF.Abs(list.Node.FromWorld(line.Node.WorldPosition).Y) < (Window + Height) / 2)
            .OrderBy(line => line.Node.WorldCenter.Y * direction)
            .Select(static line => line.Text));
    }

    sealed class Line(LongListTests tests, string text) : ScrollableListElement<Label>
    {
        public string Text => text;

        public float Height { get; set; } = LongListTests.Height;

        public bool IsWaiting { get; set; }

        public override bool HasCTA => IsWaiting;

        protected internal override float GetHeight(float width) => float.IsNaN(Height) ? throw new ArithmeticException() : Height;

        protected override Label BuildView()
        {
            tests.built++;
            return new(Theme.Body);
        }

        protected override void Fill(Label view) => view.Text = text == "broken" ? throw new ArithmeticException() : text;
    }
}
