using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>
/// Lets the text library find our fonts. It asks for missing letters through one door for all texts, without saying
/// for which, so each thread notes the text that it lays out.
/// </summary>
sealed class FaceFinder : FontMapper, ICharacterMatcher
{
    public static readonly FaceFinder Instance = new();

    [ThreadStatic] static List<TextSpan>? current;
    [ThreadStatic] static SKFont[]? lenders;

    FaceFinder() => FontFallback.CharacterMatcher = this;

    public static void Begin(List<TextSpan> spans)
    {
        current = spans;
        lenders = null;
    }

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => ((SpanStyle)style).Look.Font.Face.Typeface;

    public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character)
    {
        lenders ??= FindLenders(current!);
        return Array.Find(lenders, face => face.ContainsGlyph(character))?.Typeface;
    }

    static SKFont[] FindLenders(List<TextSpan> spans)
    {
        var style = spans[0].Style;
        return style.Font.LendersFor(string.Concat(spans.Select(static span => span.Text)), style.Language ?? Stage.Current.Language);
    }
}
