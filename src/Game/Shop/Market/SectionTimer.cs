namespace Kestova.Game.Shop;

/// <summary>Counts down the hours for which a section keeps its goods.</summary>
sealed class SectionTimer : ITimerWatch
{
    const int MIN_REFRESH_INTERVAL_SECONDS = 2;
    const float LeastHours = 1 / 60f;

    readonly TimerWatch timerWatch = new();
    readonly string id;
    readonly TimeSpan period;
    readonly ISectionSave save;
    DateTime lastManualResetTime;

    public SectionTimer(string id, float timerHours, ISectionSave save)
    {
        (this.id, period, this.save) = (id, TimeExtensions.Hours(timerHours), save);
        timerWatch.AddTimerWatch(this);
    }

    public event Action<TimeSpan>? onTimeUpdated;

    /// <summary>Raised every second from the end on, until the timer is reset.</summary>
    public event Action? onTimerEnd;

    /// <summary>Goods that the player has just paid for aren't replaced again by the timer.</summary>
    public bool WasJustRefreshedByHand => Math.Abs((Now - lastManualResetTime).TotalSeconds) < MIN_REFRESH_INTERVAL_SECONDS;

    public TimeSpan Left => GetEndTime() - Now;

    static DateTime Now => Stage.Current.Clock.UtcNow;

    /// <summary>Goods that change all the time can't be bought.</summary>
    public static string? FindFault(float timerHours) => timerHours >= LeastHours ? null : "changes its goods more than once a minute";

    public void Start() => timerWatch.StartTimer();

    public void Stop() => timerWatch.StopTimer();

    public void SetManualResetTime() => lastManualResetTime = Now;

    public void ResetTimer()
    {
        save.SetLastRefreshTime(Now);
        onTimeUpdated.Raise(period);
    }

    public DateTime GetEndTime() => save.GetLastRefreshTime().After(period);

    public string GetID() => id;

    void ITimerWatch.TimerUpdated(TimeSpan time)
    {
        // After the clock was set back, the wait must not be longer than one period.
        if (time > period) ResetTimer();
        else onTimeUpdated.Raise(time);
    }

    void ITimerWatch.TimerEnd() => onTimerEnd.Raise();
}

/// <summary>Stores when a section's period began, in universal time.</summary>
interface ISectionSave
{
    DateTime GetLastRefreshTime();

    void SetLastRefreshTime(DateTime time);
}
