using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>
/// A popup of one appearance: its welcome, in-progress or results screen. A subclass builds its frame in the constructor, and lets its
/// main button call <see cref="Confirm"/>.
/// </summary>
public abstract class ActivityScreen(Activity activity) : FramedPopup
{
    /// <summary>Raised when the main button has begun to close it.</summary>
    public event Action? Confirmed;

    /// <summary>Raised when it is gone, for whatever reason.</summary>
    public event Action? Closed;

    public Activity activity { get; } = activity;

    /// <summary>Where a tutorial finds the main button.</summary>
    public Node? FTUEHandPos => Frame.AllBelow<Button>().LastOrDefault(static button => button.Role is ButtonRole.Continue)?.Node;

    /// <summary>A frame with the activity's name on a ribbon of its colour.</summary>
    protected Node Column(ActivityLook look, params ReadOnlySpan<Node> rows)
    {
        var frame = PopupFrame.Column(MergeLocalization.Localized(look.Title), Dismiss, rows);
        Ribbon.Paint(frame.Find("Ribbon")!, look.Ribbon);
        return frame;
    }

    /// <summary>A row that counts down to the activity's next deadline; it is left out when there is none.</summary>
    protected Node TimeLeft()
    {
        var countdown = new Countdown();
        var row = PopupParts.Countdown(countdown);
        row.Active = activity.NextDeadline < DateTime.MaxValue;
        countdown.CountTo(activity.NextDeadline);
        return row;
    }

    protected void Confirm()
    {
        if (TryHide()) Confirmed.Raise();
    }

    protected override void Hidden() => Closed.Raise();
}
