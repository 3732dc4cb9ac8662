namespace Kestova.Engine;

/// <summary>
/// 128 bits that describe a tile of texels: up to four pairs of endpoint colours, which of them each texel takes, and a grid of
/// weights between them. The colours are stored from the low end and the weights from the high end.
/// </summary>
readonly struct AstcBlock(UInt128 bits, int width, int height)
{
    const uint ErrorColor = 0xFFFF00FF;
    const int MaxColorValues = 18;
    const int NoChannel = -1;

    public void Decode(Span<uint> texels)
    {
        if (Read(0, 9) == 0x1FC) texels.Fill(Read(9, 3) == 0b110 && HasValidExtent ? ConstantColor : ErrorColor);
        else if (AstcWeightGrid.FromMode(Read(0, 11), width, height) is not { } grid || !TryDecode(grid, texels)) texels.Fill(ErrorColor);
    }

    /// <summary>A block of one colour says how far that colour reaches, or sets all of these bits.</summary>
    bool HasValidExtent => (Read(12, 13) < Read(25, 13) && Read(38, 13) < Read(51, 13)) || (Read(12, 26) & Read(38, 26)) == (1 << 26) - 1;

    uint ConstantColor => (uint)(Read(72, 8) | Read(88, 8) << 8 | Read(104, 8) << 16 | Read(120, 8) << 24);

    bool TryDecode(AstcWeightGrid grid, Span<uint> texels)
    {
        var partitions = Read(11, 2) + 1;
        if (grid.Planes == 2 && partitions == 4) return false;

        var colorsEnd = 128 - grid.BitCount;
        Span<int> modes = stackalloc int[partitions];
        ReadEndpointModes(modes, ref colorsEnd);
        var secondPlaneChannel = grid.Planes == 2 ? Read(colorsEnd -= 2, 2) : NoChannel;
        Span<AstcEndpoints?> endpoints = stackalloc AstcEndpoints?[partitions];
        if (!TryReadEndpoints(modes, colorsEnd, endpoints)) return false;

        Span<int> weights = stackalloc int[grid.Count];
        grid.Read(bits, weights);
        var pattern = new AstcPartitionPattern(Read(13, 10), partitions, isSmallBlock: width * height < 31);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                var weight = grid.Sample(weights, x, y, plane: 0);
                var second = grid.Planes == 2 ? grid.Sample(weights, x, y, plane: 1) : weight;
                texels[y * width + x] = endpoints[pattern.At(x, y)]?.Blend(weight, second, secondPlaneChannel) ?? ErrorColor;
            }
        }

        return true;
    }

    /// <summary>When the partitions' modes differ, the bits that don't fit into the header stand just below the weights.</summary>
    void ReadEndpointModes(Span<int> modes, ref int colorsEnd)
    {
        if (modes.Length == 1 || Read(23, 2) == 0)
        {
            modes.Fill(Read(modes.Length == 1 ? 13 : 25, 4));
            return;
        }

        var extra = 3 * modes.Length - 4;
        colorsEnd -= extra;
        var packed = Read(25, 4) | Read(colorsEnd, extra) << 4;
        for (var i = 0; i < modes.Length; i++)
        {
            var modeClass = Read(23, 2) - 1 + (packed >> i & 1);
            modes[i] = modeClass << 2 | packed >> (modes.Length + 2 * i) & 3;
        }
    }

    bool TryReadEndpoints(ReadOnlySpan<int> modes, int colorsEnd, Span<AstcEndpoints?> endpoints)
    {
        var count = 0;
        foreach (var mode in modes) count += AstcEndpoints.ValueCount(mode);
        var start = modes.Length == 1 ? 17 : 29;
        if (count > MaxColorValues || AstcRange.LargestForColors(count, colorsEnd - start) is not { } range) return false;

        Span<int> values = stackalloc int[count];
        range.Read(bits >> start, values);
        foreach (ref var value in values) value = range.ToColor(value);
        for (var i = 0; i < modes.Length; i++)
        {
            endpoints[i] = AstcEndpoints.From(modes[i], values);
            values = values[AstcEndpoints.ValueCount(modes[i])..];
        }

        return true;
    }

    int Read(int start, int count) => (int)(bits >> start) & (1 << count) - 1;
}
