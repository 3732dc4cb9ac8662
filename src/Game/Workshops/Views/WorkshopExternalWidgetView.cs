using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>A workshop above the main board, with its level, the way to the next one, and the place in its leaderboard.</summary>
public sealed class WorkshopExternalWidgetView : ActivityWidgetView
{
    readonly Label level = new(Theme.Caption) { Touchable = false };
    readonly WorkshopLeaderboardPlacementView placement = new(Layout.At(0, 1, 92, 44).Move(-8, 18));
    readonly Func<string, int> getPlayerPlace;

    public WorkshopExternalWidgetView(Activity activity, Func<string, int> getPlayerPlace) : base(activity, activity.wsData.ToLook())
    {
        this.getPlayerPlace = getPlayerPlace;
        Node.Add(new Node("Front", Layout.Fill()) { new Node("Level", Layout.At(0, 0, 56, 44).Move(44, 0)) { level }, placement.Node });
    }

    public override WidgetType widgetType => WidgetType.workshopExternal;

    public override int? workshopType => activity.FieldGroup.Subtype;

    protected override void Refresh()
    {
        var progress = WorkshopsManager.GetProgressForWidget(activity);
        var isPlayed = activity.status is Activity.Status.InProgress;
        Plate.Progress = isPlayed ? progress.Share : null;
        Plate.IsReady = !isPlayed || WorkshopsManager.HasUnclaimedRewards(activity);
        level.Text = isPlayed ? $"{progress.currentLevel}" : "";

        var place = getPlayerPlace(activity.UniqueId);
        placement.Node.Active = place > 0;
        placement.Place = place;
        placement.Node.Parent!.MoveToFront();
    }
}
