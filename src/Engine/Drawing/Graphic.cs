using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Something that draws itself into its node's rectangle.</summary>
public abstract class Graphic : Component
{
    SKPaint? tintPaint;
    (Color Tint, bool IsGrey, float Opacity) tintPaintFor;

    /// <summary>Multiplied with what is drawn; its alpha makes the whole thing transparent.</summary>
    public Color Tint { get; set => Set(ref field, value); } = Color.White;

    public float Alpha
    {
        get => Tint.A;
        set => Tint = Tint.WithAlpha(value);
    }

    /// <summary>Draws it desaturated, as for unavailable things.</summary>
    public bool IsGrey { get; set => Set(ref field, value); }

    /// <summary>Whether the rectangle receives touches; otherwise they pass through to what is behind it.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>Draws into (0, 0) to <see cref="Painter.Size"/>, y down.</summary>
    protected internal abstract void Draw(Painter painter);

    protected internal override void Destroyed() => tintPaint?.Dispose();

    /// <summary>Sets a property that changes the picture.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Redraw();
    }

    /// <summary>The paint that applies tint, desaturation and opacity; null when none is needed, which is fastest.</summary>
    protected SKPaint? TintPaint(float opacity)
    {
        if (opacity >= 1 && Tint == Color.White && !IsGrey) return null;
        if (tintPaint is not null && tintPaintFor == (Tint, IsGrey, opacity)) return tintPaint;
        tintPaintFor = (Tint, IsGrey, opacity);
        tintPaint ??= new();
        using var filter = Skia.Filter(Tint, IsGrey);
        tintPaint.ColorFilter = filter;
        tintPaint.ColorF = new(1, 1, 1, Tint.A * opacity);
        return tintPaint;
    }
}
