/*
 * Keeps the delete button locked unless the typed text equals the localized check word. Each
 * opening starts from an empty field and a locked button, so a word typed earlier doesn't count. A
 * press locks the button again and passes the deletion to RemoteSavesManager, with a callback that
 * shows an error alert.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Social;

/// <summary>Deletes the account, once the player has typed the word that it asks for.</summary>
public sealed class UIDeleteAccountPopup : FramedPopup
{
    readonly TextField inputField = new(TextInputPanel.Style) { Limit = 30 };
    readonly TwoStateAButton button;

    public UIDeleteAccountPopup()
    {
        button = new(Localized("ui_popup_account_deletion_button"), Surfaces.Close, ButtonRole.Other, Delete);
        Frame = PopupFrame.Column(
            Localized("ui_popup_account_deletion_header"),
            Dismiss,
            PopupParts.Picture("🏚️", 220),
            PopupParts.Text(Localized("ui_popup_account_deletion_body")),
            PopupParts.Heading(Localized("ui_popup_account_deletion_body_warning")),
            PopupParts.Text(new Label(Theme.Faint, Localized("ui_settings_player_id", UserIdentifiers.userId)) { IsPlain = true }),
            PopupParts.Text(Localized("ui_popup_account_deletion_input")),
            TextInputPanel.Build(inputField, Layout.Size(620, 120)),
            new Node("Delete", Layout.Size(460, 140)) { button });
        // The match is exact, so case and stray spaces count, and a further keystroke after the
        // right word locks the button again.
        inputField.Changed += text => button.interactable = text == GetLocalization("ui_popup_account_deletion_check");
    }

    public override bool Show()
    {
        // When the base refuses to show the popup, the typed text and the button stay as they are.
        if (!base.Show()) return false;
        (inputField.Text, button.interactable) = ("", false);
        return true;
    }

    /// <summary>The key does nothing here, and doesn't reach the settings beneath.</summary>
    public override bool HandleBack() => true;

    void Delete()
    {
        button.interactable = false;
        RemoteSavesManager.DeleteAccount(() =>
        {
            // Unlocks for another try only while the popup is still open; otherwise the button
            // stays locked.
            button.interactable = IsShown;
            UIPoppingAlert.ShowMessage(Stage.Pointer.Position, AlertType.socialGenericError);
        });
    }
}
