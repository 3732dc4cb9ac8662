namespace Kestova.Engine;

/// <summary>A time provider that is advanced manually. It starts at noon UTC on a Monday in June.</summary>
public sealed class SteppedTime(DateTimeOffset? start = null) : TimeProvider
{
    readonly List<SteppedTimer> timers = [];
    DateTimeOffset now = start ?? new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero);
    long ticks;

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => ticks;

    public override DateTimeOffset GetUtcNow() => now;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new SteppedTimer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    /// <summary>Advances all clocks, then fires the timers that are due, the earliest first and each once, as after a suspension.</summary>
    public void Advance(TimeSpan time)
    {
        ticks += time.Ticks;
        now += time;
        if (timers.Count > 0) FireTimers();
    }

    /// <summary>Sets the wall clock alone, as a player may do in the system's settings.</summary>
    public void SetWallClock(DateTimeOffset time) => now = time;

    void FireTimers()
    {
        SteppedTimer[] due;
        lock (timers) due = [.. timers.Where(timer => timer.Due <= ticks).OrderBy(static timer => timer.Due)];
        foreach (var timer in due) timer.Fire();
    }

    sealed class SteppedTimer(SteppedTime time, Action callback) : ITimer
    {
        TimeSpan period;
        bool isDisposed;

        public long Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (time.timers)
            {
                time.timers.Remove(this);
                if (isDisposed) return false;
                (Due, this.period) = (time.ticks + dueTime.Ticks, period);
                if (dueTime != Timeout.InfiniteTimeSpan) time.timers.Add(this);
                return true;
            }
        }

        public void Fire()
        {
            lock (time.timers)
            {
                // An earlier timer's callback may have stopped or postponed this one.
                if (!time.timers.Contains(this) || Due > time.ticks) return;
                Change(period > TimeSpan.Zero ? period : Timeout.InfiniteTimeSpan, period);
            }

            callback();
        }

        public void Dispose()
        {
            isDisposed = true;
            Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
