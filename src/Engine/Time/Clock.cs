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

    /// <summary>No frame takes this long. In such a gap the machine slept, the program was stopped or the clock was set.</summary>
    static readonly TimeSpan longestHitch = TimeSpan.FromSeconds(5);

    readonly long start = source.GetTimestamp();
    double last;
    DateTimeOffset lastWallTime;
    TimeSpan turnedBack;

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

    public DateTime UtcNow => (source.GetUtcNow() - turnedBack).UtcDateTime;

    /// <summary>The player's wall clock.</summary>
    public DateTime Now => TimeZoneInfo.ConvertTime(source.GetUtcNow() - turnedBack, Zone).DateTime;

    public TimeZoneInfo Zone => source.LocalTimeZone;

    /// <summary>Whether the wall clock has jumped since the last frame, forwards or back.</summary>
    internal bool HasJumped => Frame > 0 && (source.GetUtcNow() - lastWallTime).Duration() > longestHitch;

    internal void BeginFrame()
    {
        var before = last;
        Measure();
        UnscaledDelta = (float)Math.Clamp(last - before, 0, LongestFrame);
        Delta = UnscaledDelta * Scale;
        UnscaledTime += UnscaledDelta;
        Time += Delta;
        Frame++;
    }

    /// <summary>Measures the next frame from now on, so that a pause before this call doesn't count.</summary>
    internal void Measure() => (last, lastWallTime) = (RealTime, source.GetUtcNow());

    /// <summary>Runs the action with the wall clocks turned back to the last frame.</summary>
    internal void AtLastFrame(Action action)
    {
        turnedBack = source.GetUtcNow() - lastWallTime;
        action();
        turnedBack = default;
    }
}
