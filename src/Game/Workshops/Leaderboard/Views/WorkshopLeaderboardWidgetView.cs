/*
 * Shows one record on a widget plate and opens its list on a click. It is bound to that record for
 * life, so another leaderboard needs a new widget. The timer refreshes only the time; whoever
 * changes the score or opens the list has to call UpdateProgress.
 */
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Content;

namespace Kestova.Game.Workshops;

/// <summary>The leaderboard above its workshop's board: the place, the points and the time that is left.</summary>
public sealed class WorkshopLeaderboardWidgetView : WidgetViewBase
{
    readonly WidgetPlate plate = new("leaderboard");
    readonly WorkshopLeaderboardSaveData record;
    readonly Action openPopup;

    public WorkshopLeaderboardWidgetView(WorkshopLeaderboardSaveData record, Action openPopup) : base(WidgetPlate.Width)
    {
        (this.record, this.openPopup) = (record, openPopup);
        Node.Add(plate);
        Node.Add(new ActivityTimer(() => record.EndTime, UpdateTimer));
        UpdateProgress();
    }

    public override WidgetType widgetType => WidgetType.workshopLeaderboard;

    public override DateTime endTimeUtc => record.EndTime;

    /// <summary>Where flying points land.</summary>
    public Node xpAnchor => plate.Icon.Node;

    public void UpdateProgress()
    {
        plate.Caption.Text = $"🥇{record.currentScore}";
        plate.Number = record.popupWasOpened ? $"{record.PlayerRank}" : "";
        // The flag is shared by all leaderboards, so once the explanation has been shown, no later
        // widget is marked for it.
        plate.IsReady = !WorkshopLeaderboardSave.isFtuePassed;
    }

    protected override void OnClick() => openPopup();

    void UpdateTimer(string time) =>
        plate.Time = record.state is WorkshopLeaderboardState.Active ? time : MergeLocalization.GetLocalization("ui_albums_timer_ended");
}
