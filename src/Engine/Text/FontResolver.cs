using System.Collections.Concurrent;
using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>
/// Supplies our fonts to the text library, and the system's for what they lack. Its fallback hook is global and doesn't say which text
/// it is for, so each thread records the text being laid out.
/// </summary>
sealed class FontResolver : FontMapper, ICharacterMatcher
{
    public static readonly FontResolver Instance = new();

    static readonly ConcurrentDictionary<int, SKTypeface?> systemFaces = [];

    [ThreadStatic] static List<TextSpan>? current;
    [ThreadStatic] static SKFont[]? fallbacks;

    FontResolver() => FontFallback.CharacterMatcher = this;

    public static void Begin(List<TextSpan> spans)
    {
        current = spans;
        fallbacks = null;
    }

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => ((SpanStyle)style).Look.Font.Face.Typeface;

    public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character)
    {
        if (character == TextSpan.IconCharacter[0]) return null;
        fallbacks ??= FindFallbacks(current!);
        return Array.Find(fallbacks, face => face.ContainsGlyph(character))?.Typeface ?? systemFaces.GetOrAdd(character, FindInSystem);
    }

    /// <summary>Players write to each other in scripts that the game itself isn't translated to.</summary>
    static SKTypeface? FindInSystem(int character) => SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, character);

    static SKFont[] FindFallbacks(List<TextSpan> spans)
    {
        var style = spans[0].Style;
        return style.Font.FallbacksFor(string.Concat(spans.Select(static span => span.Text)), style.Language ?? Stage.Current.Language);
    }
}
