using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A picture that can be drawn at any size. It is rendered aside when it is first drawn, and again when it is needed
/// larger than ever before; smaller ones are made from that.
/// </summary>
/// <param name="size">The native size in canvas units.</param>
/// <param name="paint">Paints it in its native size, on any thread.</param>
public sealed class Sprite(string name, Vector2 size, Action<SKCanvas> paint) : IDisposable
{
    static Sprite() => SKGraphics.SetResourceCacheTotalByteLimit(1 << 20);

    /// <summary>More pixels than this on one side are asking for trouble with graphics cards.</summary>
    const float LargestSide = 4096;

    /// <summary>What is picked up grows by a tenth; that isn't worth a new rendering.</summary>
    const float Tolerance = 1.1f;

    /// <summary>What outgrows its rendering probably goes on growing.</summary>
    const float Headroom = 1.5f;

    /// <summary>So many pixels are worth a thread of their own.</summary>
    const int StripPixels = 100_000;

    Task<SKImage>? image;
    float pixelsPerUnit;

    /// <summary>When somebody last drew it, by the painter's clock.</summary>
    internal double LastDrawn { get; set; }

    public string Name { get; } = name;

    public Vector2 Size { get; } = Vector2.Max(size, Vector2.One);

    /// <summary>The margins that keep their size when the picture is stretched; without any it is scaled as a whole.</summary>
    public Edges Border { get; init; }

    /// <summary>Whether several threads may paint a large one, each its own strip. It pays when what lies outside costs little.</summary>
    internal bool InStrips { get; init; }

    /// <summary>Takes a picture from a file of its own, such as a downloaded one; nothing if it can't be read.</summary>
    public static Sprite? Open(string file)
    {
        using var codec = SKCodec.Create(file);
        if (codec is null) return null;
        var size = codec.Info.Size;
        return new(Path.GetFileName(file), new(size.Width, size.Height), canvas =>
        {
            using var image = SKImage.FromEncodedData(file);
            canvas.DrawImage(image, SKRect.Create(size), SKSamplingOptions.Default);
        });
    }

    /// <summary>Renders it now, so that nobody waits for it when it comes into sight.</summary>
    /// <param name="width">How many pixels wide it will be drawn.</param>
    public void Prepare(float width) => At(width / Size.X);

    /// <summary>The picture with that many pixels a unit or more.</summary>
    internal Task<SKImage> At(float wanted)
    {
        var most = LargestSide / Math.Max(Size.X, Size.Y);
        wanted = Math.Min(wanted, most);
        if (image is not null && wanted <= pixelsPerUnit * Tolerance) return image;
        pixelsPerUnit = image is null ? wanted : Math.Min(wanted * Headroom, most);
        Dispose();
        return image = RenderAside(pixelsPerUnit);
    }

    /// <summary>Leaves a large picture to the graphics card alone; small ones are gathered there in an <see cref="Atlas"/>.</summary>
    internal SKImage MoveTo(GRContext card)
    {
        var pixels = image!.Result;
        if (Atlas.Takes(pixels) || pixels.IsTextureBacked) return pixels;
        var texture = pixels.ToTextureImage(card, mipmapped: false, budgeted: false);
        image = Task.FromResult(texture);
        pixels.Dispose();
        return texture;
    }

    /// <summary>Gives back the memory at once. Drawn again, it is rendered again.</summary>
    public void Dispose()
    {
        image?.ContinueWith(static done => done.Result.Dispose(), TaskContinuationOptions.ExecuteSynchronously);
        image = null;
    }

    Task<SKImage> RenderAside(float scale) => Task.Run(() => Render(scale));

    internal SKImage Render(float scale)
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
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xC9, 0x8F, 0x52), IsStroke = true, StrokeWidth = unit / 2, StrokeCap = SKStrokeCap.Round, PathEffect = dashes };
        canvas.DrawRoundRect(new(unit, unit, size.X - unit, size.Y - unit), 2 * unit, 2 * unit, paint);
    }
}
