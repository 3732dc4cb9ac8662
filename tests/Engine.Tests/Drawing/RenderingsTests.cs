/*
 * Checks how long renderings are kept and when they are shared, mostly by counting how often a
 * sprite is painted. Red makes a sprite whose paint callback adds the width of its canvas to the
 * painted list, and Watch lets time pass with one draw per second. The other tests compare whole
 * screenshots from before and after a picture was out of sight.
 */
using SkiaSharp;

namespace Kestova.Engine.Tests;

public sealed class RenderingsTests
{
    /// <summary>How wide the picture was each time that it was painted.</summary>
    readonly List<int> painted = [];

    /// <summary>
    /// A large picture outlasts 2 seconds out of sight but not 6, a small one 15 but not 30. Being
    /// seen keeps the large one for all 30 seconds.
    /// </summary>
    [Theory]
    [InlineData(400, true, 30, 1)]
    [InlineData(400, false, 2, 1)]
    [InlineData(400, false, 6, 2)]
    [InlineData(100, false, 15, 1)]
    [InlineData(100, false, 30, 2)]
    public void APictureIsKeptWhileItIsSeenAndComesBackWhenItWasNot(float side, bool isSeen, int seconds, int times)
    {
        var node = Square(side);
        using var host = Screenshots.Show(node);
        host.TakeScreenshot();

        node.Active = isSeen;
        Watch(host, seconds);
        node.Active = true;

        // The screenshot has to come before the count, since drawing is what paints a dropped
        // picture again.
        Assert.Equal(SKColors.Red, host.TakeScreenshot().GetPixel(200, 200));
        Assert.Equal(times, painted.Count);
    }

    [Fact]
    public void AScreenAtRestIsSeenThoughNotDrawn()
    {
        using var host = Screenshots.Show(Square(400));
        Watch(host, 2);
        // A minute goes by without a draw by the test, and it must not count as a minute out of
        // sight.
        host.Wait(60);
        Watch(host, 2);

        Assert.Single(painted);
    }

    [Fact]
    public void TextsAndBackdropsComeBackToo()
    {
        var all = new Node("All", Layout.Fill())
        {
            new Group(),
            new Node("Land", Layout.Fill()) { new Backdrop(), Square(400) },
            new Node("Text", Layout.Fill()) { new Label(new(new("Nunito_900Black.ttf"), 40, "blue"), "Back") },
        };
        using var host = Screenshots.Show(all);
        var before = host.TakeScreenshot().Bytes;

        all.Get<Group>()!.Opacity = 0;
        // Thirty seconds are enough for even the small picture above to be dropped, so what
        // returns has been rendered anew.
        Watch(host, 30);
        all.Get<Group>()!.Opacity = 1;

        Assert.Equal(before, host.TakeScreenshot().Bytes);
    }

    [Fact]
    public void EachSizeHasItsOwnPixelsAndNearOnesShareThem()
    {
        var sprite = Red();
        using var host = Screenshots.Show(new Node("All", Layout.Fill()) { Square(300, sprite), Square(280, sprite), Square(40, sprite), Square(42, sprite) });
        Watch(host, 3);

        // The squares of 300 and 280 share one rendering, as do those of 40 and 42, which makes
        // two paintings for four squares. Sorting keeps the order of painting out of the test.
        Assert.Equal([40, 300], painted.Order());
    }

    /// <summary>
    /// Covers a size of zero, a negative size, and a scale of zero at full size.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(-20, 1)]
    [InlineData(100, 0)]
    public void WhatHasShrunkToNothingShowsNothingAndGrowsAgain(float side, float scale)
    {
        var node = Square(100);
        node.Add(new Label(new(new("Nunito_900Black.ttf"), 40, "blue"), "·"));
        using var host = Screenshots.Show(node);
        var before = host.TakeScreenshot().Bytes;

        (node.Size, node.Scale) = (new(side), new(scale));
        Assert.DoesNotContain(SKColors.Red, host.TakeScreenshot().Pixels);
        (node.Size, node.Scale) = (new(100), new(1));
        Watch(host, 1);

        Assert.Equal(before, host.TakeScreenshot().Bytes);
    }

    static void Watch(HeadlessHost host, int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            host.Wait(1);
            host.Draw().Dispose();
        }
    }

    Node Square(float side, Sprite? sprite = null) => new("Square", Layout.Size(side, side)) { new Picture(sprite ?? Red()) };

    Sprite Red() => new("red", new(64), canvas =>
    {
        // The clip is as wide as the canvas in real pixels, whereas the sprite's own size is 64
        // throughout. The lock allows for painting on several threads.
        lock (painted) painted.Add(canvas.DeviceClipBounds.Width);
        canvas.Clear(SKColors.Red);
    });
}
