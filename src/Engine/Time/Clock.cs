namespace Kestova.Engine;

/// <summary>
/// All time values, from one replaceable source. Frame times are constant during a frame; <see cref="RealTime"/> and the wall
/// clocks keep running.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    /// <summary>The upper limit of a frame's delta, so that a hitch doesn't make animations jump.</summary>
    const float LongestFrame = 1 / 3f;

    /// <summary>The tolerance for comparing times, since frame deltas rarely add up to a round number.</summary>
    internal const double Slack = 1e-4;

    readonly long start = source.GetTimestamp();
    double last;

    /// <summary>The speed of game time; 0 pauses it. Unscaled time is unaffected.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>The number of frames begun.</summary>
    public int Frame { get; private set; }

    /// <summary>The duration of this frame in scaled game seconds.</summary>
    public float Delta { get; private set; }

    /// <summary>The duration of this frame in unscaled seconds.</summary>
    public float UnscaledDelta { get; private set; }

    /// <summary>Game seconds at the start of this frame.</summary>
    public double Time { get; private set; }

    /// <summary>Unscaled seconds at the start of this frame.</summary>
    public double UnscaledTime { get; private set; }

    /// <summary>Seconds since the program started, at this very moment.</summary>
    public double RealTime => source.GetElapsedTime(start).TotalSeconds;

    public DateTime UtcNow => source.GetUtcNow().UtcDateTime;

    /// <summary>The player's wall clock.</summary>
    public DateTime Now => source.GetLocalNow().DateTime;

    public TimeZoneInfo Zone => source.LocalTimeZone;

    /// <summary>For delays, timers and cancellation in asynchronous code, which then follow a stepped clock too.</summary>
    public TimeProvider Source => source;

    internal void BeginFrame()
    {
        var now = RealTime;
        UnscaledDelta = (float)Math.Clamp(now - last, 0, LongestFrame);
        last = now;
        Delta = UnscaledDelta * Scale;
        UnscaledTime += UnscaledDelta;
        Time += Delta;
        Frame++;
    }

    /// <summary>Discards the time that passed while the program was paused.</summary>
    internal void SkipPause() => last = RealTime;
}
