/*
 * Decodes small integers packed in a 128-bit stream and scales them to colours or weights. A range
 * comes from All, through LargestForColors or by index, so the order of that table matters. Read
 * fills a span with raw values, the digit above the plain bits; ToColor or ToWeight of the same
 * range then turns a raw value into its final number.
 */
namespace Kestova.Engine;

/// <summary>
/// A range of stored integers: some plain bits, and above them a digit of base 3 or 5 or none. The digits of five or three
/// values are packed together, so that a value can take a fraction of a bit.
/// </summary>
sealed class AstcRange
{
    /// <summary>From 2 levels to 256.</summary>
    public static readonly AstcRange[] All =
    [
        new(1, 1), new(3, 0), new(1, 2), new(5, 0), new(3, 1), new(1, 3), new(5, 1), new(3, 2), new(1, 4), new(5, 2), new(3, 3),
        new(1, 5), new(5, 3), new(3, 4), new(1, 6), new(5, 4), new(3, 5), new(1, 7), new(5, 5), new(3, 6), new(1, 8),
    ];

    /// <summary>
    /// An index into All, not a number of levels: entry 4 has a base 3 digit and one bit, so six
    /// levels. Below it are ranges without plain bits, for which ToColor would reach Replicate and
    /// never finish.
    /// </summary>
    const int SmallestForColors = 4;

    /// <summary>
    /// 1 stands for no digit, so a range has radix &lt;&lt; bits levels.
    /// </summary>
    readonly int radix;
    readonly int bits;

    AstcRange(int radix, int bits) => (this.radix, this.bits) = (radix, bits);

    /// <summary>How many bits of the packed digits follow each value of a group.</summary>
    ReadOnlySpan<int> PackedBits => radix switch { 3 => [2, 2, 1, 2, 1], 5 => [3, 2, 2], _ => [0] };

    public static AstcRange? LargestForColors(int count, int availableBits)
    {
        // Levels fall with the index, so the first range that fits is the finest.
        for (var i = All.Length - 1; i >= SmallestForColors; i--)
        {
            if (All[i].BitCount(count) <= availableBits) return All[i];
        }

        return null;
    }

    /// <summary>
    /// Packed digits round up to whole bits: three base 3 values take (8 * 3 + 4) / 5 = 5, the 2 +
    /// 2 + 1 that Read consumes for them.
    /// </summary>
    public int BitCount(int count) => count * bits + radix switch { 3 => (8 * count + 4) / 5, 5 => (7 * count + 2) / 3, _ => 0 };

    public void Read(UInt128 stream, Span<int> values)
    {
        var packedBits = PackedBits;
        for (var start = 0; start < values.Length; start += packedBits.Length)
        {
            // The last group may be short; the packed bits it lacks then count as zero.
            var group = values.Slice(start, Math.Min(packedBits.Length, values.Length - start));
            var (packed, filled) = (0, 0);
            for (var i = 0; i < group.Length; i++)
            {
                group[i] = Take(ref stream, bits);
                packed |= Take(ref stream, packedBits[i]) << filled;
                filled += packedBits[i];
            }

            var digits = radix switch { 3 => UnpackTrits(packed), 5 => UnpackQuints(packed), _ => 0 };
            for (var i = 0; i < group.Length; i++) group[i] |= (digits >> 4 * i & 15) << bits;
        }
    }

    /// <summary>From 0 to 255.</summary>
    public int ToColor(int value) => (radix, bits) switch
    {
        (3, 1) => Spread(value, 204, "000000000"),
        (3, 2) => Spread(value, 93, "b000b0bb0"),
        (3, 3) => Spread(value, 44, "cb000cbcb"),
        (3, 4) => Spread(value, 22, "dcb000dcb"),
        (3, 5) => Spread(value, 11, "edcb000ed"),
        (3, 6) => Spread(value, 5, "fedcb000f"),
        (5, 1) => Spread(value, 113, "000000000"),
        (5, 2) => Spread(value, 54, "b0000bb00"),
        (5, 3) => Spread(value, 26, "cb0000cbc"),
        (5, 4) => Spread(value, 13, "dcb0000dc"),
        (5, 5) => Spread(value, 6, "edcb0000e"),
        _ => Replicate(value, 8),
    };

    /// <summary>From 0 to 64.</summary>
    public int ToWeight(int value)
    {
        // Must come first, as Replicate can't advance by zero bits. Base 3 gives 0, 32 and 64.
        if (bits == 0) return value * 64 / (radix - 1);
        var weight = (radix, bits) switch
        {
            (3, 1) => Spread(value, 50, "0000000"),
            (3, 2) => Spread(value, 23, "b000b0b"),
            (3, 3) => Spread(value, 11, "cb000cb"),
            (5, 1) => Spread(value, 28, "0000000"),
            (5, 2) => Spread(value, 13, "b0000b0"),
            _ => Replicate(value, 6),
        };
        // The expansions end at 63, so the upper half moves up by one to reach 64.
        return weight > 32 ? weight + 1 : weight;
    }

    /// <param name="pattern">Where the value's plain bits go, "b" being the second lowest. The lowest mirrors the result.</param>
    int Spread(int value, int step, string pattern)
    {
        var offset = 0;
        foreach (var letter in pattern) offset = offset << 1 | (letter == '0' ? 0 : value >> (letter - 'a') & 1);
        // A set lowest bit inverts the sum and supplies the result's top bit. In range (3, 1), 4
        // gives 2 * 204 >> 2 = 102, and 5 gives its mirror image, 255 - 102 = 153.
        var mirror = (value & 1) * ((1 << pattern.Length) - 1);
        return mirror & 1 << (pattern.Length - 2) | ((value >> bits) * step + offset ^ mirror) >> 2;
    }

    int Replicate(int value, int width)
    {
        var (result, filled) = (0, 0);
        // Repeats the bits until the width is covered, then drops the excess: 101 becomes
        // 101101101, and without its last bit 182.
        for (; filled < width; filled += bits) result = result << bits | value;
        return result >> (filled - width);
    }

    static int Take(ref UInt128 stream, int count)
    {
        var value = (int)stream & (1 << count) - 1;
        stream >>= count;
        return value;
    }

    /// <summary>Five digits, four bits each, the first lowest.</summary>
    static int UnpackTrits(int packed)
    {
        // A two-bit field never needs 3 for a base 3 digit, so 3 marks that digits of 2 are stored
        // in short form. For example, 28 has bits 2 to 4 set and unpacks to 0, 0, 0, 2, 2.
        var (rest, fourth, fifth) = (packed >> 2 & 7) == 7 ? (packed >> 5 << 2 | packed & 3, 2, 2)
            : (packed >> 5 & 3) == 3 ? (packed & 31, packed >> 7, 2)
            : (packed & 31, packed >> 5 & 3, packed >> 7);
        var (first, second, third) = (rest & 3) == 3 ? (Math.Min(rest >> 2 & 3, 2), rest >> 4, 2)
            : (rest >> 2 & 3) == 3 ? (rest & 3, 2, 2)
            : (rest & 3, rest >> 2 & 3, rest >> 4);
        return first | second << 4 | third << 8 | fourth << 12 | fifth << 16;
    }

    /// <summary>Three digits, four bits each, the first lowest.</summary>
    static int UnpackQuints(int packed)
    {
        var isEscaped = (packed >> 1 & 3) == 3;
        // Here the first two digits are both 4: 6 unpacks to 4, 4, 0 and 7 to 4, 4, 4.
        if (isEscaped && packed >> 5 == 0) return 0x44 | ((packed & 1) == 1 ? 4 : packed >> 3 & 3) << 8;
        var (rest, third) = isEscaped ? (packed & 0b11001 | (~packed >> 5 & 3) << 1, 4) : (packed & 31, packed >> 5);
        // A first digit is at most 4, which leaves 5 free to mark a second digit of 4.
        var (first, second) = (rest & 7) == 5 ? (rest >> 3, 4) : (rest & 7, rest >> 3);
        return first | second << 4 | third << 8;
    }
}
