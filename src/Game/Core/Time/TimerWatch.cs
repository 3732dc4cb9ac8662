namespace Kestova.Game.Core;

/// <summary>A countdown to a known end time.</summary>
public interface ITimerWatch
{
    /// <summary>The end time in UTC.</summary>
    DateTime GetEndTime();

    string GetID();

    /// <summary>Receives the time left, which is negative after the end.</summary>
    void TimerUpdated(TimeSpan time);

    /// <summary>Called every second from the end on, until the owner stops the watch or moves the end.</summary>
    void TimerEnd();
}

/// <summary>Updates all countdowns of one owner every second.</summary>
public sealed class TimerWatch
{
    readonly List<ITimerWatch> timers = [];
    Tween? timerTween;

    public bool timerIsActive => timerTween is { IsActive: true };

    public void AddTimerWatch(ITimerWatch timer) => timers.Add(timer);

    /// <summary>The first call of <see cref="ITimerWatch.TimerEnd"/> comes a second later at the earliest.</summary>
    public void StartTimer()
    {
        StopTimer();
        NotifyTimers(mayEnd: false);
        timerTween = Motions.Every(1, UpdateTimers);
    }

    public void UpdateTimers() => NotifyTimers(mayEnd: true);

    public void StopTimer() => timerTween?.Stop();

    void NotifyTimers(bool mayEnd)
    {
        var now = Stage.Current.Clock.UtcNow;
        foreach (var timer in timers)
        {
            timer.TimerUpdated(timer.GetEndTime() - now);
            if (mayEnd && now > timer.GetEndTime()) timer.TimerEnd();
        }
    }
}
