using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Shows a text in its node's rectangle. A text that is too long for it, as translations often are, is set smaller
/// until it fits.
/// </summary>
public sealed class Label(TextStyle style, string text = "") : Drawing, IMeasured
{
    /// <summary>Below this no text can be read; what still doesn't fit then stands out of its rectangle.</summary>
    const float SmallestSize = 12;

    TextLayout? natural;
    float naturalWidth;

    public string Text { get; set => SetText(ref field, value ?? ""); } = text;

    public TextStyle Style { get; set => SetText(ref field, value); } = style;

    /// <summary>Where the text stands in its rectangle: (0, 1) is the upper left corner.</summary>
    public Vector2 Align { get; set => SetText(ref field, value); } = new(0.5f);

    /// <summary>How many lines it may take; 0 for as many as fit.</summary>
    public int Lines { get; set => SetText(ref field, value); } = 1;

    /// <summary>Takes every sign as it is: for names and words that players wrote.</summary>
    public bool IsPlain { get; set => SetText(ref field, value); }

    /// <summary>The pictures that the text may name by number.</summary>
    public IReadOnlyList<string>? Icons { get; set => SetText(ref field, value); }

    /// <summary>The size that the text takes at its full size, also while nothing is drawn.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        if (Lines == 1) width = float.PositiveInfinity;
        if (natural is null || naturalWidth != width)
        {
            natural = Lay(1, width);
            naturalWidth = width;
        }

        return natural.Size;
    }

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (Text.Length == 0) return;
        var layout = FitInto(size);
        var corner = new Vector2(Lines == 1 ? (size.X - layout.Size.X) * Align.X : 0, (size.Y - layout.Size.Y) * (1 - Align.Y));
        layout.Paint(canvas, corner);
    }

    /// <summary>Every size of one line follows from the first; lines that wrap have to be tried.</summary>
    TextLayout FitInto(Vector2 size)
    {
        var least = Math.Min(1, SmallestSize / Style.Size);
        if (Lines == 1)
        {
            var full = Measure();
            var scale = Math.Clamp(Math.Min(size.X / full.X, size.Y / full.Y), least, 1);
            return scale > 0.999f ? natural! : Lay(scale, float.PositiveInfinity);
        }

        for (var scale = 1f; ; scale = Math.Max(least, scale * 0.93f))
        {
            var layout = Lay(scale, size.X);
            var fits = layout.Size.Y <= size.Y + 1 && layout.Size.X <= size.X + 1 && (Lines == 0 || layout.Lines <= Lines);
            if (fits || scale <= least) return layout;
        }
    }

    TextLayout Lay(float scale, float width)
    {
        var spans = IsPlain ? [new(Text, Style)] : Stage.Markup.Read(Text, Style, Icons);
        return new(spans, scale, width, Align.X);
    }

    void SetText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        natural = null;
        Repaint();
        if (IsRunning) Node.ContentChanged();
    }
}
