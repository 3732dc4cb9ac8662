using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>The leaderboard above its workshop's board: the place, the points and the time that is left.</summary>
public sealed class WorkshopLeaderboardWidgetView : WidgetViewBase
{
    readonly WidgetPlate plate = new("leaderboard");
    readonly Label place = new(Theme.Caption) { Touchable = false };
    readonly WorkshopLeaderboardSaveData record;
    readonly Action openPopup;
    string timeLeft = "";
    int score;

    public WorkshopLeaderboardWidgetView(WorkshopLeaderboardSaveData record, Action openPopup) : base(420)
    {
        (this.record, this.openPopup) = (record, openPopup);
        Node.Add(new Node("Look", Layout.Fill()) { plate });
        Node.Add(new Node("Place", Layout.At(0, 0, 56, 44).Move(44, 0)) { place });
        Node.Add(new ActivityTimer(() => record.EndTime, UpdateTimer));
        UpdateProgress();
    }

    public override WidgetType widgetType => WidgetType.workshopLeaderboard;

    public override DateTime endTimeUtc => record.EndTime;

    /// <summary>Where flying points land.</summary>
    public Node xpAnchor => plate.Icon.Node;

    public void UpdateProgress()
    {
        score = record.currentScore;
        place.Text = record.popupWasOpened ? $"{record.PlayerPlace}" : "";
        plate.IsReady = !WorkshopLeaderboardSave.isFtuePassed;
        UpdateTimer(timeLeft);
    }

    protected override void OnClick() => openPopup();

    void UpdateTimer(string time)
    {
        timeLeft = record.state is WorkshopLeaderboardState.Active ? time : MergeLocalization.GetLocalization("ui_albums_timer_ended");
        plate.Caption.Text = $"🥇{score} · {timeLeft}";
    }
}
