using System.Globalization;
using System.Text;

namespace Kestova.Engine;

/// <summary>A run of text in one style, or an inline icon.</summary>
readonly record struct TextSpan(string Text, TextStyle Style, Sprite? Icon = null)
{
    /// <summary>The text of an icon. No font draws it, so that its width doesn't depend on the letters around it.</summary>
    public const string IconCharacter = "\uFFFC";
}

/// <summary>
/// Parses the tags br, color, size, font, style and sprite. Unknown tags are shown literally. Emoji that the art library has,
/// such as 🍞, become pictures.
/// </summary>
public sealed class Markup(Pictures pictures)
{
    /// <summary>The zero-width joiner, which makes one emoji of several.</summary>
    const char Joiner = '\u200D';

    readonly Pictures pictures = pictures;

    /// <summary>Named styles that markup can refer to, as a font material or as a style.</summary>
    public Dictionary<string, TextStyle> Styles { get; } = [];

    /// <summary>Maps icon names and numbers in markup to pictures; an unlisted name is used as a picture name.</summary>
    public Dictionary<string, string> Icons { get; } = [];

    /// <param name="hasTags">Whether tags are parsed; otherwise they are shown literally.</param>
    /// <param name="numbered">This text's own numbered icons, which take precedence over the shared ones.</param>
    internal List<TextSpan> Read(string text, TextStyle style, bool hasTags = true, IReadOnlyList<string>? numbered = null)
    {
        var reader = new Reader(this, style, numbered);
        reader.Read(text, hasTags);
        return reader.Spans;
    }

    /// <summary>
    /// The emoji with which a text begins, if there is a picture for it. Of a large family without one, it is the largest part that has one.
    /// </summary>
    internal string? EmojiAt(ReadOnlySpan<char> text)
    {
        if (text[0] is not (>= '\u2600' and < '\u2C00' or >= '\uD83C' and <= '\uD83E')) return null;
        var sign = text[..StringInfo.GetNextTextElementLength(text)].ToString();
        while (!pictures.Has(sign))
        {
            if (sign.LastIndexOf(Joiner) is not (> 0 and var end)) return null;
            sign = sign[..end];
        }

        return sign;
    }

    sealed class Reader(Markup markup, TextStyle style, IReadOnlyList<string>? numbered)
    {
        readonly StringBuilder plain = new();
        readonly List<(string Tag, Func<TextStyle, TextStyle> Change)> open = [];

        public List<TextSpan> Spans { get; } = [];

        TextStyle Current => open.Aggregate(style, static (style, tag) => tag.Change(style));

        public void Read(string text, bool hasTags)
        {
            for (var at = 0; at < text.Length;) at += Take(text.AsSpan(at), hasTags);
            Close();
        }

        /// <summary>Consumes a tag, an emoji with a picture, or one character, and returns its length.</summary>
        int Take(ReadOnlySpan<char> rest, bool hasTags)
        {
            if (hasTags && rest[0] == '<' && rest.IndexOf('>') is > 0 and var end && ReadTag(rest[1..end].ToString())) return end + 1;
            if (markup.EmojiAt(rest) is { } emoji && Add(emoji)) return emoji.Length;

            plain.Append(rest[0]);
            return 1;
        }

        /// <summary>Returns whether it was a tag.</summary>
        bool ReadTag(string tag)
        {
            if (tag.StartsWith('/')) return End(tag[1..]);
            if (tag == "br")
            {
                plain.Append('\n');
                return true;
            }

            var split = tag.IndexOfAny(['=', ' ']);
            if (split < 0) return false;
            var name = tag[..split];
            var value = tag[(split + 1)..].Trim('"');
            return name switch
            {
                "color" => Color.TryParse(value, out var color) && Begin(name, style => style with { Color = color, BottomColor = null }),
                "size" => SizeOf(value) is { } size && Begin(name, style => style with { Size = size }),
                "font" => Begin(name, Named(Attribute(tag, "material") ?? value)),
                "style" when markup.Icons.TryGetValue(value, out var icon) => Add(icon),
                "style" => Begin(name, Named(value)),
                "sprite" => IconOf(tag, value) is { } icon && Add(icon),
                _ => false,
            };
        }

        Func<TextStyle, TextStyle> Named(string name) =>
            markup.Styles.TryGetValue(name, out var named) ? style => named with { Size = style.Size } : static style => style;

        /// <summary>In canvas units, or in per cent of the whole text's size.</summary>
        float? SizeOf(string value)
        {
            if (!float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var size)
                || size is not (> 0 and < 10_000))
            {
                return null;
            }

            return value.EndsWith('%') ? style.Size * size / 100 : size;
        }

        string? IconOf(string tag, string value)
        {
            if (Attribute(tag, "name") is { } name) return markup.Icons.GetValueOrDefault(name, name);
            return int.TryParse(value, out var number) ? numbered?.ElementAtOrDefault(number) ?? markup.Icons.GetValueOrDefault(value) : null;
        }

        bool Begin(string tag, Func<TextStyle, TextStyle> change)
        {
            Close();
            open.Add((tag, change));
            return true;
        }

        /// <summary>An unmatched closing tag is dropped.</summary>
        bool End(string tag)
        {
            if (tag is not ("color" or "size" or "font" or "style")) return false;
            Close();
            var begin = open.FindLastIndex(other => other.Tag == tag);
            if (begin >= 0) open.RemoveAt(begin);
            return true;
        }

        bool Add(string picture)
        {
            Close();
            Spans.Add(new(TextSpan.IconCharacter, Current, markup.pictures[picture]));
            return true;
        }

        void Close()
        {
            if (plain.Length > 0) Spans.Add(new(LineBreaks.Join(plain.ToString()), Current));
            plain.Clear();
        }

        static string? Attribute(string tag, string name)
        {
            var parts = tag.Split('"');
            var before = Array.FindIndex(parts, part => part.EndsWith(name + '=', StringComparison.Ordinal));
            return before < 0 ? null : parts.ElementAtOrDefault(before + 1);
        }
    }
}
