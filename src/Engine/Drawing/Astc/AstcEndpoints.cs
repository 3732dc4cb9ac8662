using Rgba = (int R, int G, int B, int A);

namespace Kestova.Engine;

/// <summary>The two colours between which the texels of one partition lie, red in the lowest byte.</summary>
readonly record struct AstcEndpoints(uint Low, uint High)
{
    public static int ValueCount(int mode) => 2 * (mode / 4 + 1);

    /// <summary>Null for the modes of high dynamic range.</summary>
    public static AstcEndpoints? From(int mode, ReadOnlySpan<int> v) => mode switch
    {
        0 => Of(Gray(v[0], 255), Gray(v[1], 255)),
        1 => GrayWithStep(v[0] >> 2 | v[1] & 0xC0, v[1] & 0x3F),
        4 => Of(Gray(v[0], v[2]), Gray(v[1], v[3])),
        5 => Of(Gray(Base(v, 0), Base(v, 2)), Gray(Shifted(v, 0), Shifted(v, 2))),
        6 => Scaled(v, 255, 255),
        8 => Direct(v, 255, 255),
        9 => WithOffsets(v, 255, 255),
        10 => Scaled(v, v[4], v[5]),
        12 => Direct(v, v[6], v[7]),
        13 => WithOffsets(v, Base(v, 6), Shifted(v, 6)),
        _ => null,
    };

    /// <summary>One channel may have a weight of its own. Weights go from 0 to 64.</summary>
    public uint Blend(int weight, int secondWeight, int secondChannel)
    {
        uint result = 0;
        for (var channel = 0; channel < 4; channel++)
        {
            var share = channel == secondChannel ? secondWeight : weight;
            var (low, high) = ((byte)(Low >> 8 * channel) * 257, (byte)(High >> 8 * channel) * 257);
            result |= (uint)((low * (64 - share) + high * share + 32) >> 14) << 8 * channel;
        }

        return result;
    }

    static AstcEndpoints GrayWithStep(int gray, int step) => Of(Gray(gray, 255), Gray(gray + step, 255));

    static AstcEndpoints Scaled(ReadOnlySpan<int> v, int lowAlpha, int highAlpha) =>
        Of((v[0] * v[3] >> 8, v[1] * v[3] >> 8, v[2] * v[3] >> 8, lowAlpha), (v[0], v[1], v[2], highAlpha));

    static AstcEndpoints Direct(ReadOnlySpan<int> v, int lowAlpha, int highAlpha) =>
        InOrder((v[0], v[2], v[4], lowAlpha), (v[1], v[3], v[5], highAlpha));

    static AstcEndpoints WithOffsets(ReadOnlySpan<int> v, int lowAlpha, int highAlpha) =>
        InOrder((Base(v, 0), Base(v, 2), Base(v, 4), lowAlpha), (Shifted(v, 0), Shifted(v, 2), Shifted(v, 4), highAlpha));

    /// <summary>The brighter colour first says that both are stored with more precision near gray.</summary>
    static AstcEndpoints InOrder(Rgba first, Rgba second) =>
        second.R + second.G + second.B >= first.R + first.G + first.B ? Of(first, second) : Of(ContractBlue(second), ContractBlue(first));

    static Rgba ContractBlue(Rgba color) => ((color.R + color.B) >> 1, (color.G + color.B) >> 1, color.B, color.A);

    /// <summary>The base borrows the top bit of the value after it, which keeps six bits for a signed offset.</summary>
    static int Base(ReadOnlySpan<int> v, int at) => v[at] >> 1 | v[at + 1] & 0x80;

    static int Shifted(ReadOnlySpan<int> v, int at) => Base(v, at) + (v[at + 1] << 25 >> 26);

    static Rgba Gray(int gray, int alpha) => (gray, gray, gray, alpha);

    static AstcEndpoints Of(Rgba low, Rgba high) => new(Pack(low), Pack(high));

    static uint Pack(Rgba color) => Clamp(color.R) | Clamp(color.G) << 8 | Clamp(color.B) << 16 | Clamp(color.A) << 24;

    static uint Clamp(int value) => (uint)Math.Clamp(value, 0, 255);
}
