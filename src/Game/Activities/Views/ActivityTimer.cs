using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Updates a countdown text once a second while its node is active. It stops at zero, and is empty without a deadline.</summary>
/// <param name="key">The text around the time; without one the time stands alone.</param>
public sealed class ActivityTimer(Func<DateTime> deadline, Action<string> write, string key = "") : Component, ITimerUpdater
{
    /// <summary>Whether there is room for only one unit.</summary>
    public bool IsShort { get; init; }

    public void UpdateTimer(DateTime now)
    {
        var end = deadline();
        var left = end > now ? end - now : TimeSpan.Zero;
        var time = IsShort ? left.FormatLargestUnit() : left.FormatDynamicFromDoubleIncludeZero();
        write(end == DateTime.MaxValue ? "" : key.Length > 0 ? MergeLocalization.GetLocalization(key, time) : time);
    }

    protected override void Enabled() => TimerController.AddListener(this);

    protected override void Disabled() => TimerController.RemoveListener(this);
}
