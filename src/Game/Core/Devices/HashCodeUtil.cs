namespace Kestova.Game.Core;

/// <summary>Hashes that are the same on every device and in every run. Saves hold them, so they may never change.</summary>
public static class HashCodeUtil
{
    public static int GetHashCode(int[] data) => data.Aggregate(data.Length, static (hash, number) => unchecked(hash * 314159 + number));

    public static int GetStableStringHash(string text) => text.Aggregate(23, static (hash, letter) => unchecked(hash * 31 + letter));
}
