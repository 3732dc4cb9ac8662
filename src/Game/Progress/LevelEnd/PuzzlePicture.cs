using System.Numerics;
using SkiaSharp;

namespace Kestova.Game.Progress;

/// <summary>Cuts a picture into pieces, and paints them.</summary>
/// <param name="art">The picture; null while it loads, which leaves the pieces blank.</param>
sealed class PuzzlePicture(Sprite? art) : IDisposable
{
    const float Seam = 2.5f, Corner = 24, Blur = 12;

    /// <summary>Room around a piece for its knobs and its shadow.</summary>
    const float Reach = 76;

    static readonly Jigsaw jigsaw = new(Size);
    static readonly SKRoundRect window = new(SKRect.Create(Size.X, Size.Y), Corner);
    static readonly SKPaint paper = new() { Color = new(0xFF, 0xF1, 0xD6) };
    static readonly SKPaint ghost = new()
    {
        ColorFilter = SKColorFilter.CreateColorMatrix(
        [
            0.2f, 0.55f, 0.07f, 0, 0.12f,
            0.19f, 0.52f, 0.07f, 0, 0.04f,
            0.16f, 0.45f, 0.06f, 0, 0,
            0, 0, 0, 0.3f, 0,
        ]),
    };
    static readonly SKPaint seam = new() { IsAntialias = true, IsStroke = true, StrokeWidth = Seam, Color = new(0x6B, 0x3A, 0x17, 0x50) };
    static readonly SKPaint shadow = new() { Color = new(0x46, 0x23, 0x05, 0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur) };
    static readonly SKPaint light = new() { IsAntialias = true, Color = new(0xFF, 0xF6, 0xC8, 0x78) };

    readonly Lock turn = new();

    /// <summary>Rendered for the first piece and shared by all: painting the art anew for each would take most of a frame.</summary>
    SKImage? pixels;

    /// <summary>In canvas units.</summary>
    public static Vector2 Size => new(800, 1100);

    /// <summary>The size of each piece's sprite, with the piece centered in it.</summary>
    public static Vector2 PieceSize => jigsaw.Cell + new Vector2(2 * Reach);

    /// <summary>A piece's position relative to the picture's center.</summary>
    public static Vector2 PositionOf(int piece) => (jigsaw.Middles[piece] - Size / 2) * new Vector2(1, -1);

    public static Sprite ShadowOf(int piece) => Around(piece, static (canvas, outline) => canvas.DrawPath(outline, shadow));

    public static Sprite GlowOf(int piece) => Around(piece, static (canvas, outline) => canvas.DrawPath(outline, light));

    public Sprite FaceOf(int piece) => Around(piece, (canvas, outline) =>
    {
        canvas.ClipPath(outline, antialias: true);
        PaintPaper(canvas);
        PaintArt(canvas);
        canvas.DrawPath(outline, seam);
    });

    /// <summary>The whole picture with only these pieces in place; the rest is shown faintly.</summary>
    public Sprite With(int[] pieces) => new("puzzle", Size, canvas =>
    {
        PaintPaper(canvas);
        PaintArt(canvas, ghost);
        using var all = new SKPathBuilder();
        foreach (var piece in pieces) all.AddPath(jigsaw.Pieces[piece]);
        using var laid = all.Detach();
        canvas.Save();
        canvas.ClipPath(laid, antialias: true);
        PaintArt(canvas);
        canvas.Restore();
        canvas.DrawPath(jigsaw.Seams, seam);
    });

    public void Dispose() => pixels?.Dispose();

    static Sprite Around(int piece, Action<SKCanvas, SKPath> paint) => new("puzzle piece", PieceSize, canvas =>
    {
        var corner = jigsaw.Middles[piece] - PieceSize / 2;
        canvas.Translate(-corner.X, -corner.Y);
        paint(canvas, jigsaw.Pieces[piece]);
    });

    /// <summary>Later drawing is clipped to the paper.</summary>
    static void PaintPaper(SKCanvas canvas)
    {
        canvas.ClipRoundRect(window, antialias: true);
        canvas.DrawPaint(paper);
    }

    /// <summary>Paints the art to cover the whole puzzle, keeping its aspect ratio.</summary>
    void PaintArt(SKCanvas canvas, SKPaint? paint = null)
    {
        if (art is null) return;
        var scale = Math.Max(Size.X / art.Size.X, Size.Y / art.Size.Y);
        lock (turn) pixels ??= art.Render(canvas.TotalMatrix.ScaleX * scale);
        var area = art.Size * scale;
        var target = SKRect.Create((Size.X - area.X) / 2, (Size.Y - area.Y) / 2, area.X, area.Y);
        canvas.DrawImage(pixels, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
