using Kestova.Game.Ui;

namespace Kestova.Game.Content;

/// <summary>Tells the player that the game can't go on without a connection.</summary>
public sealed class UIAssetDeliveryAlert : Component
{
    bool closed;

    /// <summary>Builds the alert, which keeps everything below it from being touched.</summary>
    public static Node Build()
    {
        var alert = new UIAssetDeliveryAlert();
        return new("Connection alert", Layout.Fill())
        {
            alert,
            new Panel(new() { Top = Theme.Dusk, Bottom = Theme.Dusk }),
            new Node("Plate", Layout.Size(880, 560))
            {
                new Panel(Surfaces.Popup),
                new Node("Words", Layout.Fill(60, 60, 60, 230)) { new Label(Theme.Heading, MergeLocalization.GetLocalization("ui_loading_error_text")) },
                Buttons.Text(MergeLocalization.GetLocalization("ui_loading_error_button"), Surfaces.Go, Layout.At(0.5f, 0, 440, 140).Move(0, 130), () => alert.closed = true),
            },
        };
    }

    /// <summary>Ends when the player has pressed the button.</summary>
    public IEnumerator<Wait> Show()
    {
        closed = false;
        while (!closed) yield return Wait.RealSeconds(0.5);
    }
}
