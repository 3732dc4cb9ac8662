using System.Collections.Concurrent;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// The shadow of a plate. It is blurred once for each roundness and stretched from then on: blurring it in every frame
/// would cost more than the plate itself.
/// </summary>
static class SoftShadow
{
    /// <summary>Nothing is drawn in the middle, which the plate covers.</summary>
    static readonly SKLatticeRectType[] parts = [0, 0, 0, 0, SKLatticeRectType.Transparent, 0, 0, 0, 0];

    static readonly SKColor[] noColors = new SKColor[parts.Length];

    static readonly ConcurrentDictionary<(int Corner, int Width), SKImage> images = new();

    /// <summary>Paints what is seen of it around and below the plate.</summary>
    public static void Paint(SKCanvas canvas, SKRect plate, float corner, float width)
    {
        var image = images.GetOrAdd(((int)corner, (int)width), static key => Blur(key.Corner, key.Width));
        int[] cuts = [image.Width / 2, image.Width / 2 + 1];
        plate.Offset(0, width / 2);
        plate.Inflate(width, width);
        canvas.DrawImageLattice(image, new() { XDivs = cuts, YDivs = cuts, RectTypes = parts, Colors = noColors }, plate, SKFilterMode.Linear);
    }

    static SKImage Blur(int corner, int width)
    {
        var side = 2 * (corner + 2 * width) + 1;
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width / 2f);
        using var paint = new SKPaint { IsAntialias = true, Color = new(70, 35, 5, 90), MaskFilter = blur };
        surface.Canvas.DrawRoundRect(new(width, width, side - width, side - width), corner, corner, paint);
        return surface.Snapshot();
    }
}
