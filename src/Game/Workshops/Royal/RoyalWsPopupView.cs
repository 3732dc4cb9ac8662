/*
 * Builds the popup once, with a note and a timer that its two Show methods switch between. The
 * owner calls ShowReachLevel or ShowWaitingFourDay before showing it, and again whenever its state
 * changes while it is open. The callback given to the constructor goes to the countdown, which is
 * how the owner learns that the time is up.
 */
using Kestova.Game.Activities;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>Tells from which level on, or in how long, the royal workshop opens.</summary>
public sealed class RoyalWsPopupView : FramedPopup
{
    static readonly ActivityLook look = new("ws_royal_name", "ws_royal_description", "smith", "royal workshop")
    {
        Ribbon = ActivityLook.RibbonOf(["#C79BFF", "#8448D8", "#55279A"]),
    };

    readonly Label note = new(Theme.Heading);
    readonly Countdown countdown;
    readonly Node timer;

    public RoyalWsPopupView(Action onTimerElapsed)
    {
        timer = PopupParts.Countdown(countdown = new(onTimerElapsed));
        Frame = PopupFrame.Column(
            MergeLocalization.Localized(look.Title),
            Dismiss,
            WorkshopWelcomeScreen.BuildKeyArt("ws_royal_keyart", look),
            PopupParts.Text(MergeLocalization.Localized(look.Description)),
            PopupParts.Text(note),
            timer,
            PopupParts.Dismiss(MergeLocalization.Localized("ui_social_popup_error_button"), Dismiss));
        // The ribbon is looked up by name inside the frame, so this works only after the column
        // has been built.
        Ribbon.Paint(Frame.Find("Ribbon")!, look.Ribbon);
    }

    public void ShowReachLevel() =>
        (note.LocalizedText, timer.Active) =
            (MergeLocalization.Localized("ui_jobs_tab_locked_description", RoyalWs.TARGET_GAME_LEVEL), false);

    /// <param name="startUtc">Null when no start is planned.</param>
    public void ShowWaitingFourDay(DateTime? startUtc)
    {
        note.LocalizedText = MergeLocalization.Localized("ui_ws_royal_soon");
        // The countdown gets a new target only when there is a date; without one the timer is
        // hidden and just the note remains.
        if (startUtc is { } start) countdown.CountTo(start);
        timer.Active = startUtc is not null;
    }
}
