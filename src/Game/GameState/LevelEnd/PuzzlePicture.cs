using System.Numerics;
using SkiaSharp;

namespace Kestova.Game.Progress;

/// <summary>
/// A picture of which only some pieces are there; the rest shows faintly what it will be. Pieces fly in from where they
/// are held, turn upright above their gap and drop into it.
/// </summary>
sealed class PuzzlePicture : Graphic
{
    /// <summary>How much of its way a piece flies before it drops.</summary>
    const float Flight = 0.7f;

    /// <summary>How it looks up there: its size, the height of its arc, its first turn and how far its shadow falls.</summary>
    const float Lifted = 1.35f, Arc = 260, Turn = 160, Fall = 26;

    const float Seam = 2.5f, Corner = 24;

    static readonly Jigsaw jigsaw = new(Size);
    static readonly SKRoundRect window = new(SKRect.Create(Size.X, Size.Y), Corner);
    static readonly SKPaint paper = new() { Color = new(0xFF, 0xF1, 0xD6) };
    static readonly SKPaint ghost = new() { ColorFilter = SKColorFilter.CreateColorMatrix([0.2f, 0.55f, 0.07f, 0, 0.12f, 0.19f, 0.52f, 0.07f, 0, 0.04f, 0.16f, 0.45f, 0.06f, 0, 0, 0, 0, 0, 0.3f, 0]) };
    static readonly SKPaint seamPaint = new() { IsAntialias = true, IsStroke = true, StrokeWidth = Seam, Color = new(0x6B, 0x3A, 0x17, 0x50) };
    static readonly SKPaint rimPaint = new() { IsAntialias = true, IsStroke = true, StrokeWidth = Seam, Color = new(0xFF, 0xFF, 0xFF, 0x60) };
    static readonly SKPaint shadowPaint = new() { Color = new(0x46, 0x23, 0x05, 0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12) };

    readonly SKPaint light = new() { IsAntialias = true };
    readonly float[] ways = new float[Jigsaw.Count];
    readonly float[] glows = new float[Jigsaw.Count];
    SKPath? laid;

    public PuzzlePicture() => Touchable = false;

    /// <summary>In canvas units.</summary>
    public static Vector2 Size => new(800, 1100);

    public Sprite? Art { get; set => Set(ref field, value); }

    /// <summary>Where the pieces come from, counted from the upper left corner down.</summary>
    public Vector2 Source { get; set; }

    /// <summary>Puts a piece somewhere on its way: 0 is nowhere to be seen, 1 in its place.</summary>
    public void SetWay(int piece, float way)
    {
        if ((way is 1) != (ways[piece] is 1)) Forget();
        Set(ref ways[piece], way);
    }

    public void SetGlow(int piece, float glow) => Set(ref glows[piece], glow);

    protected override void Draw(Painter painter)
    {
        var canvas = painter.Canvas;
        var depth = canvas.Save();
        if (Veil(painter.Opacity) is { } veil) canvas.SaveLayer(veil);
        DrawLaid(painter);
        for (var piece = 0; piece < ways.Length; piece++)
        {
            if (ways[piece] is > 0 and < 1) DrawFlying(painter, piece);
        }

        canvas.RestoreToCount(depth);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        light.Dispose();
        Forget();
    }

    void Forget()
    {
        laid?.Dispose();
        laid = null;
    }

    void DrawLaid(Painter painter)
    {
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.ClipRoundRect(window, antialias: true);
        canvas.DrawPaint(paper);
        DrawArt(painter, ghost);
        canvas.Save();
        canvas.ClipPath(laid ??= Join(), antialias: true);
        DrawArt(painter);
        canvas.Restore();
        canvas.DrawPath(jigsaw.Seams, seamPaint);
        for (var piece = 0; piece < ways.Length; piece++)
        {
            if (ways[piece] is 1 && glows[piece] > 0) DrawGlow(canvas, piece);
        }

        canvas.Restore();
    }

    /// <summary>The pieces that are in their places, as one shape.</summary>
    SKPath Join()
    {
        using var all = new SKPathBuilder();
        for (var piece = 0; piece < ways.Length; piece++)
        {
            if (ways[piece] is 1) all.AddPath(jigsaw.Pieces[piece]);
        }

        return all.Detach();
    }

    /// <summary>Covers the whole, in its own shape.</summary>
    void DrawArt(Painter painter, SKPaint? paint = null)
    {
        if (Art is not { } art) return;
        var scale = Math.Max(Size.X / art.Size.X, Size.Y / art.Size.Y);
        var area = art.Size * scale;
        painter.Draw(art, SKRect.Create((Size.X - area.X) / 2, (Size.Y - area.Y) / 2, area.X, area.Y), paint);
    }

    void DrawGlow(SKCanvas canvas, int piece)
    {
        light.Color = new(0xFF, 0xF6, 0xC8, (byte)(120 * glows[piece]));
        canvas.DrawPath(jigsaw.Pieces[piece], light);
    }

    void DrawFlying(Painter painter, int piece)
    {
        var (canvas, outline, middle) = (painter.Canvas, jigsaw.Pieces[piece], jigsaw.Middles[piece]);
        var flown = Ease.InOutSine.At(Math.Min(1, ways[piece] / Flight));
        var height = ways[piece] < Flight ? 1 : 1 - Ease.InQuad.At((ways[piece] - Flight) / (1 - Flight));
        var place = Vector2.Lerp(Source, middle, flown) - new Vector2(0, Arc * MathF.Sin(flown * MathF.PI));
        canvas.Save();
        canvas.Translate(place.X, place.Y);
        canvas.RotateDegrees((1 - flown) * (piece % 2 == 0 ? Turn : -Turn));
        canvas.Scale(float.Lerp(0.3f, float.Lerp(1, Lifted, height), flown));
        canvas.Translate(-middle.X, -middle.Y);
        canvas.Translate(0, Fall * height);
        canvas.DrawPath(outline, shadowPaint);
        canvas.Translate(0, -Fall * height);
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        DrawArt(painter);
        canvas.Restore();
        canvas.DrawPath(outline, rimPaint);
        canvas.Restore();
    }
}
