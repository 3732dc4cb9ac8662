using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A graphic made of shapes and text. It is painted once, for the very size in which it is seen, and shown from that
/// picture until it looks or measures different.
/// </summary>
public abstract class Drawing : Graphic
{
    /// <summary>Room around the node for what reaches out of it, such as shadows.</summary>
    const float Overdraw = 64;

    /// <summary>Scales that differ by a smaller share differ only in how they were rounded.</summary>
    const float ScaleTolerance = 0.001f;

    SKPicture? record;
    Vector2 recordSize;
    Rendering? rendering;
    float lastScale;

    protected internal override void Draw(Painter painter)
    {
        if (record is null || recordSize != painter.Size) Record(painter.Size);
        var ink = record!.CullRect;
        if (ink.IsEmpty || painter.Scale is not > 0 || painter.Canvas.QuickReject(ink)) return;

        var scale = Math.Min(painter.Scale, Sprite.LargestSide / Math.Max(ink.Width, ink.Height));
        FitTo(scale, painter.PixelsPerUnit / painter.Scale * scale);
        painter.Draw(rendering!, PixelsAt(rendering!.Scale), TintPaint(painter.Opacity));
    }

    /// <summary>Paints into (0, 0) to the size, y down.</summary>
    protected abstract void Paint(SKCanvas canvas, Vector2 size);

    /// <summary>Has it painted anew; call it when something changes that <see cref="Paint"/> looks at.</summary>
    protected void Repaint()
    {
        Forget();
        Redraw();
    }

    protected new void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Repaint();
    }

    protected internal override void Destroyed()
    {
        base.Destroyed();
        Forget();
    }

    void Record(Vector2 size)
    {
        Forget();
        using var recorder = new SKPictureRecorder();

        // With a tree, the record is no larger than what is painted on it.
        Paint(recorder.BeginRecording(new(-Overdraw, -Overdraw, size.X + Overdraw, size.Y + Overdraw), useRTree: true), size);
        record = recorder.EndRecording();
        recordSize = size;
    }

    /// <summary>While it grows or shrinks, the picture is stretched; when it has come to rest, it is made sharp again.</summary>
    /// <param name="fullScale">What it will probably grow to.</param>
    void FitTo(float scale, float fullScale)
    {
        var isResting = IsSame(scale, lastScale);
        lastScale = scale;
        if (rendering is not { IsGone: false } || (isResting && !IsSame(scale, rendering.Scale))) Render(scale);
        else if (scale > rendering.Scale * Renderings.MostStretched) Render(fullScale);
        if (!IsSame(scale, rendering!.Scale)) Stage.Redraw();
    }

    static bool IsSame(float scale, float other) => Math.Abs(scale - other) <= scale * ScaleTolerance;

    void Render(float scale)
    {
        rendering?.Dispose();
        var area = PixelsAt(scale);
        using var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(record);
        rendering = new(surface.Snapshot(), scale);
    }

    /// <summary>Counted from the node's corner, with an empty rim that keeps the edges smooth when it is turned.</summary>
    SKRectI PixelsAt(float scale)
    {
        var ink = record!.CullRect;
        return SKRectI.Ceiling(new(ink.Left * scale - 1, ink.Top * scale - 1, ink.Right * scale + 1, ink.Bottom * scale + 1), outwards: true);
    }

    void Forget()
    {
        record?.Dispose();
        rendering?.Dispose();
        (record, rendering) = (null, null);
    }
}
