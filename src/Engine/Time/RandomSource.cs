using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// The seeded random number generator. A seed gives the same sequence on every machine and in every version, which daily
/// challenges and tests rely on.
/// </summary>
public sealed class RandomSource(ulong seed)
{
    ulong state = seed;

    public RandomSource() : this(BitConverter.ToUInt64(Guid.NewGuid().ToByteArray())) { }

    /// <summary>A whole number from <paramref name="min"/> to just below <paramref name="end"/>; min when both are equal.</summary>
    public int Range(int min, int end)
    {
        if (end < min) throw new ArgumentOutOfRangeException(nameof(end), $"The range {min} to {end} runs backwards.");
        var span = (ulong)((long)end - min);
        return span == 0 ? min : (int)(min + (long)Math.BigMul(Next(), span, out _));
    }

    /// <summary>A number from <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>A number from 0 to 1, both included.</summary>
    public float Value => (Next() >> 40) / (float)((1 << 24) - 1);

    /// <summary>A uniformly distributed unit vector.</summary>
    public Vector2 Direction
    {
        get
        {
            var (y, x) = MathF.SinCos(Range(0, MathF.Tau));
            return new(x, y);
        }
    }

    /// <summary>Steps the state by an odd constant and scrambles it: short, fast, and even over the full period.</summary>
    ulong Next()
    {
        state += 0x9E3779B97F4A7C15;
        var z = state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
