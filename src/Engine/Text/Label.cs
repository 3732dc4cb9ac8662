using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Shows a text in its node's rectangle. A text that is too long for it, as translations often are, is set smaller
/// until it fits.
/// </summary>
public sealed class Label(TextStyle style, LocalizedText words = default) : Drawing, IMeasured
{
    /// <summary>The smallest legible size; text that doesn't fit at this size overflows its rectangle.</summary>
    const float SmallestSize = 12;

    LocalizedText words = words;
    string? text;
    List<TextSpan>? spans;
    TextLayout? latest;
    float latestWidth;
    TextLayout? shown;
    SKMatrix shownAt;

    /// <summary>The text in the current language.</summary>
    public string Text
    {
        get => text ??= words.ToString();
        set
        {
            if (Text != (value ?? "")) LocalizedText = value;
        }
    }

    /// <summary>Sets a text that follows changes of the language.</summary>
    public LocalizedText LocalizedText
    {
        set
        {
            words = value;
            Refresh();
        }
    }

    public TextStyle Style { get; set => Change(ref field, value); } = style;

    /// <summary>The alignment of the text in its rectangle: (0, 1) is the upper left corner.</summary>
    public Vector2 Align { get; set => Change(ref field, value); } = new(0.5f);

    /// <summary>How many lines it may take; 0 for as many as fit.</summary>
    public int Lines { get; set => Change(ref field, value); } = 1;

    /// <summary>Disables markup, for text written by players.</summary>
    public bool IsPlain { get; set => Change(ref field, value); }

    /// <summary>The icons that the text's markup can refer to by index.</summary>
    public IReadOnlyList<string>? Icons { get; set => Change(ref field, value); }

    /// <summary>The size that the text takes at its full size, also while nothing is drawn.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity) => LayOut(width).Size;

    /// <summary>The text's bounds in the node (from the top left, y down) and the scale that makes it fit.</summary>
    public (SKRect Area, float Scale) Fit()
    {
        var size = Node.Size;
        var (layout, scale) = FitInto(size);
        var corner = CornerOf(layout, scale, size);
        return (SKRect.Create(corner.X, corner.Y, layout.Size.X * scale, layout.Size.Y * scale), scale);
    }

    protected internal override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (shown is not { HasIcons: true }) return;
        painter.Canvas.Save();
        painter.Canvas.Concat(shownAt);
        shown.DrawIcons(painter, TintPaint(painter.Opacity));
        painter.Canvas.Restore();
    }

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        (shown, var scale) = FitInto(size);
        var corner = CornerOf(shown, scale, size);
        shownAt = SKMatrix.CreateScaleTranslation(scale, scale, corner.X - shown.Left * scale, corner.Y);
        canvas.Concat(shownAt);
        shown.Paint(canvas);
    }

    Vector2 CornerOf(TextLayout layout, float scale, Vector2 size) =>
        (size - layout.Size * scale) * new Vector2(Node.IsMirrored ? 1 - Align.X : Align.X, 1 - Align.Y);

    /// <summary>Finds the scale at which the text fits. It is computed directly for one line and by trial for wrapped text.</summary>
    (TextLayout Layout, float Scale) FitInto(Vector2 size)
    {
        var least = Math.Min(1, SmallestSize / Style.Size);
        var layout = LayOut(size.X);
        if (Lines == 1) return (layout, Math.Clamp(Math.Min(size.X / layout.Size.X, size.Y / layout.Size.Y), least, 1));

        var scale = 1f;
        while (scale > least && !Fits(layout, size / scale))
        {
            scale = Math.Max(least, scale * 0.95f);
            layout = LayOut(size.X / scale);
        }

        return (Balance(layout, size.X / scale), scale);
    }

    /// <summary>
    /// Gives each sentence its own line, if that takes no more of them. Otherwise makes the lines about equally long, so
    /// that no word is left alone on the last one.
    /// </summary>
    TextLayout Balance(TextLayout layout, float width)
    {
        if (layout.Lines.Count < 2) return layout;
        var sentences = new TextLayout(spans!.ConvertAll(static span => span with { Text = LineBreaks.SplitSentences(span.Text) }), width, Align.X);
        if (sentences.Lines.Count == layout.Lines.Count && sentences.IsEven && !sentences.HasWrapped) return sentences;
        for (var (narrow, step) = (width / 2, 0); step < 4; step++)
        {
            var middle = (narrow + width) / 2;
            var tried = LayOut(middle);
            if (tried.Lines.Count == layout.Lines.Count && !tried.BreaksWords) (layout, width) = (tried, middle);
            else narrow = middle;
        }

        return layout;
    }

    /// <summary>Our own long words are set smaller. A player's word can have any length, so it is broken.</summary>
    bool Fits(TextLayout layout, Vector2 size) =>
        layout.Size.Y <= size.Y + 1 && (Lines == 0 || layout.Lines.Count <= Lines) && (IsPlain || !layout.BreaksWords);

    TextLayout LayOut(float width)
    {
        if (Lines == 1) width = float.PositiveInfinity;
        if (latest is not null && latestWidth == width) return latest;
        latestWidth = width;
        spans ??= Stage.Markup.Read(Text, Style, hasTags: !IsPlain, Icons);
        return latest = new(spans, width, Align.X);
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Refresh();
    }

    /// <summary>Lays out the text again, in case its content or appearance has changed.</summary>
    internal void Refresh()
    {
        text = null;
        latest = null;
        spans = null;
        Repaint();
        Remeasure();
    }
}
