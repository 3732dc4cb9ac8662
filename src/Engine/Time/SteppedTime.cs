namespace Kestova.Engine;

/// <summary>A time that moves only when told to. It starts at noon on a Monday in June, in universal time.</summary>
public sealed class SteppedTime(DateTimeOffset? start = null) : TimeProvider
{
    DateTimeOffset now = start ?? new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero);
    long ticks;

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => ticks;

    public override DateTimeOffset GetUtcNow() => now;

    /// <summary>Lets time pass on all clocks.</summary>
    public void Advance(TimeSpan time)
    {
        ticks += time.Ticks;
        now += time;
    }

    /// <summary>Sets the wall clock alone, as a player may do in the system's settings.</summary>
    public void SetWallClock(DateTimeOffset time) => now = time;
}
