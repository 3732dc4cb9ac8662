using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>A text in lines: shaped, measured, and ready to be painted again and again.</summary>
sealed class TextLayout
{
    /// <summary>How high an icon stands, as a share of the letters' size.</summary>
    const float IconSize = 1.15f;

    readonly TextBlock block = new() { EllipsisEnabled = false };

    static TextLayout() => Font.Mapper.Install();

    public TextLayout(List<TextSpan> spans, float scale, float width, float align)
    {
        Font.Mapper.Use(spans.Count > 0 ? spans[0].Style.Font : null);
        block.FontMapper = Font.Mapper.Instance;
        block.MaxWidth = float.IsFinite(width) ? width : null;
        block.Alignment = align switch { < 0.5f => TextAlignment.Left, > 0.5f => TextAlignment.Right, _ => TextAlignment.Center };
        foreach (var span in spans) block.AddText(span.Text, new SpanStyle(span, scale));
        block.Layout();
    }

    public Vector2 Size => new(block.MeasuredWidth, block.MeasuredHeight);

    public int Lines => block.Lines.Count;

    /// <summary>For those who need to know where each letter stands.</summary>
    public TextBlock Block => block;

    /// <summary>Paints all outlines before the first letter, so that none covers its neighbour.</summary>
    public void Paint(SKCanvas canvas, Vector2 corner)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        canvas.Save();
        canvas.Translate(corner.X, corner.Y);
        PaintEach(canvas, paint, static (look, paint) =>
        {
            paint.Color = look.Shadow.ToSkia();
            return look.Shadow.A > 0 ? look.Size * 0.07f : float.NaN;
        });
        PaintEach(canvas, paint, static (look, paint) =>
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = look.OutlineWidth * look.Size;
            paint.Color = look.Outline.ToSkia();
            return look.Outline.A > 0 ? 0 : float.NaN;
        });
        PaintEach(canvas, paint, static (look, paint) =>
        {
            paint.Style = SKPaintStyle.Fill;
            paint.Color = look.Color.ToSkia();
            return 0;
        });
        PaintIcons(canvas);
        canvas.Restore();
    }

    /// <param name="prepare">Sets the paint and answers how far down to paint; not a number means not at all.</param>
    void PaintEach(SKCanvas canvas, SKPaint paint, Func<TextStyle, SKPaint, float> prepare)
    {
        foreach (var run in block.FontRuns)
        {
            if (run.Style is not SpanStyle { Span.Icon: null } style || run.Glyphs.Length == 0 || run.RunKind == FontRunKind.TrailingWhitespace) continue;
            var down = prepare(style.Look, paint);
            if (float.IsNaN(down)) continue;
            using var font = new SKFont(run.Typeface, style.FontSize) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };
            using var builder = new SKTextBlobBuilder();
            builder.AddPositionedRun(run.Glyphs.AsSpan(), font, run.GlyphPositions.AsSpan());
            using var blob = builder.Build();
            if (blob is not null) canvas.DrawText(blob, 0, down, paint);
        }
    }

    void PaintIcons(SKCanvas canvas)
    {
        foreach (var run in block.FontRuns)
        {
            if (run.Style is not SpanStyle { Span.Icon: { } icon } style) continue;
            var height = style.FontSize * IconSize;
            var middle = run.Line.YCoord + run.Line.BaseLine - style.FontSize * 0.35f;
            var width = height * icon.Size.X / icon.Size.Y;
            var scale = MathF.Sqrt(MathF.Abs(canvas.TotalMatrix.ScaleX * canvas.TotalMatrix.ScaleY)) * height / icon.Size.Y;
            canvas.DrawImage(icon.At(Math.Max(scale, height / icon.Size.Y)), SKRect.Create(run.XCoord, middle - height / 2, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
    }

    /// <summary>Carries our own look through the text library, which only needs to know the letters' size.</summary>
    internal sealed class SpanStyle : Style
    {
        public SpanStyle(TextSpan span, float scale)
        {
            Span = span;
            Look = span.Style with { Size = span.Style.Size * scale };
            FontSize = Look.Size;
            LetterSpacing = Look.LetterSpacing;
            LineHeight = Look.LineHeight;
            if (span.Icon is { } icon) LetterSpacing = Look.Size * IconSize * icon.Size.X / icon.Size.Y - BlankWidth();
        }

        public TextSpan Span { get; }

        public TextStyle Look { get; }

        /// <summary>An icon stands on a letter that no font has; the spacing makes up for the width of the gap it leaves.</summary>
        float BlankWidth()
        {
            using var font = new SKFont(Look.Font.FaceFor('\uFFFC'), Look.Size);
            return font.GetGlyphWidths("\uFFFC")[0];
        }
    }
}
