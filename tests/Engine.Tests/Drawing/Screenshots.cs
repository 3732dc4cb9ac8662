using SkiaSharp;

namespace Kestova.Engine.Tests;

/// <summary>Inspects what is drawn on a black screen of 400 × 400 pixels, one pixel per unit.</summary>
static class Screenshots
{
    public static HeadlessHost Show(Node node, string? content = null)
    {
        var host = new HeadlessHost(400, 400, content);
        host.Stage.Root.Add(new Node("Canvas") { Canvas.InPixels(), node });
        return host;
    }

    public static SKBitmap TakeScreenshot(this HeadlessHost host)
    {
        using var image = host.Draw();
        return SKBitmap.FromImage(image);
    }

    /// <summary>The smallest rectangle around everything that isn't black.</summary>
    public static SKRectI DrawnArea(this SKBitmap screenshot)
    {
        var area = new SKRectI(screenshot.Width, screenshot.Height, 0, 0);
        for (var i = 0; i < screenshot.Width * screenshot.Height; i++)
        {
            var (y, x) = Math.DivRem(i, screenshot.Width);
            if (screenshot.GetPixel(x, y) == SKColors.Black) continue;
            area = new(Math.Min(area.Left, x), Math.Min(area.Top, y), Math.Max(area.Right, x + 1), Math.Max(area.Bottom, y + 1));
        }

        return area;
    }
}
