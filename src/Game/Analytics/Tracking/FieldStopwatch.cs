using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Measures how long the player is at the board with each level and each activity.</summary>
public sealed class FieldStopwatch(Func<Level?> getCurrentLevel)
{
    Stopwatch? running;

    public void Start()
    {
        Stop();
        if (GameplayInterfaceManager.currentActivityUniqueId is { Length: > 0 } activity) running = Stopwatch.GetStopwatchById(activity);
        else if (getCurrentLevel() is { } level) running = Of(level);

        running?.Start();
    }

    public void Stop()
    {
        running?.Stop();
        running = null;
    }

    public static Stopwatch Of(Level level) => Stopwatch.GetStopwatchById($"m:{level.id}");
}
