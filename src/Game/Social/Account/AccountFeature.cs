using Kestova.Game.App;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game.Social;

/// <summary>Connects cloud saves to the main scene: the sign-in at the start, conflicts, and the account's rows in the settings.</summary>
public sealed class AccountFeature : Feature
{
    readonly PopupOpener<UIPopupSaveSelection> selection = new(static () => new());
    readonly PopupOpener<UIPopupAuthFailed> authFailed = new(static () => new());
    readonly PopupOpener<UIDeleteAccountPopup> deletion = new(static () => new());

    /// <summary>Registers the device and looks for another progress, as soon as the cloud platform is ready.</summary>
    public void Auth()
    {
        if (CloudPlatformHelper.isReady) AuthAndLoad(null);
        else CloudPlatformHelper.onReady += AuthAndLoad;
    }

    public Node BuildSettingsRows() => new AccountSettings(() => authFailed.Show(), () => deletion.Show()).Build();

    protected override void Created()
    {
        AddPopup(selection);
        AddPopup(authFailed);
        AddPopup(deletion);
        RemoteSavesManager.onConflictDetected += ShowConflict;
    }

    static void AuthAndLoad(ICloudPlatform? platform) =>
        RemoteSavesManager.Auth(static _ => RemoteSavesManager.Load(forced: false, null, RemoteSavesManager.AuthSystem.Anonymous));

    void ShowConflict(RemoteUserProfile profile, Action takeCloud, Action keepDevice) =>
        selection.Show(popup => popup.Fill(profile, takeCloud, keepDevice));
}
