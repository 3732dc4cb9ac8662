/*
 * Shuffles in place by swapping a randomly chosen element to the end of a front part that shrinks
 * by one.
 */
namespace Kestova.Game.Core;

public static class ListShuffle
{
    /// <summary>Shuffles the list uniformly.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (var left = list.Count; left > 1; left--)
        {
            var chosen = Stage.Current.RandomSource.Range(0, left);
            (list[chosen], list[left - 1]) = (list[left - 1], list[chosen]);
        }
    }
}
