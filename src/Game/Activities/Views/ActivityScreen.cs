using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>
/// A popup of one appearance: its welcome, in-progress or results screen. A subclass builds its frame in the constructor, and lets its
/// main button call <see cref="Confirm"/>.
/// </summary>
public abstract class ActivityScreen(Activity activity) : FramedPopup
{
    /// <summary>Raised when the opening animation has ended.</summary>
    public event Action? Opened;

    /// <summary>Raised when it begins to close, for whatever reason.</summary>
    public event Action? Closing;

    /// <summary>Raised after <see cref="Closing"/> when the main button was the reason.</summary>
    public event Action? Confirmed;

    public event Action? Closed;

    public Activity activity { get; } = activity;

    /// <summary>False while a tutorial leaves only the main button.</summary>
    public bool CloseButtonEnabled { get; set; } = true;

    /// <summary>False while a tutorial keeps everything but the close button from answering.</summary>
    public bool ContentInteractable
    {
        set => Frame.Find("Content")!.GetOrAdd<Group>().Interactable = value;
    }

    /// <summary>Where a tutorial finds the main button.</summary>
    public Node? FTUEHandPos => Frame.AllBelow<Button>().LastOrDefault(static button => button.Role is ButtonRole.GoOn)?.Node;

    protected override bool IsHideBlocked => base.IsHideBlocked || !CloseButtonEnabled;

    public override bool TryHide(Action? hiddenAction)
    {
        if (!base.TryHide(hiddenAction)) return false;

        Closing.Raise();
        return true;
    }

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
        if (AnimationInProgress) return;

        CloseButtonEnabled = true;
        if (TryHide()) Confirmed.Raise();
    }

    protected override void Shown() => Opened.Raise();

    protected override void Hidden() => Closed.Raise();
}
