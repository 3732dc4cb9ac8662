using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Thanks the player who has completed every level there is.</summary>
public sealed class ComingSoonPopup : FramedPopup
{
    ComingSoonPopup()
    {
        var hedgehog = Hedgehog.InGoodSpirits(Layout.At(0.5f, 1, 440, 440).Move(0, 10));
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_seasons_card_future"), new(960, 1060), () => TryHide(), new Node("Content")
        {
            hedgehog.Node,
            new Node("Words", Layout.Fill(20, 470, 20, 190)) { new Label(Theme.Heading, MergeLocalization.Localized("ui_coming_soon_text")) { Lines = 0 } },
            Buttons.Text(MergeLocalization.Localized("ui_continue"), Surfaces.Go, Layout.At(0.5f, 0, 460, 140), () => TryHide()),
        });
    }

    public static Node Build() => new("Coming soon", Layout.Fill()) { new ComingSoonPopup() };
}
