/*
 * Refresh fills the plate from the activity's status, and recounts the saved board while the job
 * is in progress.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Activities;

/// <summary>A side job above the main board, with how much of its order is there.</summary>
public sealed class SidejobWidgetView(Activity activity, ActivityLook look) : ActivityWidgetView(activity, look)
{
    public override WidgetType widgetType => WidgetType.sidejob;

    protected override void Refresh()
    {
        if (this.activity.status is not Activity.Status.InProgress)
        {
            (Plate.Caption.Text, Plate.Progress, Plate.IsReady) = ("", null, this.activity.status is Activity.Status.ResultsReady);
            return;
        }

        // Holding 2 of 5 gives progress 0.4 and "2/5". The divisor is at least 1, so an order
        // wanting nothing doesn't divide by zero.
        var (held, wanted) = SidejobKind.CountProgress(this.activity);
        (Plate.Progress, Plate.IsReady, Plate.Caption.Text) = ((float)held / Math.Max(1, wanted), held == wanted, $"{held}/{wanted}");
    }
}
