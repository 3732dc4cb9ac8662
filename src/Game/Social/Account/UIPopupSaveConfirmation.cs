/*
 * Asks a yes-or-no question and hands the answer to the callback given to Show. One instance
 * serves both choices, so Show sets the callback, picture and text before it opens the popup.
 * Closing, cancelling and the back key all answer false, and only the confirm button answers true.
 * Each path runs through Answer, which hides the popup before it calls back.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Social;

/// <summary>Says what the chosen progress will replace, and asks once more.</summary>
public sealed class UIPopupSaveConfirmation : FramedPopup
{
    readonly Picture image = new(UIPopupSaveSelection.DevicePicture);
    readonly Label labelBody = new(Theme.Body);

    Action<bool>? hideAction;

    public UIPopupSaveConfirmation() => Frame = PopupFrame.Column(
        Localized("ui_cloudsave_popup_confirmation_header"),
        () => Answer(false),
        PopupParts.Picture(image),
        PopupParts.Text(labelBody),
        PopupParts.Pair(
            PopupParts.Dismiss(Localized("ui_cloudsave_popup_confirmation_button_cancel"), () => Answer(false)),
            PopupParts.Continue(Localized("ui_cloudsave_popup_confirmation_button_confirm"), () => Answer(true))));

    /// <param name="hide">Gets whether the choice was confirmed.</param>
    /// <param name="local">Whether this device's progress was chosen.</param>
    public void Show(Action<bool> hide, bool local)
    {
        hideAction = hide;
        image.Sprite = Stage.Pictures[local ? UIPopupSaveSelection.DevicePicture : UIPopupSaveSelection.CloudPicture];
        labelBody.LocalizedText =
            Localized(local ? "ui_cloudsave_popup_confirmation_body_device" : "ui_cloudsave_popup_confirmation_body_cloud");
        Show();
    }

    public override bool HandleBack() => Answer(false);

    /// <summary>The backdrop lies over the bar already.</summary>
    protected override void SetInactiveTopPanel() => CurrencyBarState.SetCustomTopPanel(Node, 1);

    bool Answer(bool isConfirmed)
    {
        // If the popup can't be hidden now, the answer is dropped and the callback isn't called.
        if (!TryHide()) return false;
        // Called only after hiding has begun, because the callback may open the selection popup
        // again.
        hideAction?.Invoke(isConfirmed);
        return true;
    }
}
