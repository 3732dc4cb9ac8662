using Kestova.Game.Board;

namespace Kestova.Game.Activities;

/// <summary>An appearance above the board, with the time that is left. A subclass adds its progress.</summary>
public abstract class ActivityWidgetView : WidgetViewBase
{
    readonly ActivityTimer timer;

    protected ActivityWidgetView(Activity activity, ActivityLook look) : base(WidgetPlate.Width)
    {
        this.activity = activity;
        ActivityLook.Load(look.Widget, Plate.Icon);
        Node.Add(Plate);
        Node.Add(timer = new(() => endTimeUtc, time => Plate.Time = time) { IsShort = true, On = false });
    }

    public event Action<Activity>? Clicked;

    public Activity activity { get; private set; }

    public override DateTime endTimeUtc => activity.NextDeadline;

    protected WidgetPlate Plate { get; } = new("jobs tab");

    /// <summary>Returns whether the status has changed.</summary>
    public bool SetStatus(Activity newActivity)
    {
        var hasChanged = newActivity.status != activity.status;
        activity = newActivity;
        if (isDisplayed) Refresh();
        if (hasChanged && activity.status is Activity.Status.ResultsReady) RequestFocus();
        return hasChanged;
    }

    public override void UpdateVisibility()
    {
        base.UpdateVisibility();
        timer.On = isDisplayed;
        if (isDisplayed) Refresh();
    }

    /// <summary>Shows the activity's state on the plate. Called whenever the widget comes into sight or gets a newer record.</summary>
    protected abstract void Refresh();

    protected override void OnClick() => Clicked.Raise(activity);
}
