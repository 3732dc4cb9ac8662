using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>
/// A typeface, and the ones that stand in for letters it lacks, in the order in which they are asked. The files lie in
/// the content's font folder and are opened when the first text needs them.
/// </summary>
public sealed class Font(string file, params string[] fallbacks)
{
    static readonly Dictionary<string, SKFont> faces = [];

    internal SKTypeface Face => Open(file).Typeface;

    public override string ToString() => file;

    /// <summary>The first face that has the letter; the font's own when none has.</summary>
    internal SKTypeface FaceFor(int codePoint)
    {
        if (Open(file).ContainsGlyph(codePoint)) return Face;
        foreach (var fallback in fallbacks)
        {
            if (Open(fallback) is var font && font.ContainsGlyph(codePoint)) return font.Typeface;
        }

        return Face;
    }

    static SKFont Open(string file)
    {
        lock (faces)
        {
            if (faces.TryGetValue(file, out var known)) return known;
            var path = Path.Combine(AppContext.BaseDirectory, "content", "fonts", file);
            var face = SKTypeface.FromFile(path);
            if (face is null) Log.Error($"The font {path} can't be opened; the system's own stands in for it.");
            return faces[file] = new(face ?? SKTypeface.Default);
        }
    }

    /// <summary>Lets the text library find our fonts by what its styles carry.</summary>
    internal sealed class Mapper : FontMapper, ICharacterMatcher
    {
        public static readonly Mapper Instance = new();

        /// <summary>The library asks for stand-ins without saying for which font, within the layout of one text.</summary>
        [ThreadStatic] static Font? current;

        public static void Install() => FontFallback.CharacterMatcher = Instance;

        public static void Use(Font? font) => current = font;

        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => ((TextLayout.SpanStyle)style).Look.Font.Face;

        public SKTypeface MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character) =>
            current?.FaceFor(character) ?? SKTypeface.Default;
    }
}
