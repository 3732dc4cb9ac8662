using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>Counts down to a moment on a label.</summary>
/// <param name="key">The text around the time; without one the time stands alone.</param>
public sealed class TimerViewUpdater(Label timer, string key = "") : ITimerUpdater
{
    DateTime? completeDT;

    /// <summary>Called once when the moment has passed.</summary>
    public Action? timerEnd { get; set; }

    /// <summary>Starts the countdown, or changes its target time.</summary>
    /// <param name="targetUtc">The target time in UTC.</param>
    public void StartTimer(DateTime targetUtc)
    {
        if (targetUtc < Stage.Current.Clock.UtcNow)
        {
            Log.Error(new InfoException("Can't run timer on target date in the past"));
            return;
        }

        StopTimer();
        completeDT = targetUtc;
        TimerController.AddListener(this);
    }

    /// <summary>Stops the countdown without changing the label.</summary>
    public void StopTimer()
    {
        if (completeDT is null) return;
        completeDT = null;
        TimerController.RemoveListener(this);
    }

    void ITimerUpdater.UpdateTimer(DateTime now)
    {
        if (completeDT - now is not { } left) return;
        if (left < TimeSpan.Zero)
        {
            StopTimer();
            timer.Text = "";
            timerEnd?.Invoke();
            return;
        }

        var time = left.FormatDynamicFromDoubleIncludeZero();
        timer.Text = key.Length > 0 ? MergeLocalization.GetLocalization(key, time) : time;
    }
}
