/*
 * Shows fixed texts about the sale and a button that calls the undo callback from Init.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The state for an item that was just sold, with the undo button.</summary>
public sealed class InfoWindowStateUndo : InfoWindowState
{
    readonly PricedButton undoButton;
    Action? undo;

    public InfoWindowStateUndo()
    {
        undoButton = AddButton(Surfaces.Other, role: ButtonRole.Other);
        undoButton.OnClick = () => undo?.Invoke();
    }

    public void Init(Action undo) => this.undo = undo;

    /// <summary>
    /// The item's own data is not used, but Show must still be given a non-null item, or the texts
    /// and caption are not set.
    /// </summary>
    private protected override void Fill(Item item)
    {
        SetTexts(Text("ui_info_window_sold"), Text("ui_info_window_undo_description"), InfoWindow.DESCRIPTION_WIDTH_ONE_BUTTON);
        undoButton.Caption = Caption("ui_info_window_button_undo");
    }
}
