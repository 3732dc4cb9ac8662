using System.Globalization;
using System.Numerics;
using System.Text;
using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>A text in lines: shaped and measured once, ready to be painted again and again.</summary>
sealed class TextLayout
{
    /// <summary>
    /// Ascent and descent as fractions of the font size. They are the same for all typefaces, or one fallback glyph would spread
    /// the lines and shrink the label.
    /// </summary>
    const float Above = 1.01f, Below = 0.35f;

    /// <summary>The zero-width non-joiner, which shows nothing and doesn't change where a line may break.</summary>
    const char Nothing = '\u200C';

    readonly TextBlock block = new() { FontMapper = FontResolver.Instance, EllipsisEnabled = false };
    readonly List<GlyphRun> glyphRuns = [];

    /// <param name="width">Lines that would be longer are wrapped.</param>
    /// <param name="align">Line alignment: 0 is left, 1 right. Right-to-left text is never left-aligned.</param>
    public TextLayout(List<TextSpan> spans, float width, float align)
    {
        FontResolver.Begin(spans);
        block.MaxWidth = float.IsFinite(width) ? width : null;
        block.Alignment = align switch
        {
            < 0.5f when IsRightToLeft(spans) => TextAlignment.Right,
            < 0.5f => TextAlignment.Left,
            > 0.5f => TextAlignment.Right,
            _ => TextAlignment.Center,
        };
        foreach (var span in spans) block.AddText(Clean(span.Text), new SpanStyle(span));
        Lines = [.. block.Lines.Where(static line => line.Runs.Count > 0)];
        Size = new(block.MeasuredWidth, StackLines());
        HasIcons = spans.Exists(static span => span.Icon is not null);
    }

    public Vector2 Size { get; }

    /// <summary>The x offset of the longest line. Centred and right-aligned lines are positioned within the maximum width.</summary>
    public float Left => block.MeasuredPadding.Left;

    public List<TextLine> Lines { get; }

    /// <summary>The underlying text block, for callers that need glyph positions.</summary>
    public TextBlock Block => block;

    public bool HasIcons { get; }

    /// <summary>Whether a word, or a word and the punctuation that closes it, stands on two lines because it is too long for one.</summary>
    public bool BreaksWords
    {
        get
        {
            for (var i = 1; i < Lines.Count; i++)
            {
                var start = Lines[i].Start;
                var (last, first) = (block.CodePoints[start - 1], block.CodePoints[start]);
                if (last == LineBreaks.Joiner || first == LineBreaks.Joiner || (IsInWord(last) && IsInWord(first)) || IsClosing(first)) return true;
            }

            return false;
        }
    }

    /// <summary>Whether any line was wrapped, as opposed to ending at an explicit line break.</summary>
    public bool HasWrapped => Lines.SkipLast(1).Any(line => block.CodePoints[line.End - 1] != '\n');

    /// <summary>Whether no line is much shorter than the longest.</summary>
    public bool IsEven => Lines.Min(static line => line.Width) > 0.4f * Lines.Max(static line => line.Width);

    /// <summary>Paints all outlines before the first letter, so that none covers its neighbour.</summary>
    public void Paint(SKCanvas canvas)
    {
        Paint(canvas, static look => look.Shadow, static look => look.BothOutlinesSize, drop: 0.07f);
        Paint(canvas, static look => look.SecondOutline, static look => look.BothOutlinesSize);
        Paint(canvas, static look => look.Outline, static look => look.FirstOutlineSize);
        Paint(canvas, static look => look.Color, static _ => 0, GlyphFill.Of);
    }

    public void DrawIcons(Painter painter, SKPaint? paint)
    {
        foreach (var (run, style, baseline) in glyphRuns)
        {
            if (style.Icon is not { } icon) continue;
            var middle = baseline - style.FontSize * 0.35f;
            painter.Draw(icon, SKRect.Create(new(run.XCoord, middle - style.IconSize.Height / 2), style.IconSize), paint);
        }
    }

    /// <summary>Computes the position of each line and returns the total height.</summary>
    float StackLines()
    {
        var height = 0f;
        foreach (var line in Lines)
        {
            var look = line.Runs.Select(static run => ((SpanStyle)run.Style).Look).MaxBy(static look => look.Size)!;
            var leading = (Above + Below) * look.Size * (look.LineHeight - 1);
            var baseline = height + Above * look.Size + leading / 2;
            foreach (var run in line.Runs)
            {
                // Where two letters of different styles share a glyph, as f and i do, the second has none.
                if (run.Glyphs.Length > 0 && run.RunKind != FontRunKind.TrailingWhitespace) glyphRuns.Add(new(run, (SpanStyle)run.Style, baseline));
            }

            height = baseline + Below * look.Size + leading / 2;
        }

        return height;
    }

    /// <param name="widthOf">The stroke width added to the glyphs.</param>
    /// <param name="drop">How far down to paint, as a share of the size.</param>
    /// <param name="fillingOf">The shader for glyphs on a baseline; null for a plain colour.</param>
    void Paint(
        SKCanvas canvas,
        Func<TextStyle, Color> colorOf,
        Func<TextStyle, float> widthOf,
        Func<TextStyle, float, SKShader?>? fillingOf = null,
        float drop = 0)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        foreach (var (run, style, baseline) in glyphRuns)
        {
            var look = style.Look;
            var color = colorOf(look);
            if (color.A <= 0 || style.Icon is not null) continue;
            using var filling = fillingOf?.Invoke(look, baseline);
            paint.Shader = filling;
            paint.Color = (filling is null ? color : Color.White).ToSkia();
            paint.StrokeWidth = widthOf(look);
            paint.Style = paint.StrokeWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            using var font = new SKFont(run.Typeface, look.Size) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };
            using var builder = new SKTextBlobBuilder();
            builder.AddPositionedRun(run.Glyphs.AsSpan(), font, run.GlyphPositions.AsSpan());
            using var letters = builder.Build();
            canvas.DrawText(letters, 0, baseline - run.Line.YCoord - run.Line.BaseLine + drop * look.Size, paint);
        }
    }

    /// <summary>
    /// Replaces what the text library fails on, one character by one: halves of a surrogate pair, control characters, and the marks
    /// that embed or isolate a direction, which it can't end at a line break.
    /// </summary>
    static string Clean(string text)
    {
        var clean = new StringBuilder(text.Length);
        foreach (var sign in text.EnumerateRunes())
        {
            clean.Append(sign.Value switch
            {
                '\n' or '\v' or '\f' or 0x85 or 0x2028 or 0x2029 => (Rune)'\n',
                '\t' => (Rune)' ',
                (>= 0x202A and <= 0x202E) or (>= 0x2066 and <= 0x2069) => (Rune)Nothing,
                _ => Rune.IsControl(sign) ? (Rune)Nothing : sign,
            });
        }

        return clean.ToString();
    }

    /// <summary>The first letter determines the direction, as in the text library.</summary>
    static bool IsRightToLeft(List<TextSpan> spans)
    {
        foreach (var span in spans)
        {
            foreach (var letter in span.Text)
            {
                if (char.IsLetter(letter)) return letter is >= '\u0590' and < '\u0900';
            }
        }

        return false;
    }

    /// <summary>Whether a line must not break beside the character. CJK scripts, where it may, start at U+2E80.</summary>
    static bool IsInWord(int letter) => letter < 0x2E80 && Rune.IsLetterOrDigit(new(letter));

    /// <summary>Whether the character is punctuation that never begins a line by itself.</summary>
    static bool IsClosing(int sign) =>
        sign is '.' or ',' or ':' or ';' or '!' or '?' or '。' or '、' or '，' or '：' or '；' or '！' or '？'
        || Rune.GetUnicodeCategory(new(sign)) is UnicodeCategory.ClosePunctuation or UnicodeCategory.FinalQuotePunctuation;

    /// <summary>Glyphs of one style and typeface on one line, with their baseline.</summary>
    readonly record struct GlyphRun(FontRun Run, SpanStyle Style, float Baseline);
}
