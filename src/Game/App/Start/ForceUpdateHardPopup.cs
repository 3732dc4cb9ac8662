using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>Tells the player that this version of the game can't be played any more.</summary>
public static class ForceUpdateHardPopup
{
    /// <summary>Completes for a supported version; for an older one it shows the popup and never completes.</summary>
    public static IEnumerator<Wait> StopOldVersion()
    {
        if (AppVersion.Parse(ApplicationValues.version) >= AppVersion.Parse(ForceUpdateVersionConfig.Current.version_min_supported)) yield break;
        (LoadingScreenPlayerID.instance?.Node ?? Stage.Current.Root).Add(Build());
        yield return Wait.Until(static () => false);
    }

    public static Node Build() => new("Update needed", Layout.Fill())
    {
        new Panel(new() { Top = Theme.Dusk, Bottom = Theme.Dusk }),
        new Node("Plate", Layout.Size(880, 560))
        {
            new Panel(Surfaces.Popup),
            Ribbon.Build(MergeLocalization.Localized("ui_force_update_hard_header"), Layout.At(0.5f, 1, 820, 150).Move(0, 60)),
            new Node("Words", Layout.Fill(70, 120, 70, 60)) { new Label(Theme.Heading, MergeLocalization.Localized("ui_force_update_hard_body")) { Lines = 0 } },
        },
    };
}
