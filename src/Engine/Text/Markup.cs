using System.Globalization;
using System.Text;

namespace Kestova.Engine;

/// <summary>A stretch of text in one style, or a picture that stands in the line like a letter.</summary>
readonly record struct TextSpan(string Text, TextStyle Style, Sprite? Icon = null);

/// <summary>
/// Reads the tags that texts may carry: color, size, font, style and sprite. What isn't a known tag is shown as it was
/// written.
/// </summary>
public sealed class Markup(Pictures pictures)
{
    /// <summary>Looks that texts may ask for by name, as a font's material or as a style.</summary>
    public Dictionary<string, TextStyle> Styles { get; } = [];

    /// <summary>Texts that stand for the style of their name, such as an icon with a colour.</summary>
    public Dictionary<string, string> Snippets { get; } = [];

    /// <summary>The pictures behind the names in the texts; a name that isn't here is taken as that of a picture.</summary>
    public Dictionary<string, string> Icons { get; } = [];

    /// <param name="numbered">The pictures that a label's texts name by number.</param>
    internal List<TextSpan> Read(string text, TextStyle style, IReadOnlyList<string>? numbered)
    {
        var reader = new Reader(this, style, numbered);
        reader.Read(text);
        return reader.Spans;
    }

    Sprite PictureOf(string name) => pictures[name];

    sealed class Reader(Markup markup, TextStyle style, IReadOnlyList<string>? numbered)
    {
        readonly Stack<(string Tag, TextStyle Before)> open = new();
        readonly StringBuilder plain = new();
        readonly float fullSize = style.Size;
        TextStyle style = style;

        public List<TextSpan> Spans { get; } = [];

        public void Read(string text)
        {
            for (var at = 0; at < text.Length;)
            {
                var end = text[at] == '<' ? text.IndexOf('>', at) : -1;
                if (end > 0 && Take(text[(at + 1)..end]))
                {
                    at = end + 1;
                    continue;
                }

                plain.Append(text[at++]);
            }

            Close();
        }

        /// <summary>Answers whether it was a tag.</summary>
        bool Take(string tag)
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
                "color" => Color.TryParse(value, out var color) && Begin(name, style with { Color = color }),
                "size" => SizeOf(value) is { } size && Begin(name, style with { Size = size }),
                "font" => Begin(name, Named(Attribute(tag, "material") ?? value)),
                "style" when markup.Snippets.TryGetValue(value, out var snippet) => Insert(snippet),
                "style" => Begin(name, Named(value)),
                "sprite" => IconOf(tag, value) is { } icon && Add(icon),
                _ => false,
            };
        }

        TextStyle Named(string name) => markup.Styles.TryGetValue(name, out var named) ? named with { Size = style.Size } : style;

        float? SizeOf(string value)
        {
            var isShare = value.EndsWith('%');
            if (!float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var size) || size <= 0) return null;
            return isShare ? fullSize * size / 100 : size;
        }

        string? IconOf(string tag, string value)
        {
            if (Attribute(tag, "name") is { } name) return markup.Icons.GetValueOrDefault(name, name);
            if (!int.TryParse(value, out var number) || numbered is null || number < 0 || number >= numbered.Count) return null;
            return numbered[number];
        }

        bool Begin(string tag, TextStyle next)
        {
            Close();
            open.Push((tag, style));
            style = next;
            return true;
        }

        bool End(string tag)
        {
            if (!open.TryPeek(out var last) || last.Tag != tag) return tag is "color" or "size" or "font" or "style";
            Close();
            style = open.Pop().Before;
            return true;
        }

        bool Insert(string snippet)
        {
            var inner = new Reader(markup, style, numbered);
            inner.Read(snippet);
            Close();
            Spans.AddRange(inner.Spans);
            return true;
        }

        bool Add(string icon)
        {
            Close();
            Spans.Add(new("\uFFFC", style, markup.PictureOf(icon)));
            return true;
        }

        void Close()
        {
            if (plain.Length > 0) Spans.Add(new(plain.ToString(), style));
            plain.Clear();
        }

        static string? Attribute(string tag, string name)
        {
            var start = tag.IndexOf(name + "=\"", StringComparison.Ordinal);
            if (start < 0) return null;
            start += name.Length + 2;
            var end = tag.IndexOf('"', start);
            return end < 0 ? null : tag[start..end];
        }
    }
}
