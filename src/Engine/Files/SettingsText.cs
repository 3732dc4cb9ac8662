using System.Globalization;
using System.Numerics;
using System.Text;

namespace Kestova.Engine;

/// <summary>
/// How settings look in their file: a line for each with its key, kind and value between tabs, so that people can read
/// it, and a last line by which damage is noticed.
/// </summary>
static class SettingsText
{
    public static byte[] Write(ReadOnlySpan<KeyValuePair<string, object>> settings)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in settings)
        {
            Escape(key, text);
            switch (value)
            {
                case int number: text.Append(CultureInfo.InvariantCulture, $"\tint\t{number}"); break;
                case float number: text.Append(CultureInfo.InvariantCulture, $"\tfloat\t{number}"); break;
                case string words: Escape(words, text.Append("\ttext\t")); break;
            }

            text.Append('\n');
        }

        var lines = Encoding.UTF8.GetBytes(text.ToString());
        return [.. lines, .. Encoding.UTF8.GetBytes($"check {Sum(lines):x8}\n")];
    }

    /// <exception cref="InvalidDataException">The content isn't what was written.</exception>
    public static Dictionary<string, object> Read(byte[] content)
    {
        const int checkLength = 15;
        var lines = content.AsSpan(0, Math.Max(0, content.Length - checkLength));
        if (!content.AsSpan(lines.Length).SequenceEqual(Encoding.UTF8.GetBytes($"check {Sum(lines):x8}\n"))) throw new InvalidDataException("Its last line doesn't fit the rest.");

        var settings = new Dictionary<string, object>();
        var text = Encoding.UTF8.GetString(lines).AsSpan();
        Span<Range> parts = stackalloc Range[3];
        foreach (var place in text.Split('\n'))
        {
            var line = text[place];
            if (line.IsEmpty) continue;
            line.Split(parts, '\t');
            var value = line[parts[2]];
            settings[Unescape(line[parts[0]])] = line[parts[1]] switch
            {
                "int" => int.Parse(value, CultureInfo.InvariantCulture),
                "float" => float.Parse(value, CultureInfo.InvariantCulture),
                "text" => Unescape(value),
                var kind => throw new InvalidDataException($"It holds a value of the unknown kind '{kind}'."),
            };
        }

        return settings;
    }

    static uint Sum(ReadOnlySpan<byte> content)
    {
        var sum = uint.MaxValue;
        foreach (var part in content) sum = BitOperations.Crc32C(sum, part);
        return sum;
    }

    /// <summary>Half a surrogate pair, as a text cut at a fixed length may end with, has no UTF-8 form of its own.</summary>
    static void Escape(string text, StringBuilder to)
    {
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i];
            if (i + 1 < text.Length && char.IsSurrogatePair(letter, text[i + 1])) to.Append(letter).Append(text[++i]);
            else if (letter == '\\' || char.IsControl(letter) || char.IsSurrogate(letter)) to.Append(CultureInfo.InvariantCulture, $"\\{(int)letter:x4}");
            else to.Append(letter);
        }
    }

    static string Unescape(ReadOnlySpan<char> text)
    {
        var next = text.IndexOf('\\');
        if (next < 0) return text.ToString();
        var result = new StringBuilder(text.Length);
        for (; next >= 0; next = text.IndexOf('\\'))
        {
            result.Append(text[..next]).Append((char)ushort.Parse(text.Slice(next + 1, 4), NumberStyles.HexNumber, CultureInfo.InvariantCulture));
            text = text[(next + 5)..];
        }

        return result.Append(text).ToString();
    }
}
