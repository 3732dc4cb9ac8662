namespace Kestova.Game.Ui;

/// <summary>A clock and the time that is left, centred in its node. It ticks only while it is on screen.</summary>
public sealed class Countdown : Component
{
    const float Width = 330;

    readonly Label time = new(Theme.Heading) { Align = new(0, 0.5f), Touchable = false };
    readonly TimerViewUpdater updater;
    DateTime? end;

    /// <param name="ended">Called once when the time is up, or when the countdown is next on screen after that.</param>
    public Countdown(Action? ended = null) => updater = new(time)
    {
        timerEnd = () =>
        {
            end = null;
            ended?.Invoke();
        },
    };

    public void CountTo(DateTime endUtc)
    {
        end = endUtc;
        if (IsRunning) Enabled();
    }

    protected override void Created() => Node.Add(new Node("Timer", Layout.Size(Width, Node.Height)) { new AnimatedTimerView(time) });

    /// <summary>A time that is over ends at the next tick, so that the owner is never called while it is still opening.</summary>
    protected override void Enabled()
    {
        if (end is not { } moment) return;
        var soonest = Stage.Clock.UtcNow.AddSeconds(0.5);
        updater.StartTimer(moment > soonest ? moment : soonest);
    }

    protected override void Disabled() => updater.StopTimer();
}
