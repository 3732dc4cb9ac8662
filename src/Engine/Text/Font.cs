using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A typeface with fallbacks for missing glyphs, each tagged with its language. The files are in the content's font folder and
/// are opened on first use.
/// </summary>
public sealed class Font(string file, params (string Language, string File)[] fallbacks)
{
    static readonly Dictionary<string, SKFont> faces = [];

    /// <summary>The system's default font, used for warming up.</summary>
    internal static Font Any { get; } = new("");

    internal SKFont Face => Open(file);

    public override string ToString() => file;

    /// <summary>
    /// Orders the fallbacks by how many of the text's missing glyphs they have, so that words aren't mixed from several. The
    /// language breaks ties: Chinese and Japanese share characters but draw them differently.
    /// </summary>
    internal SKFont[] FallbacksFor(string text, string language)
    {
        var missing = text.EnumerateRunes().Where(letter => !Face.ContainsGlyph(letter.Value)).ToList();
        return
        [
            .. from fallback in fallbacks
               let face = Open(fallback.File)
               orderby missing.Count(letter => face.ContainsGlyph(letter.Value)) descending, fallback.Language == language descending
               select face,
        ];
    }

    static SKFont Open(string file)
    {
        lock (faces)
        {
            if (faces.TryGetValue(file, out var known)) return known;
            if (file.Length == 0) return faces[file] = new(SKTypeface.Default);
            var path = Path.Combine(AppContext.BaseDirectory, "content", "fonts", file);
            var face = SKTypeface.FromFile(path);
            if (face is null) Log.Error($"The font {path} can't be opened; the system's own stands in for it.");
            return faces[file] = new(face ?? SKTypeface.Default);
        }
    }
}
