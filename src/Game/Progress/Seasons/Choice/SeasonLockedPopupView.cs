using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Tells the player to complete the first season before choosing others.</summary>
public sealed class SeasonLockedPopupView : FramedPopup
{
    public SeasonLockedPopupView() => Frame = PopupFrame.Column(
        MergeLocalization.Localized("ui_seasons_locked_title"),
        Dismiss,
        PopupParts.Picture("lock", 220),
        PopupParts.Heading(MergeLocalization.Localized("ui_seasons_locked_text")),
        PopupParts.Continue(MergeLocalization.Localized("ui_continue"), Dismiss));
}
