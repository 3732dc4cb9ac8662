/*
 * Shows a single label across the panel and has no buttons.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The state for when nothing is selected.</summary>
public sealed class InfoWindowStateNothing : InfoWindowState
{
    readonly Label nothingLabel = new(Theme.Body with { Color = Theme.FaintInk }) { Lines = 2, Touchable = false };

    public InfoWindowStateNothing() => Add(new Node("Nothing", Layout.Fill(60, 16, 60, 26)) { nothingLabel });

    public override void Show(Item? item)
    {
        base.Show(item);
        // Set in Show rather than Fill, because Fill is skipped for a null item.
        nothingLabel.Text = Text("ui_info_window_nothing");
    }
}
