using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>Asks whether the player really wants to leave the game.</summary>
public sealed class UIPopupApplicationQuit : FramedPopup
{
    readonly Label promise = new(Theme.Heading);

    public UIPopupApplicationQuit()
    {
        Frame = PopupFrame.Column(
            MergeLocalization.Localized("ui_quit_popup_header"),
            Dismiss,
            Hedgehog.Cheerful(Layout.Size(380, 380)).Node,
            PopupParts.Text(promise),
            PopupParts.Button(MergeLocalization.Localized("ui_quit_popup_button_quit"), Surfaces.Other, ButtonRole.Other, HandleAppQuit));
        Update();
    }

    protected override void Update() =>
        promise.Text = MergeLocalization.GetLocalization(Stage.Settings.IsFailing ? "ui_quit_popup_unsaved" : "ui_quit_popup_subheader");

    /// <summary>Quits as if the window had been closed, which saves everything.</summary>
    void HandleAppQuit() => Stage.Application.Device.Quit();
}
