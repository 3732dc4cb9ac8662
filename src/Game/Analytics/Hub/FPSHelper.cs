namespace Kestova.Analytics;

/// <summary>Counts frames, so that each event can tell how smoothly the game has run since the one before.</summary>
public sealed class FPSHelper : Component
{
    /// <summary>Below the lowest target rate, so that its jitter doesn't count.</summary>
    const float DesiredFramesPerSecond = 25;

    int frames, badFrames;
    double seconds, secondsAtFullRate;
    int averageFps;

    /// <summary>Adds the frame-rate parameters that are absent, and begins the next interval.</summary>
    public void AddExtraParameters(Dictionary<string, object> data)
    {
        if (secondsAtFullRate > 0) averageFps = (int)Math.Round(frames / secondsAtFullRate);
        data.TryAdd("average_fps", averageFps);
        data.TryAdd("amount_of_bad_frames", (long)badFrames);
        data.TryAdd("time_from_last_event_1s", (int)Math.Round(seconds));
        Reset();
    }

    public void Reset() => (frames, badFrames, seconds, secondsAtFullRate) = (0, 0, 0, 0);

    protected override void Update()
    {
        var duration = Stage.Clock.UnscaledDelta;
        seconds += duration;

        // An idle window slows down on purpose, which says nothing about the machine.
        if (Stage.Application.IsThrottled) return;

        frames++;
        secondsAtFullRate += duration;
        if (duration * DesiredFramesPerSecond > 1) badFrames++;
    }
}
