using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A graphic made of shapes and text. It is painted once and played back until it looks or measures different, which
/// keeps the cost of a still thing to the drawing itself.
/// </summary>
public abstract class Drawing : Graphic
{
    /// <summary>Room around the node for what reaches out of it, such as shadows.</summary>
    const float Outskirts = 64;

    SKPicture? record;
    Vector2 recordSize;

    protected internal override void Draw(Painter painter)
    {
        if (record is null || recordSize != painter.Size) Record(painter.Size);
        painter.Canvas.DrawPicture(record!, Veil(painter.Opacity));
    }

    /// <summary>Paints into (0, 0) to the size, y down.</summary>
    protected abstract void Paint(SKCanvas canvas, Vector2 size);

    /// <summary>Has it painted anew; call it when something changes that <see cref="Paint"/> looks at.</summary>
    protected void Repaint()
    {
        record?.Dispose();
        record = null;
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
        record?.Dispose();
    }

    void Record(Vector2 size)
    {
        record?.Dispose();
        using var recorder = new SKPictureRecorder();
        Paint(recorder.BeginRecording(new(-Outskirts, -Outskirts, size.X + Outskirts, size.Y + Outskirts)), size);
        record = recorder.EndRecording();
        recordSize = size;
    }
}
