namespace Kestova.Engine;

/// <summary>The layout of a block's weights. The grid may be coarser than the block, and is then interpolated.</summary>
readonly record struct AstcWeightGrid(int Width, int Height, int Planes, AstcRange Range, int BlockWidth, int BlockHeight)
{
    public int Count => Width * Height * Planes;

    public int BitCount => Range.BitCount(Count);

    /// <summary>Null for a mode that is reserved or doesn't fit the block.</summary>
    public static AstcWeightGrid? FromMode(int mode, int blockWidth, int blockHeight)
    {
        if ((mode & 15) == 0) return null;
        var (a, b, isShortForm) = (mode >> 5 & 3, mode >> 7 & 3, (mode & 3) != 0);
        var (width, height) = (isShortForm, isShortForm ? mode >> 2 & 3 : b) switch
        {
            (true, 0) => (b + 4, a + 2),
            (true, 1) => (b + 8, a + 2),
            (true, 2) => (a + 2, b + 8),
            (true, _) => b < 2 ? (a + 2, b + 6) : (b, a + 2),
            (false, 0) => (12, a + 2),
            (false, 1) => (a + 2, 12),
            (false, 2) => (a + 6, (mode >> 9) + 6),
            _ => a switch { 0 => (6, 10), 1 => (10, 6), _ => (0, 0) },
        };

        // One layout uses the two top bits for its height instead of for the precision and the second plane.
        var flags = !isShortForm && b == 2 ? 0 : mode >> 9;
        var precision = (isShortForm ? mode & 3 : mode >> 2 & 3) << 1 | mode >> 4 & 1;
        var grid = new AstcWeightGrid(width, height, 1 + (flags >> 1), AstcRange.All[precision - 2 + 6 * (flags & 1)], blockWidth, blockHeight);
        return width <= blockWidth && height <= blockHeight && grid.Count <= 64 && grid.BitCount is >= 24 and <= 96 ? grid : null;
    }

    /// <summary>Gives weights from 0 to 64, the planes interleaved.</summary>
    public void Read(UInt128 block, Span<int> weights)
    {
        UInt128 reversed = 0;
        for (int i = 0, count = BitCount; i < count; i++) reversed |= (block >> (127 - i) & 1) << i;
        Range.Read(reversed, weights);
        foreach (ref var weight in weights) weight = Range.ToWeight(weight);
    }

    /// <summary>Bilinear in sixteenths, with the rounding that the format prescribes.</summary>
    public int Sample(ReadOnlySpan<int> weights, int x, int y, int plane)
    {
        var (column, fractionX) = Math.DivRem(Position(x, BlockWidth, Width), 16);
        var (row, fractionY) = Math.DivRem(Position(y, BlockHeight, Height), 16);
        var first = (row * Width + column) * Planes + plane;
        var right = column + 1 < Width ? Planes : 0;
        var down = row + 1 < Height ? Width * Planes : 0;
        var both = (fractionX * fractionY + 8) >> 4;
        return (weights[first] * (16 - fractionX - fractionY + both) + weights[first + right] * (fractionX - both)
            + weights[first + down] * (fractionY - both) + weights[first + right + down] * both + 8) >> 4;
    }

    static int Position(int texel, int blockSize, int gridSize) => ((1024 + blockSize / 2) / (blockSize - 1) * texel * (gridSize - 1) + 32) >> 6;
}
