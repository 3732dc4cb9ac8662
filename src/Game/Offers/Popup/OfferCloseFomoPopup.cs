/*
 * Builds a question with two outcomes: the close button and "no" both just dismiss it, while "yes"
 * passes the callback from SetCallback to TryHide.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>Asks whether the player really wants to close an offer.</summary>
public sealed class OfferCloseFomoPopup : FramedPopup
{
    Action? yesButtonClicked;

    /// <summary>
    /// The lambda reads the field at the click, so a callback set after construction still counts.
    /// </summary>
    public OfferCloseFomoPopup() => Frame = PopupFrame.Column(
        MergeLocalization.Localized("ui_offer_close_header"),
        Dismiss,
        PopupParts.Picture("offer"),
        PopupParts.Text(MergeLocalization.Localized("ui_offer_close_text")),
        PopupParts.Pair(
            PopupParts.Continue(MergeLocalization.Localized("ui_offer_close_no"), Dismiss),
            PopupParts.Dismiss(MergeLocalization.Localized("ui_offer_close_yes"), () => TryHide(yesButtonClicked))));

    public void SetCallback(Action confirmed) => yesButtonClicked = confirmed;
}
