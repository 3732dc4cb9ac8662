/*
 * Holds a colour as four floats and converts it from text, so that a string can stand wherever a
 * colour is expected. Names and hex digits both become a packed integer with red in the top byte,
 * which FromRgba splits into parts. Blending and multiplying go through Vector4 and treat alpha
 * like the other parts.
 */
using System.Globalization;
using System.Numerics;

namespace Kestova.Engine;

/// <summary>A colour with opacity, each part from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// White rather than black, so that a blend between this and White changes only the opacity.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);

    /// <summary>
    /// Packed as RRGGBBAA. The comparer must support lookups by character span, or TryParse would
    /// throw.
    /// </summary>
    static readonly Dictionary<string, uint> names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = 0x000000FF,
        ["blue"] = 0x0000FFFF,
        ["brown"] = 0xA52A2AFF,
        ["cyan"] = 0x00FFFFFF,
        ["darkblue"] = 0x0000A0FF,
        ["green"] = 0x008000FF,
        ["grey"] = 0x808080FF,
        ["lightblue"] = 0xADD8E6FF,
        ["lime"] = 0x00FF00FF,
        ["magenta"] = 0xFF00FFFF,
        ["maroon"] = 0x800000FF,
        ["navy"] = 0x000080FF,
        ["olive"] = 0x808000FF,
        ["orange"] = 0xFFA500FF,
        ["purple"] = 0x800080FF,
        ["red"] = 0xFF0000FF,
        ["silver"] = 0xC0C0C0FF,
        ["teal"] = 0x008080FF,
        ["white"] = 0xFFFFFFFF,
        ["yellow"] = 0xFFFF00FF,
    };

    /// <summary>Takes #RGB, #RGBA, #RRGGBB, #RRGGBBAA or a name; throws on anything else.</summary>
    public static implicit operator Color(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour.");

    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // What the caller gets when parsing fails.
        color = White;
        if (names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var rgba))
        {
            color = FromRgba(rgba);
            return true;
        }

        if (text is not ['#', .. var digits] || digits.Length is not (3 or 4 or 6 or 8)) return false;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value)) return false;

        // Short forms gain an opaque alpha before widening: #F80 becomes F80F, then FF8800FF.
        color = FromRgba(digits.Length switch
        {
            3 => Widen(value << 4 | 0xF),
            4 => Widen(value),
            6 => value << 8 | 0xFF,
            _ => value,
        });
        return true;
    }

    /// <summary>
    /// Replaces the alpha instead of multiplying it, and doesn't clamp.
    /// </summary>
    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// The amount isn't clamped, so values outside 0 to 1 overshoot the two colours.
    /// </summary>
    public static Color Lerp(Color from, Color to, float amount) =>
        new(Vector4.Lerp(from.ToVector(), to.ToVector(), amount));

    /// <summary>
    /// White leaves the other colour unchanged; two alphas of 0.5 give 0.25.
    /// </summary>
    public static Color operator *(Color a, Color b) => new(a.ToVector() * b.ToVector());

    Color(Vector4 v) : this(v.X, v.Y, v.Z, v.W) { }

    Vector4 ToVector() => new(R, G, B, A);

    static Color FromRgba(uint v) => new((v >> 24) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);

    /// <summary>Expands four hex digits to eight: 1 becomes 11.</summary>
    static uint Widen(uint v) => ((v & 0xF000) << 12 | (v & 0xF00) << 8 | (v & 0xF0) << 4 | (v & 0xF)) * 0x11;
}
