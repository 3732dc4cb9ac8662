using Kestova.SimulatedPlayer;

namespace Kestova.Benchmarks;

/// <summary>
/// The memory that play leaves behind. Somebody plays the whole game twice in one window, which takes them more than an
/// hour; only the clock runs faster here, and every move is drawn.
/// </summary>
static class LongPlay
{
    public const string Hour = "--hour";

    public static IEnumerable<Comparison> Measure()
    {
        var empty = StartCost.Run(StartCost.EmptyWindow)[1];
        var (half, whole) = StartCost.Run(Hour) is [var first, var second] ? (first, second) : throw new InvalidOperationException("The game wasn't played twice.");

        // The goals are 2 and 1. Until they are reached, the limits keep it from getting worse.
        yield return new("Memory after more than an hour of play", whole, empty, "MB", 3);
        yield return new("The same against its first half", whole, half, "MB", 1.2);
    }

    public static void Play()
    {
        using var screen = StartCost.OpenWindow();
        for (var half = 0; half < 2; half++)
        {
            using var player = new Player(1, screen.Show);
            if (player.Play() is [var problem, ..]) throw new InvalidOperationException(problem);

            // What the game gives back by itself in its next calm moment isn't held.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            GC.WaitForPendingFinalizers();
            StartCost.Say(Environment.WorkingSet / 1e6);
        }
    }
}
