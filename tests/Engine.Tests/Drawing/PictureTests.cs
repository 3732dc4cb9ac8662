/*
 * Puts a Picture on the black 400 × 400 screen and judges it by its drawn area or by single
 * pixels. Most tests use the sprite from Flag, 100 × 50 with a red left and a blue right half, so
 * the place where red meets blue tells how it was scaled. The last test measures memory instead
 * and draws straight to a surface of its own.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine.Tests;

public class PictureTests
{
    /// <summary>
    /// The node spans 100 to 300 both ways. Inside doubles the flag to 200 × 100, which leaves 50
    /// pixels free above and below. Cover needs 400 × 200, and the expected area shows that the
    /// surplus is cut off at the node.
    /// </summary>
    [Theory]
    [InlineData(FitMode.Inside, 100, 150, 300, 250)]
    [InlineData(FitMode.Cover, 100, 100, 300, 300)]
    [InlineData(FitMode.Stretch, 100, 100, 300, 300)]
    public void FitsIntoItsNode(FitMode fitting, int left, int top, int right, int bottom)
    {
        using var host = Screenshots.Show(new Node("Square", Layout.Size(200, 200)) { new Picture(Flag()) { FitMode = fitting } });
        Assert.Equal(new SKRectI(left, top, right, bottom), host.TakeScreenshot().DrawnArea());
    }

    /// <summary>
    /// A quarter of 200 pixels is 50, counted from the left for Right and from the bottom for Up.
    /// Around turns clockwise from the top, so 0.25 gives the upper right quarter and 0.5 the right
    /// half.
    /// </summary>
    [Theory]
    [InlineData(FillDirection.Right, 0.25f, 100, 100, 150, 300)]
    [InlineData(FillDirection.Up, 0.25f, 100, 250, 300, 300)]
    [InlineData(FillDirection.Around, 0.25f, 200, 100, 300, 200)]
    [InlineData(FillDirection.Around, 0.5f, 200, 100, 300, 300)]
    [InlineData(FillDirection.Around, 1, 100, 100, 300, 300)]
    public void ShowsTheShareThatIsFilled(FillDirection direction, float fill, int left, int top, int right, int bottom)
    {
        var picture = new Picture(Flag()) { FitMode = FitMode.Stretch, Fill = fill, FillDirection = direction };
        using var host = Screenshots.Show(new Node("Square", Layout.Size(200, 200)) { picture });
        Assert.Equal(new SKRectI(left, top, right, bottom), host.TakeScreenshot().DrawnArea());
    }

    [Fact]
    public void KeepsTheBorderWhenItStretches()
    {
        // The left 60 pixels keep their own size, so red still ends at x 50. Stretched evenly, it
        // would reach 200 and the pixel at 55 would be red.
        using var host = Screenshots.Show(new Node("Wide", Layout.Size(400, 50)) { new Picture(Flag(border: new(60, 0, 10, 0))) });
        var shot = host.TakeScreenshot();
        Assert.Equal(SKColors.Red, shot.GetPixel(45, 200));
        Assert.Equal(SKColors.Blue, shot.GetPixel(55, 200));
    }

    [Fact]
    public void StaysSharpHoweverLargeItGrows()
    {
        var node = new Node("Tiny", Layout.Size(2, 1)) { new Picture(Flag()) };
        using var host = Screenshots.Show(node);
        // Draws the picture at 2 × 1 pixels first, so that a rendering of that size exists before
        // the node grows to 400 × 200. Enlarging those two pixels would blur the colours around x
        // 200.
        host.TakeScreenshot();
        node.Scale = new(200);
        var shot = host.TakeScreenshot();
        Assert.Equal(SKColors.Red, shot.GetPixel(197, 200));
        Assert.Equal(SKColors.Blue, shot.GetPixel(202, 200));
    }

    [Fact]
    public void TintsGreysAndFades()
    {
        var picture = new Picture(new Sprite("white", new(10), static canvas => canvas.Clear(SKColors.White))) { Tint = "red" };
        using var host = Screenshots.Show(new Node("Group", Layout.Fill()) { new Group { Opacity = 0.5f }, new Node("Picture", Layout.Fill()) { picture } });
        // Half of 255 over black rounds to 128. With the picture's own alpha of a half on top, a
        // quarter is left, which is 64.
        Assert.Equal(new SKColor(128, 0, 0), host.TakeScreenshot().GetPixel(200, 200));

        picture.Alpha = 0.5f;
        Assert.Equal(new SKColor(64, 0, 0), host.TakeScreenshot().GetPixel(200, 200));

        (picture.Sprite, picture.Tint, picture.IsGrey) = (Flag(), Color.White, true);
        // The left of the flag is pure red, so equal channels here can only come from IsGrey. The
        // check for more than zero rules out plain black.
        var grey = host.TakeScreenshot().GetPixel(10, 200);
        Assert.True(grey.Red > 0 && grey.Red == grey.Green && grey.Green == grey.Blue);
    }

    [Fact]
    public void ShowsAnOverrideUntilItIsTakenAway()
    {
        var picture = new Picture(Flag()) { Override = new("other", new(30, 20), static canvas => canvas.Clear(SKColors.Lime)) };
        var node = new Node("Picture") { picture };
        using var host = Screenshots.Show(node);
        // The size comes from the override while there is one: 30 × 20 doubled is 60 × 40. The
        // pixel at x 190 lies within both sizes, and in the red half of the flag.
        picture.SetNativeSize(2);
        Assert.Equal(new Vector2(60, 40), node.Size);
        Assert.Equal(SKColors.Lime, host.TakeScreenshot().GetPixel(190, 200));

        picture.Override = null;
        picture.SetNativeSize();
        Assert.Equal(new Vector2(100, 50), node.Size);
        Assert.Equal(SKColors.Red, host.TakeScreenshot().GetPixel(190, 200));
    }

    [Fact]
    public void DrawsAStillScreenWithoutAllocating()
    {
        using var host = Screenshots.Show(new Node("Things", Layout.Fill())
        {
            new Mask(20),
            new Picture(Flag()) { Fill = 0.4f, FillDirection = FillDirection.Around, Tint = "orange" },
            new Node("Text", Layout.Fill()) { new Label(new(new("Nunito_900Black.ttf"), 40, "red"), "Still 🍞") },
        });
        using var surface = SKSurface.Create(new SKImageInfo(400, 400));
        var canvas = surface.Canvas;
        // The first draws may allocate, for instance to render the pictures and the text, so they
        // happen before the measurement.
        Draw(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Draw(1000);
        // This leaves five bytes per draw, less than any object takes, so even one small
        // allocation in each draw would fail the test.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 5000);

        void Draw(int times)
        {
            for (; times > 0; times--) host.Stage.Draw(canvas);
        }
    }

    /// <summary>Red on the left, blue on the right.</summary>
    static Sprite Flag(Edges border = default) => new("flag", new(100, 50), PaintFlag) { Border = border };

    static void PaintFlag(SKCanvas canvas)
    {
        canvas.Clear(SKColors.Blue);
        using var paint = new SKPaint { Color = SKColors.Red };
        canvas.DrawRect(0, 0, 50, 50, paint);
    }
}
