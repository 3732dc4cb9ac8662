using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Tells the player that the first season comes before all others.</summary>
public sealed class SeasonLockedPopupView : FramedPopup
{
    SeasonLockedPopupView()
    {
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_seasons_locked_title"), new(960, 860), () => TryHide(), new Node("Content")
        {
            new Node("Lock", Layout.At(0.5f, 1, 220, 220)) { new Picture("lock") },
            new Node("Words", Layout.Fill(30, 240, 30, 180)) { new Label(Theme.Heading, MergeLocalization.Localized("ui_seasons_locked_text")) { Lines = 0 } },
            Buttons.Text(MergeLocalization.Localized("ui_continue"), Surfaces.Go, Layout.At(0.5f, 0, 460, 140), () => TryHide()),
        });
    }

    public static Node Build() => new("Seasons locked", Layout.Fill()) { new SeasonLockedPopupView() };
}
