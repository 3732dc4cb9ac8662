using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A typeface, and the ones that lend it the letters it lacks, each with the language it was made for. The files lie
/// in the content's font folder and are opened when the first text needs them.
/// </summary>
public sealed class Font(string file, params (string Language, string File)[] fallbacks)
{
    static readonly Dictionary<string, SKFont> faces = [];

    /// <summary>The system's own, for what nobody reads.</summary>
    internal static Font Any { get; } = new("");

    internal SKFont Face => Open(file);

    public override string ToString() => file;

    /// <summary>
    /// The lenders for a text, the one with most of its missing letters first, so that no word is mixed from several.
    /// Among equals the language decides: Chinese and Japanese share letters, but not their shapes.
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
