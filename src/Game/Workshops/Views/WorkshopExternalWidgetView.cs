using Kestova.Game.Activities;
using Kestova.Game.Board;

namespace Kestova.Game.Workshops;

/// <summary>A workshop above the main board, with its level, the way to the next one, and the place in its leaderboard.</summary>
public sealed class WorkshopExternalWidgetView(Activity activity, Func<string, int> getPlayerPlace)
    : ActivityWidgetView(activity, activity.wsData.ToLook())
{
    public override WidgetType widgetType => WidgetType.workshopExternal;

    public override int? workshopType => this.activity.FieldGroup.Subtype;

    protected override void Refresh()
    {
        var progress = WorkshopsManager.GetProgressForWidget(this.activity);
        var isPlayed = this.activity.status is Activity.Status.InProgress;
        Plate.Caption.Text = isPlayed ? $"{progress.currentExp}/{progress.nextExp}" : "";
        Plate.Progress = isPlayed ? progress.Share : null;
        Plate.Number = isPlayed ? $"{progress.currentLevel}" : "";
        Plate.IsReady = !isPlayed || WorkshopsManager.HasUnclaimedRewards(this.activity);
        Plate.ShowRank(getPlayerPlace(this.activity.UniqueId) is > 0 and var rank ? rank : null);
    }
}
