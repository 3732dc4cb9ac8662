/*
 * Drives a ScrollView by drags, wheel, bar and code on a screen of 400 by 800 and checks where its
 * content comes to rest. List builds rows of 100 units in a canvas measured in pixels, Drag moves
 * the pointer in ten steps with frames between them, and Pass runs frames at a chosen rate. Y
 * grows upwards: Content.Y rises from 0 as the list is scrolled down, while Position.Y falls from
 * 1 at the top to 0 at the end.
 */
using System.Numerics;

namespace Kestova.Engine.Tests;

public sealed class ScrollViewTests : IDisposable
{
    readonly HeadlessHost host = new(400, 800);
    readonly List<string> clicks = [];

    [Fact]
    public void ADragThatStartsOnAButtonScrollsAndClicksNothing()
    {
        var list = List(rows: 20);
        var first = list.Content.Children[0];
        host.Tap(first);
        Assert.Equal(["0"], clicks);

        // Of 2000 units 800 are seen, so 1200 can be scrolled, and 150 up gives a Position.Y of
        // about 1 - 150 / 1200 = 0.875.
        Drag(new(200, 500), new(0, 150));

        Assert.Equal(["0"], clicks);
        Assert.InRange(list.Content.Y, 130, 170);
        Assert.InRange(list.Position.Y, 0.8f, 0.99f);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(144)]
    public void AThrowCarriesAsFarAtAnyFrameRate(int rate)
    {
        var list = List(rows: 60);
        // A velocity of 2000 has to carry 1000 units, whether in 120 frames or in 864, so the
        // slowing must follow the time that has passed and not the number of frames.
        list.Velocity = new(0, 2000);
        Pass(seconds: 6, rate);
        Assert.Equal(1000, list.Content.Y, 5f);

        // Flung past the end, the list springs back.
        list.Velocity = new(0, -9000);
        Pass(seconds: 0.25, rate);
        Assert.InRange(list.Content.Y, -200, -5);
        Pass(seconds: 3, rate);
        Assert.Equal(0, list.Content.Y, 0.01f);
        Assert.Equal(default, list.Velocity);
    }

    [Fact]
    public void PulledPastItsEndItYieldsLessThanTheHandAndSlidesBack()
    {
        var list = List(rows: 20);
        Drag(new(200, 600), new(0, -300), letsGo: false);
        Assert.InRange(list.Content.Y, -200, -80);
        // While the pointer is down the list stays pulled out; sliding back waits for the release.
        host.Wait(1);
        Assert.InRange(list.Content.Y, -200, -80);

        host.Release();
        host.Wait(1);
        Assert.Equal(0, list.Content.Y, 0.01f);
    }

    [Fact]
    public void APressStopsItEvenOnAButton()
    {
        var list = List(rows: 60);
        Drag(new(200, 300), new(0, 300));
        Assert.True(list.Velocity.Y > 500);

        host.Press(new(200, 400));
        host.Frames();
        // Read after the frame that handles the press. From then on not even a small glide is
        // allowed, as the two values must be equal.
        var position = list.Content.Y;
        host.Frames(20);

        Assert.Equal(position, list.Content.Y);
    }

    [Fact]
    public void ADragAcrossGoesToTheScrollViewAroundIt()
    {
        var inner = List(rows: 20);
        var pages = new Node("Pages", Layout.Left(1200));
        var outer = new ScrollView(pages) { IsHorizontal = true, IsVertical = false };
        var window = new Node("Window", Layout.Fill()) { outer, pages };
        host.Stage.Root.Children[0].Add(window);
        pages.Add(inner.Node);
        inner.Node.Layout = Layout.Left(400);
        host.Frames();

        Drag(new(300, 400), new(-150, 20));
        Assert.InRange(pages.X, -400, -100);
        Assert.Equal(0, inner.Content.Y, 0.01f);

        outer.Position = default;
        Drag(new(300, 400), new(20, 150));
        Assert.Equal(0, pages.X, 0.01f);
        Assert.InRange(inner.Content.Y, 100, 400);

        // When the inner view is disabled, the outer one gets drags in both directions.
        inner.On = false;
        // Read after the view is switched off, since the drag before may have left it gliding.
        var position = inner.Content.Y;
        Drag(new(300, 400), new(0, 150));
        Assert.Equal(position, inner.Content.Y);
    }

    [Fact]
    public void ItsPositionCanBeSetAndLedAndRunsFromTheTopDown()
    {
        // 18 rows leave 1800 - 800 = 1000 units to scroll, so a Position.Y of 0.25 means a
        // Content.Y of (1 - 0.25) * 1000 = 750.
        var list = List(rows: 18);
        Assert.Equal(new Vector2(0, 1), list.Position);

        var done = false;
        list.ScrollTo(new(0, 0.25f), 0.2f).OnDone(() => done = true);
        host.Wait(0.3);

        Assert.True(done);
        Assert.Equal(750, list.Content.Y, 0.1f);
        Assert.Equal(0.25f, list.Position.Y, 0.001f);
    }

    [Fact]
    public void ATurnOfTheWheelMovesItButNotPastTheEnd()
    {
        var list = List(rows: 20);
        host.Move(new(200, 400));
        host.Scroll(-2);
        host.Wait(1);
        Assert.Equal(320, list.Content.Y, 0.1f);

        // One line of the wheel moves 160 units, so 20 lines back ask for 3200 where 320 are left.
        // Every frame is checked because an overshoot that sprang back would be gone at the end.
        host.Scroll(20);
        for (var i = 0; i < 60; i++)
        {
            host.Frames();
            Assert.True(list.Content.Y > -0.1f);
        }
    }

    [Fact]
    public void TheBarShowsWhatIsSeenMovesTheListAndHidesWhenAllFits()
    {
        var list = List(rows: 16);
        var handle = new Node("Handle") { new Panel(new() { Top = "red", Bottom = "red" }) };
        list.Bar = new(handle);
        host.Stage.Root.Children[0].Add(new Node("Bar", Layout.Right(20)) { list.Bar, handle });
        host.Frames(2);
        Assert.Equal(0.5f, list.Bar.Size, 0.001f);
        Assert.Equal(400, handle.Height, 0.1f);

        // The bar is 800 high and the handle 400, which leaves 400 to move in; 200 down is half of
        // that.
        Drag(host.PointOf(handle), new(0, -200));
        Assert.Equal(0.5f, list.Position.Y, 0.03f);

        list.Content.Clear();
        list.Content.Height = 300;
        host.Frames(2);
        Assert.False(list.Bar.Node.Active);
    }

    [Fact]
    public void AnotherContentTakesOverAtItsOwnPlace()
    {
        var list = List(rows: 60);
        list.Velocity = new(0, 3000);
        host.Frames(5);
        var (old, position) = (list.Content, list.Content.Y);
        var next = new Node("Next", Layout.Bottom(2000));
        old.Parent!.Add(next);
        list.Content = next;
        host.Frames(5);

        Assert.Equal(position, old.Y);
        // Layout.Bottom starts the new content at its lower end, so its Position.Y is 0 and not 1.
        // The old one has to stay where it was although it was gliding.
        Assert.Equal(default, list.Position);
        Drag(new(200, 400), new(0, -100));
        Assert.True(next.Y < -50);
    }

    [Fact]
    public void AtRestItAsksForNoNewPictureAndNoMemory()
    {
        var list = List(rows: 20);
        Drag(new(200, 600), new(0, -200));
        host.Wait(5);
        var changes = 0;
        list.Changed += () => changes++;
        host.Stage.Frame(static _ => { });
        host.Frames(10);

        var drawn = 0;
        // Made before the first reading of the memory, so that the delegate isn't counted.
        Action<Action<SkiaSharp.SKCanvas>> count = _ => drawn++;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) host.Stage.Frame(count);

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal((0, 0), (drawn, changes));
    }

    public void Dispose() => host.Dispose();

    /// <summary>A list that fills the screen, with buttons of 100 units one under the other.</summary>
    ScrollView List(int rows)
    {
        var content = new Node("Content", Layout.Top(rows * 100));
        for (var i = 0; i < rows; i++)
        {
            // Declared inside the loop so that each button keeps its own number; a lambda over i
            // would read its last value.
            var name = $"{i}";
            content.Add(new Node(name, Layout.Top(100).Move(0, -100 * i))
            {
                new Panel(new() { Top = "white", Bottom = "white" }),
                new Button(() => clicks.Add(name)),
            });
        }

        var view = new ScrollView(content);
        host.Stage.Root.Add(new Node("Screen") { Canvas.InPixels(), new Node("List", Layout.Fill()) { new Mask(), view, content } });
        host.Frames();
        return view;
    }

    void Drag(Vector2 from, Vector2 offset, bool letsGo = true)
    {
        host.Press(from);
        for (var step = 1; step <= 10; step++)
        {
            host.Frames();
            host.Move(from + offset * step / 10);
        }

        host.Frames();
        if (letsGo) host.Release();
        if (letsGo) host.Frames();
    }

    void Pass(double seconds, int rate)
    {
        for (var i = 0; i < seconds * rate; i++)
        {
            // The clock is moved by hand before the frame that sees it: 0.25 seconds at a rate of
            // 20 are 5 frames.
            host.Time.Advance(TimeSpan.FromSeconds(1.0 / rate));
            host.Stage.Frame();
        }
    }
}
