/*
 * Builds a yes/no question: the "yes" button hides the popup through TryHide, handing it the
 * caller's closingAccepted, while "no" and the frame's own close action only dismiss the question.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>Asks whether the player really leaves an offer.</summary>
public sealed class FomoPopup : OfferPopup
{
    public FomoPopup(Action closingAccepted) => Frame = PopupFrame.Column(
        MergeLocalization.Localized("fomo_leave_header"),
        Dismiss,
        PopupParts.Picture("hedgehog"),
        PopupParts.Text(MergeLocalization.Localized("fomo_leave_text")),
        PopupParts.Pair(
            PopupParts.Dismiss(MergeLocalization.Localized("fomo_leave_yes"), () => TryHide(closingAccepted)),
            PopupParts.Continue(MergeLocalization.Localized("fomo_leave_no"), Dismiss)));
}
