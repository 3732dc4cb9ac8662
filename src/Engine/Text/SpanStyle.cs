using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>Attaches our span style to a run in the text library, which itself uses only the metrics.</summary>
sealed class SpanStyle : Style
{
    /// <summary>The height of an icon as a fraction of the font size.</summary>
    const float IconHeight = 1.15f;

    public SpanStyle(TextSpan span)
    {
        Look = span.Style;
        Icon = span.Icon;
        FontSize = Look.Size;
        LetterSpacing = Look.LetterSpacing;
        if (Icon is null) return;

        LetterSpacing = IconSize.Width - Look.Font.Face.MeasureText(TextSpan.IconCharacter) * FontSize / Look.Font.Face.Size;
    }

    public TextStyle Look { get; }

    public Sprite? Icon { get; }

    public SKSize IconSize => new(FontSize * IconHeight * Icon!.Size.X / Icon.Size.Y, FontSize * IconHeight);
}
