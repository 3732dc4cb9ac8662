/*
 * Fills a popup frame at construction with a hedgehog, a heading and a button; ComingSoonPopupInit
 * creates and shows it.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Thanks the player who has completed every level there is.</summary>
public sealed class ComingSoonPopup : FramedPopup
{
    /// <summary>
    /// Frame and button share Dismiss, so both leave the same way.
    /// </summary>
    public ComingSoonPopup() => Frame = PopupFrame.Column(
        MergeLocalization.Localized("ui_seasons_card_future"),
        Dismiss,
        Hedgehog.Cheerful(Layout.Size(440, 440)).Node,
        PopupParts.Heading(MergeLocalization.Localized("ui_coming_soon_text")),
        PopupParts.Continue(MergeLocalization.Localized("ui_continue"), Dismiss));
}
