using System.Diagnostics.CodeAnalysis;

namespace Kestova.AdRevenue;

/// <summary>Decides when a failed load is tried again, and waits for that in real time.</summary>
sealed class YieldmarkRetryScheduler
{
    const int LargestExponent = 6;

    readonly List<Routine> waiting = [];

    /// <param name="attempt">The failures in a row, from 1.</param>
    /// <param name="intervals">The unit's own delays. Without usable ones they are 2, 4, 8, … 64 seconds.</param>
    public static float GetRetryDelay(int attempt, IReadOnlyList<float>? intervals) =>
        AreUsable(intervals) ? intervals[Math.Clamp(attempt - 1, 0, intervals.Count - 1)] : 1 << Math.Min(attempt, LargestExponent);

    public static bool AreUsable([NotNullWhen(true)] IReadOnlyList<float>? intervals) =>
        intervals is { Count: > 0 } && intervals.All(static seconds => float.IsFinite(seconds) && seconds > 0);

    public void Schedule(float delaySeconds, Action action)
    {
        waiting.RemoveAll(static routine => !routine.IsRunning);
        waiting.Add(Stage.Current.Routines.Start(RunAfterDelay(delaySeconds, action)));
    }

    public void CancelAll() => waiting.ForEach(static routine => routine.Stop());

    static IEnumerator<Wait> RunAfterDelay(float seconds, Action action)
    {
        yield return Wait.RealSeconds(seconds);
        action();
    }
}
