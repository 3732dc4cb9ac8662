/*
 * Turns named int, float and string values into ASCII bytes with a checksum, and back. Write
 * escapes keys and texts, so that tabs and line breaks occur only as separators, and then appends
 * the checksum of all lines. Read compares that checksum before it parses anything, and undoes the
 * escapes last, after the line has been split.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Kestova.Engine;

/// <summary>
/// The settings file format: one line per entry with key, type and value separated by tabs, and a checksum line at the end.
/// </summary>
static class SettingsText
{
    /// <summary>The escape character, chosen because texts rarely contain it.</summary>
    const char Mark = '~';

    public static byte[] Write(ReadOnlySpan<KeyValuePair<string, object>> settings)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in settings)
        {
            Escape(key, text);
            switch (value)
            {
                case int number: text.Append(CultureInfo.InvariantCulture, $"\tint\t{number}"); break;
                // The invariant culture keeps the decimal point the same whatever language the
                // system uses, as Read expects.
                case float number: text.Append(CultureInfo.InvariantCulture, $"\tfloat\t{number}"); break;
                case string words: Escape(words, text.Append("\ttext\t")); break;
            }

            text.Append('\n');
        }

        var lines = Encoding.ASCII.GetBytes(text.ToString());
        return [.. lines, .. Encoding.ASCII.GetBytes($"check {Sum(lines):x8}\n")];
    }

    /// <exception cref="InvalidDataException">The content isn't what was written.</exception>
    public static Dictionary<string, object> Read(byte[] content)
    {
        // The last line's length: 6 for "check ", 8 hexadecimal digits and 1 line break.
        const int checkLength = 15;
        // Content shorter than that leaves no lines, and the comparison then fails because the
        // lengths differ.
        var lines = content.AsSpan(0, Math.Max(0, content.Length - checkLength));
        if (!content.AsSpan(lines.Length).SequenceEqual(Encoding.ASCII.GetBytes($"check {Sum(lines):x8}\n")))
            throw new InvalidDataException("Its last line doesn't fit the rest.");

        var settings = new Dictionary<string, object>();
        var text = Encoding.ASCII.GetString(lines).AsSpan();
        Span<Range> parts = stackalloc Range[3];
        foreach (var range in text.Split('\n'))
        {
            var line = text[range];
            // The line break after the last entry leaves an empty piece at the end.
            if (line.IsEmpty) continue;
            line.Split(parts, '\t');
            var value = line[parts[2]];
            // If a key occurs twice, the later value wins.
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

    /// <summary>
    /// A CRC-32C that starts with all bits set and takes eight bytes a step, then the rest singly:
    /// 20 bytes make two words and four single steps. Changing it makes existing files unreadable.
    /// </summary>
    static uint Sum(ReadOnlySpan<byte> content)
    {
        var sum = uint.MaxValue;
        var words = MemoryMarshal.Cast<byte, ulong>(content);
        foreach (var word in words) sum = BitOperations.Crc32C(sum, word);
        foreach (var rest in content[(words.Length * sizeof(ulong))..]) sum = BitOperations.Crc32C(sum, rest);
        return sum;
    }

    /// <summary>
    /// Escapes everything but printable ASCII, which also preserves the lone surrogate that a truncated string may end with.
    /// </summary>
    static void Escape(ReadOnlySpan<char> text, StringBuilder to)
    {
        int next;
        // The range ends at '}', just below the mark, so the mark itself is escaped too.
        while ((next = text.IndexOfAnyExceptInRange(' ', (char)(Mark - 1))) >= 0)
        {
            // Four digits fit any char, so an escape needs no end sign: a tab becomes ~0009.
            to.Append(text[..next]).Append(CultureInfo.InvariantCulture, $"{Mark}{(int)text[next]:x4}");
            text = text[(next + 1)..];
        }

        to.Append(text);
    }

    static string Unescape(ReadOnlySpan<char> text)
    {
        var next = text.IndexOf(Mark);
        if (next < 0) return text.ToString();
        var result = new StringBuilder(text.Length);
        for (; next >= 0; next = text.IndexOf(Mark))
        {
            // In "a~0009b" this appends "a" and a tab; skipping the mark and four digits then
            // leaves "b".
            result.Append(text[..next]).Append((char)ushort.Parse(text.Slice(next + 1, 4), NumberStyles.HexNumber, CultureInfo.InvariantCulture));
            text = text[(next + 5)..];
        }

        return result.Append(text).ToString();
    }
}
