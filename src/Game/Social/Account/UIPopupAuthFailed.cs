/*
 * Fills its frame once, at construction, with fixed texts; the frame's close action and the button
 * both just dismiss it, and the opener gets no answer.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Social;

/// <summary>Says that a sign-in has failed.</summary>
public sealed class UIPopupAuthFailed : FramedPopup
{
    public UIPopupAuthFailed() => Frame = PopupFrame.Column(
        Localized("ui_social_popup_error_header"),
        Dismiss,
        PopupParts.Picture("🚪"),
        PopupParts.Text(Localized("ui_social_popup_error_body")),
        PopupParts.Dismiss(Localized("ui_social_popup_error_button"), Dismiss));
}
