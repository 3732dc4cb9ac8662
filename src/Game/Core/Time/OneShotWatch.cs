/*
 * Hands itself to its own TimerWatch as the single entry. Start stores the end time and begins the
 * ticks, and each tick asks for that time and comes back through the explicit interface methods.
 */
namespace Kestova.Game.Core;

/// <summary>A countdown that reports the time left every second, and its end only once.</summary>
public sealed class OneShotWatch : ITimerWatch
{
    readonly TimerWatch watch = new();
    readonly string id;
    readonly Action<TimeSpan> updated;
    readonly Action ended;
    DateTime end;

    public OneShotWatch(string id, Action<TimeSpan> updated, Action ended)
    {
        (this.id, this.updated, this.ended) = (id, updated, ended);
        watch.AddTimerWatch(this);
    }

    public void Start(DateTime endUtc)
    {
        end = endUtc;
        watch.StartTimer();
    }

    public void Stop() => watch.StopTimer();

    DateTime ITimerWatch.GetEndTime() => end;

    string ITimerWatch.GetID() => id;

    void ITimerWatch.TimerUpdated(TimeSpan time) => updated(time > TimeSpan.Zero ? time : TimeSpan.Zero);

    void ITimerWatch.TimerEnd()
    {
        // The watch would repeat this call every second, so it stops first; that order also lets
        // the callback call Start without having the new countdown stopped.
        Stop();
        ended();
    }
}
