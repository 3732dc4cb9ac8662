using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>A graphic of shapes and text. It is rasterised once at its on-screen size and cached until its look or size changes.</summary>
public abstract class Drawing : Graphic
{
    /// <summary>The margin around the node for what is painted outside it, such as shadows.</summary>
    const float Overdraw = 64;

    /// <summary>Relative scale differences below this are rounding errors.</summary>
    const float ScaleTolerance = 0.001f;

    SKPicture? record;
    Vector2 recordSize;
    Rendering? rendering;
    float lastScale;

    protected internal override void Draw(Painter painter)
    {
        if (painter.Canvas.QuickReject(Reach(painter.Size))) return;
        if (record is null || recordSize != painter.Size) Record(painter.Size);
        var ink = record!.CullRect;
        if (ink.IsEmpty || painter.Scale is not > 0 || painter.Canvas.QuickReject(ink)) return;

        var scale = Math.Min(painter.Scale, Sprite.LargestSide / Math.Max(ink.Width, ink.Height));
        FitTo(scale, painter.PixelsPerUnit / painter.Scale * scale);
        painter.Draw(rendering!, PixelsAt(rendering!.Scale), TintPaint(painter.Opacity));
    }

    /// <summary>Paints into (0, 0) to the size, y down.</summary>
    protected abstract void Paint(SKCanvas canvas, Vector2 size);

    /// <summary>Discards the cached picture; call it when anything that <see cref="Paint"/> reads has changed.</summary>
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

    static SKRect Reach(Vector2 size) => new(-Overdraw, -Overdraw, size.X + Overdraw, size.Y + Overdraw);

    void Record(Vector2 size)
    {
        Forget();
        using var recorder = new SKPictureRecorder();

        // The R-tree shrinks the cull rectangle to what is actually painted.
        Paint(recorder.BeginRecording(Reach(size), useRTree: true), size);
        record = recorder.EndRecording();
        recordSize = size;
    }

    /// <summary>Stretches the cached picture while the scale is changing, and renders it again once the scale is stable.</summary>
    /// <param name="fullScale">The scale it is expected to reach.</param>
    void FitTo(float scale, float fullScale)
    {
        var isResting = IsSame(scale, lastScale);
        lastScale = scale;
        if (rendering is not { IsGone: false } || (isResting && !IsSame(scale, rendering.Scale))) Render(scale);
        else if (scale > rendering.Scale * Renderings.MaxStretched) Render(fullScale);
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

    /// <summary>The pixel bounds relative to the node's corner, with a transparent border that keeps rotated edges smooth.</summary>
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
