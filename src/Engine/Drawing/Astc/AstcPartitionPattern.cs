namespace Kestova.Engine;

/// <summary>
/// Assigns the texels of a block to its partitions. The format derives one sawtooth a partition from a hash of the seed, and a
/// texel belongs to the highest.
/// </summary>
readonly struct AstcPartitionPattern(int seed, int partitions, bool isSmallBlock)
{
    readonly uint hash = Hash((uint)(seed + (partitions - 1) * 1024));

    public int At(int x, int y)
    {
        if (partitions == 1) return 0;
        if (isSmallBlock) (x, y) = (2 * x, 2 * y);
        var (bySeed, byCount) = ((seed & 2) != 0 ? 4 : 5, partitions == 3 ? 6 : 5);
        var (shiftX, shiftY) = (seed & 1) != 0 ? (bySeed, byCount) : (byCount, bySeed);
        var (best, highest) = (0, -1);
        for (var i = 0; i < partitions; i++)
        {
            var height = (Slope(2 * i, shiftX) * x + Slope(2 * i + 1, shiftY) * y + (int)(hash >> (14 - 4 * i))) & 63;
            if (height > highest) (best, highest) = (i, height);
        }

        return best;
    }

    int Slope(int index, int shift)
    {
        var nibble = (int)(hash >> 4 * index & 15);
        return nibble * nibble >> shift;
    }

    static uint Hash(uint value)
    {
        value ^= value >> 15;
        value *= 0xEEDE0891;
        value ^= value >> 5;
        value += value << 16;
        value ^= value >> 7;
        value ^= value >> 3;
        value ^= value << 6;
        return value ^ value >> 17;
    }
}
