using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>Carries a span through the text library, which only needs to know how much room its letters take.</summary>
sealed class SpanStyle : Style
{
    /// <summary>How high an icon stands, as a share of the letters' size.</summary>
    const float IconHeight = 1.15f;

    public SpanStyle(TextSpan span)
    {
        Look = span.Style;
        Icon = span.Icon;
        FontSize = Look.Size;
        LetterSpacing = Look.LetterSpacing;
        if (Icon is null) return;

        // The icon stands on a space that is as wide as it.
        ReplacementCharacter = ' ';
        LetterSpacing = IconSize.Width - Look.Font.Face.MeasureText(" ") * FontSize / Look.Font.Face.Size;
    }

    public TextStyle Look { get; }

    public Sprite? Icon { get; }

    public SKSize IconSize => new(FontSize * IconHeight * Icon!.Size.X / Icon.Size.Y, FontSize * IconHeight);
}
