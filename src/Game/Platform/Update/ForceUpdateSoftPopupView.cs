/*
 * Builds a dialog whose button row depends on the settings: later and update side by side when a
 * store page is known, otherwise later alone. Both the close button and later go through Decline,
 * while Hidden passes the end of the popup on to onHide.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Platform;

/// <summary>Invites the player to get the newest version.</summary>
public sealed class ForceUpdateSoftPopupView : FramedPopup
{
    public ForceUpdateSoftPopupView()
    {
        var later = PopupParts.Dismiss(MergeLocalization.Localized("ui_force_update_later_button"), Decline);
        Frame = PopupFrame.Column(
            MergeLocalization.Localized("ui_force_update_soft_header"),
            Decline,
            PopupParts.Picture("🎁"),
            PopupParts.Text(MergeLocalization.Localized("ui_force_update_soft_body")),
            UpdateButton.Build(EventForceUpdatePopup.PopupType.soft) is { } update ? PopupParts.Pair(later, update) : later);
    }

    public Action? onHide { get; set; }

    protected override void Hidden() => onHide?.Invoke();

    void Decline()
    {
        // Sent only when hiding succeeds, so a refused tap isn't counted as a close.
        if (TryHide()) EventForceUpdatePopup.Send(EventForceUpdatePopup.PopupType.soft, EventForceUpdatePopup.InteractionResult.close);
    }
}
