using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A resolution-independent picture. It holds no pixels; those are rendered in the background at the size in which it is drawn.
/// </summary>
/// <param name="size">The native size in canvas units.</param>
/// <param name="paint">Paints it in its native size, on any thread.</param>
public sealed class Sprite(string name, Vector2 size, Action<SKCanvas> paint)
{
    /// <summary>Keeps Skia's own caches small, since finished images are cached by the engine.</summary>
    static Sprite()
    {
        SKGraphics.SetResourceCacheTotalByteLimit(1 << 20);
        SKGraphics.SetFontCacheLimit(1 << 19);
    }

    /// <summary>The largest texture size that is safe on all GPUs.</summary>
    internal const float LargestSide = 4096;

    /// <summary>The minimum number of pixels per thread when rendering in strips.</summary>
    const int StripPixels = 100_000;

    public string Name { get; } = name;

    public Vector2 Size { get; } = Vector2.Max(size, Vector2.One);

    /// <summary>The margins that keep their size when the picture is stretched; without any it is scaled as a whole.</summary>
    public Edges Border { get; init; }

    /// <summary>The maximum resolution of its longer side. Blurry pictures such as glows need little.</summary>
    public float MaxPixels { get; init; } = LargestSide;

    /// <summary>Whether a large image may be rendered in parallel strips. That pays off when clipped content is cheap to skip.</summary>
    internal bool InStrips { get; init; }

    /// <summary>Whether it is replaced so soon that it has to be waited for, or it would never show.</summary>
    internal bool IsBrief { get; init; }

    /// <summary>The largest scale at which the sprite is rendered, in pixels per unit.</summary>
    internal float LargestScale => Math.Min(MaxPixels, LargestSide) / Math.Max(Size.X, Size.Y);

    /// <summary>Starts rendering it now, so that it is ready when it becomes visible.</summary>
    /// <param name="width">How many pixels wide it will be drawn.</param>
    public void Prepare(float width) => Stage.Current.Renderings.Prepare(this, width / Size.X);

    /// <summary>Paints it in its native size, as a part of another picture.</summary>
    internal void Paint(SKCanvas canvas) => paint(canvas);

    /// <summary>Rasterises it at that many pixels per unit. Thread-safe.</summary>
    public SKImage Render(float scale)
    {
        try
        {
            return Render(scale, paint);
        }
        catch (Exception exception)
        {
            Log.Error($"The picture '{Name}' can't be drawn; a placeholder stands in for it", exception);
            return Render(scale, canvas => PaintPlaceholder(canvas, Size));
        }
    }

    SKImage Render(float scale, Action<SKCanvas> paint)
    {
        var pixels = new SKImageInfo((int)MathF.Ceiling(Size.X * scale), (int)MathF.Ceiling(Size.Y * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var bitmap = new SKBitmap(pixels, SKBitmapAllocFlags.ZeroPixels);
        var strips = InStrips ? Math.Clamp(pixels.Width * pixels.Height / StripPixels, 1, Environment.ProcessorCount) : 1;
        if (strips == 1) PaintRows(0, pixels.Height);
        else Parallel.For(0, strips, strip => PaintRows(pixels.Height * strip / strips, pixels.Height * (strip + 1) / strips));
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);

        void PaintRows(int top, int bottom)
        {
            using var surface = SKSurface.Create(pixels.WithSize(pixels.Width, bottom - top), bitmap.GetPixels() + top * bitmap.RowBytes, bitmap.RowBytes);
            surface.Canvas.Translate(0, -top);
            surface.Canvas.Scale(pixels.Width / Size.X, pixels.Height / Size.Y);
            paint(surface.Canvas);
        }
    }

    internal static void PaintPlaceholder(SKCanvas canvas, Vector2 size)
    {
        var unit = Math.Min(size.X, size.Y) / 10;
        using var dashes = SKPathEffect.CreateDash([unit, unit], 0);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = new(0xC9, 0x8F, 0x52),
            IsStroke = true,
            StrokeWidth = unit / 2,
            StrokeCap = SKStrokeCap.Round,
            PathEffect = dashes,
        };
        canvas.DrawRoundRect(new(unit, unit, size.X - unit, size.Y - unit), 2 * unit, 2 * unit, paint);
    }
}
