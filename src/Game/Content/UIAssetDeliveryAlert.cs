using Kestova.Game.Ui;

namespace Kestova.Game.Content;

/// <summary>Tells the player that the game can't go on without a connection.</summary>
public static class UIAssetDeliveryAlert
{
    /// <summary>Stands in front of everything in that node until the player has pressed the button.</summary>
    public static IEnumerator<Wait> Show(Node parent)
    {
        var closed = false;
        var alert = Build(() => closed = true);
        parent.Add(alert);
        while (!closed) yield return Wait.RealSeconds(0.5);
        alert.Destroy();
    }

    static Node Build(Action close) => new("Connection alert", Layout.Fill())
    {
        new Panel(new() { Top = Theme.Dusk, Bottom = Theme.Dusk }),
        new Node("Plate", Layout.Size(880, 560))
        {
            new Panel(Surfaces.Popup),
            new Node("Words", Layout.Fill(60, 50, 60, 210)) { new Label(Theme.Heading, MergeLocalization.Localized("ui_loading_error_text")) { Lines = 0 } },
            Buttons.Text(MergeLocalization.Localized("ui_loading_error_button"), Surfaces.Go, Layout.At(0.5f, 0, 440, 140).Move(0, 70), close),
        },
    };
}
