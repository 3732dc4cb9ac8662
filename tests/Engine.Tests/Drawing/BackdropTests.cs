/*
 * Compares single pixels of screenshots to catch a Backdrop that shows an outdated or misplaced
 * rendering. One test slides a whole page aside, the other changes a single tree step by step, so
 * each of its checks starts from the state that the step before has left.
 */
using SkiaSharp;

namespace Kestova.Engine.Tests;

public class BackdropTests
{
    [Fact]
    public void OneThatSlidesAsideLeavesItsNeighbourInSight()
    {
        var page = new Node("Page", Layout.Fill()) { new Backdrop(), Ground("blue") };
        using var host = Screenshots.Show(new Node("Pages", Layout.Fill()) { Ground("red"), page });

        // This is half of the 400 pixel screen, so the red neighbour shows at x 100 and the blue
        // page at x 300.
        page.X = 200;

        using var shot = host.TakeScreenshot();
        Assert.Equal([SKColors.Red, SKColors.Blue], [shot.GetPixel(100, 200), shot.GetPixel(300, 200)]);

        static Node Ground(Color tint) => new("Ground", Layout.Fill()) { new Picture(Plain()) { FitMode = FitMode.Stretch, Tint = tint } };
    }

    /// <summary>The cached rendering must be dropped whenever its content changes.</summary>
    [Fact]
    public void ShowsEveryChange()
    {
        var thing = new Node("Thing", Layout.Size(100, 100)) { new Picture(Plain()) { Tint = "red" } };
        var land = new Node("Land", Layout.Fill())
        {
            new Backdrop(),
            new Node("Ground", Layout.Fill()) { new Picture(Plain()) { FitMode = FitMode.Stretch } },
            thing,
        };
        var around = new Node("Around", Layout.Fill()) { land };
        using var host = Screenshots.Show(around);
        AssertRed(150, 150);

        // The centred square moves from 150 to 250. A stale rendering would still be red at 248,
        // which AssertRed expects to be white.
        thing.X = 100;
        AssertRed(250, 150);

        // Y points up, so the top edge goes from 150 to 100.
        around.Y = 50;
        AssertRed(250, 100);

        thing.Get<Picture>()!.Tint = "blue";
        Assert.Equal(SKColors.Blue, host.TakeScreenshot().GetPixel(251, 101));

        thing.Get<Picture>()!.Tint = "red";
        // The centre is now at x 300, which puts the left edge at 300 - 50 + 100 = 350.
        host.Resize(600, 400);
        AssertRed(350, 100);

        thing.Destroy();
        host.Frames();
        Assert.Equal(SKColors.White, host.TakeScreenshot().GetPixel(351, 101));

        void AssertRed(int left, int top)
        {
            using var shot = host.TakeScreenshot();
            Assert.Equal(SKColors.Red, shot.GetPixel(left + 1, top + 1));
            Assert.Equal(SKColors.White, shot.GetPixel(left - 2, top + 1));
        }
    }

    static Sprite Plain() => new("plain", new(10), static canvas => canvas.Clear(SKColors.White));
}
