using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>Asks whether the player really wants to leave the game.</summary>
public sealed class UIPopupApplicationQuit : FramedPopup
{
    UIPopupApplicationQuit()
    {
        var hedgehog = Hedgehog.InGoodSpirits(Layout.At(0.5f, 1, 380, 380));
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_quit_popup_header"), new(920, 980), () => TryHide(), new Node("Content")
        {
            hedgehog.Node,
            new Node("Words", Layout.Fill(30, 390, 30, 190)) { new Label(Theme.Heading, MergeLocalization.Localized("ui_quit_popup_subheader")) { Lines = 0, Touchable = false } },
            Buttons.Text(MergeLocalization.Localized("ui_quit_popup_button_quit"), Surfaces.Other, Layout.At(0.5f, 0, 460, 150), HandleAppQuit),
        });
    }

    public static Node Build() => new("Quit", Layout.Fill()) { new UIPopupApplicationQuit() };

    /// <summary>As if the window was closed: everything is saved on the way out.</summary>
    void HandleAppQuit() => Stage.Application.Device.Quit();
}
