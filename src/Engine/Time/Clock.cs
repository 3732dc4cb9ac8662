namespace Kestova.Engine;

/// <summary>
/// Every time that a game may ask for, from one replaceable source. The times of a frame stand still while it lasts;
/// <see cref="RealTime"/> and the wall clocks go on.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    /// <summary>A frame never counts for more than this, so that a hitch doesn't throw things across the screen.</summary>
    const float LongestFrame = 1 / 3f;

    /// <summary>Frames rarely add up to a round number of seconds; whoever is this near to a moment has reached it.</summary>
    internal const double Slack = 1e-4;

    readonly long start = source.GetTimestamp();
    double last;

    /// <summary>How fast game time runs; 0 stands still. Unscaled time doesn't care.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>The number of frames begun.</summary>
    public int Frame { get; private set; }

    /// <summary>Seconds of game time that this frame adds.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds that this frame adds, whatever the scale.</summary>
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

    /// <summary>Forgets the time that passed while the program was paused.</summary>
    internal void SkipPause() => last = RealTime;
}
