/*
 * Combines an icon, a click area and a timer on one node, and passes clicks on with the current
 * activity. SetStatus swaps that activity, and the timer and clicks follow it.
 */
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>An appearance beside the village. Its red dot stays until the player has been to its field, and returns with the results.</summary>
public class ActivityBadge : Component, IBadge
{
    readonly Badge badge = new("jobs tab");

    public ActivityBadge(Activity activity, ActivityLook look)
    {
        // The lambdas below read this property, not the constructor's parameter; otherwise they
        // would keep using the first activity after SetStatus.
        this.activity = activity;
        ActivityLook.Load(look.Badge, badge.Icon);
        _ = new Node("Activity badge", Badge.Size)
        {
            badge,
            new Button(() => Clicked.Raise(this.activity)),
            new ActivityTimer(() => this.activity.NextDeadline, ShowTime),
            this,
        };
    }

    public event Action<Activity>? Clicked;

    public Activity activity { get; private set; }

    public virtual void SetStatus(Activity newActivity)
    {
        activity = newActivity;
        // Only ever turns the dot on; OnActivityStartGamefield turns it off.
        if (activity.status is Activity.Status.ResultsReady) badge.HasNews = true;
    }

    public void OnActivityStartGamefield() => badge.HasNews = false;

    public void SetVisible(bool isVisible) => Node.Active = isVisible;

    public BadgesType GetID() => BadgesType.Activity;

    public Node GetTransform() => Node;

    public string GetAdditionalData() => activity.instanceID;

    protected override void Created()
    {
        // Starts at scale zero, so that the badge pops up to full size.
        Node.Scale = default;
        Node.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
    }

    /// <summary>
    /// When results are ready, the claim text replaces the remaining time.
    /// </summary>
    void ShowTime(string time) =>
        badge.Caption = activity.status is Activity.Status.ResultsReady ? MergeLocalization.GetLocalization("ui_jobs_main_menu_badge_claim") : time;
}
