/*
 * Shows a framed notice with a lock, a text and a button that closes it. The constructor builds
 * the frame inactive, and Created hangs it under this component's node. Show activates the frame
 * before its presenter runs, while TryHide deactivates it only when the presenter has finished.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Tells the player that the first season comes before all others.</summary>
public sealed class SeasonLockedPopupView : UIPopup
{
    readonly Node popup;
    readonly PresenterBehaviour presenter;

    SeasonLockedPopupView()
    {
        popup = PopupFrame.Build(MergeLocalization.GetLocalization("ui_seasons_locked_title"), new(960, 860), () => TryHide(), new Node("Content")
        {
            new Node("Lock", Layout.At(0.5f, 1, 220, 220)) { new Picture("lock") },
            new Node("Words", Layout.Fill(30, 240, 30, 180)) { new Label(Theme.Heading, MergeLocalization.GetLocalization("ui_seasons_locked_text")) { Lines = 0 } },
            Buttons.Text(MergeLocalization.GetLocalization("ui_continue"), Surfaces.Go, Layout.At(0.5f, 0, 460, 140), () => TryHide()),
        });
        popup.Active = false;
        presenter = popup.Get<PresenterBehaviour>()!;
    }

    /// <summary>
    /// With no animation running, an inactive frame blocks only hiding and an active one only
    /// showing; while the presenter is in progress, both are blocked.
    /// </summary>
    protected override bool IsShowBlocked => presenter.inProgress || popup.Active;

    protected override bool IsHideBlocked => presenter.inProgress || !popup.Active;

    public static Node Build() => new("Seasons locked", Layout.Fill()) { new SeasonLockedPopupView() };

    public override bool Show()
    {
        if (!base.Show()) return false;
        popup.Active = true;
        presenter.Show();
        OpenedPopupTracker.PopupOpened(Node, transparentPopup: false);
        return true;
    }

    public override bool TryHide()
    {
        if (!base.TryHide()) return false;
        // The frame has to stay active until this callback, or it would vanish before the
        // presenter is done; the tracker likewise hears of the closing only then.
        presenter.Hide(() =>
        {
            popup.Active = false;
            OpenedPopupTracker.PopupHidden();
        });
        return true;
    }

    protected override void Created() => Node.Add(popup);
}
