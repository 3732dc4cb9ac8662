using Kestova.Game.Content;
using Kestova.Game.Platform;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Social;

/// <summary>Connects cloud saves to the main scene: the sign-in at the start, conflicts, and the account's rows in the settings.</summary>
public sealed class AccountFeature : Feature
{
    readonly PopupOpener<UIPopupSaveSelection> selection = new(static () => new());
    readonly PopupOpener<UIPopupAuthFailed> authFailed = new(static () => new());
    readonly PopupOpener<UIDeleteAccountPopup> deletion = new(static () => new());

    /// <summary>
    /// Registers the device and looks for another progress, as soon as the cloud platform is ready and the player agrees. Whoever agrees
    /// again goes on from what the cloud has missed.
    /// </summary>
    public void Auth()
    {
        RemoteSavesManager.onConflictDetected += ShowConflict;
        CloudPlatformHelper.onReady += static _ => AuthAndLoad();
        GDPR.onConsentStateChanged += static _ => AuthAndLoad();
        RemoteSavesManager.FinishDeletion(AuthAndLoad);
    }

    public IEnumerable<Node> BuildSettingsRows()
    {
        if (AccountSettings.IsOffered) yield return new AccountSettings(() => authFailed.Show()).Build();
        var caption = MergeLocalization.Localized("ui_popup_account_deletion_header");
        yield return Buttons.Text(caption, Surfaces.Close, Layout.Size(440, 96), () => deletion.Show(), ButtonRole.Other);
    }

    protected override void Created()
    {
        // A conflict can come at any moment, and must be answerable also while a tutorial holds the screen.
        Scene.Overlay.Add(new Node("Save conflict", Layout.Fill()) { selection });
        AddPopup(authFailed);
        AddPopup(deletion);
    }

    static void AuthAndLoad()
    {
        if (!CloudPlatformHelper.isReady || GDPR.state is not GDPR.State.Accepted) return;
        RemoteSavesManager.Auth(static _ => RemoteSavesManager.Load(forced: false, null, RemoteSavesManager.AuthSystem.Anonymous));
    }

    void ShowConflict(RemoteUserProfile profile, Action takeCloud, Action keepDevice)
    {
        selection.Node.MoveToFront();
        selection.Show(popup => popup.Fill(profile, takeCloud, keepDevice));
    }
}
