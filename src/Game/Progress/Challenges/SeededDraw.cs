namespace Kestova.Game.Progress;

/// <summary>A seeded random generator that gives the same sequence on every machine.</summary>
sealed class SeededDraw(int seed)
{
    readonly RandomSource chance = new((ulong)seed);

    public List<T> Shuffle<T>(IEnumerable<T> list) => [.. list.OrderBy(_ => Next())];

    public T Pick<T>(IEnumerable<T> list) => list.MinBy(_ => Next())!;

    int Next() => chance.Range(0, int.MaxValue);
}
