using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Platform;

/// <summary>Tells the player that this version of the game can't be played any more.</summary>
public sealed class ForceUpdateHardPopup : StandaloneDialog
{
    ForceUpdateHardPopup() => Frame = PopupFrame.Column(
        MergeLocalization.Localized("ui_force_update_hard_header"),
        close: null,
        PopupParts.Picture("🏗️"),
        PopupParts.Text(MergeLocalization.Localized("ui_force_update_hard_body")),
        UpdateButton.Build(EventForceUpdatePopup.PopupType.hard)
            ?? PopupParts.Dismiss(MergeLocalization.Localized("ui_quit_popup_button_quit"), Stage.Application.Device.Quit));

    /// <summary>Completes for a supported version; for an older one it shows the popup and never completes.</summary>
    public static IEnumerator<Wait> StopOldVersion()
    {
        if (!AppVersion.IsBelow(ForceUpdateVersionConfig.Current.version_min_supported)) yield break;

        Stage.Root.Add(Build());
        yield return Wait.Until(static () => false);
    }

    public static Node Build() => Build("Update needed", new ForceUpdateHardPopup());

    public override bool HandleBack() => true;
}
