using Kestova.Game.Progress;

namespace Kestova.Analytics;

/// <summary>Measures how long the player is at the board with each level.</summary>
public sealed class FieldStopwatch(Func<Level?> getCurrentLevel)
{
    Stopwatch? running;

    public void Start()
    {
        Stop();
        if (getCurrentLevel() is not { } level) return;
        running = Of(level);
        running.Start();
    }

    public void Stop()
    {
        running?.Stop();
        running = null;
    }

    public static Stopwatch Of(Level level) => Stopwatch.GetStopwatchById($"m:{level.id}");
}
