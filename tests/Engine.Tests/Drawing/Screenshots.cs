using SkiaSharp;

namespace Kestova.Engine.Tests;

/// <summary>Inspects what is drawn on a black screen of 400 × 400 pixels, one pixel per unit.</summary>
static class Shots
{
    public static HeadlessHost Show(Node node, string? content = null)
    {
        var host = new HeadlessHost(400, 400, content);
        host.Stage.Root.Add(new Node("Canvas") { Canvas.InPixels(), node });
        return host;
    }

    public static SKBitmap Shoot(this HeadlessHost host)
    {
        using var image = host.Draw();
        return SKBitmap.FromImage(image);
    }

    /// <summary>The smallest rectangle around everything that isn't black.</summary>
    public static SKRectI Ink(this SKBitmap shot)
    {
        var ink = new SKRectI(shot.Width, shot.Height, 0, 0);
        for (var i = 0; i < shot.Width * shot.Height; i++)
        {
            var (y, x) = Math.DivRem(i, shot.Width);
            if (shot.GetPixel(x, y) == SKColors.Black) continue;
            ink = new(Math.Min(ink.Left, x), Math.Min(ink.Top, y), Math.Max(ink.Right, x + 1), Math.Max(ink.Bottom, y + 1));
        }

        return ink;
    }
}
