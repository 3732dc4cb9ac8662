using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>
/// The frame that all popups share: dusk behind it, a plate, the title on its ribbon and the way out. It carries the
/// <see cref="PresenterPopup"/> that moves it.
/// </summary>
public static class PopupFrame
{
    public static Node Build(Words title, Vector2 size, Action? close, Node content) => Build(new Label(Theme.Title, title), size, close, content);

    /// <param name="title">For a popup whose title changes.</param>
    /// <param name="close">What the cross does, and a touch beside the plate; without it there is no cross.</param>
    /// <param name="content">Fills the plate below the ribbon.</param>
    public static Node Build(Label title, Vector2 size, Action? close, Node content)
    {
        content.Layout = Layout.Fill(36, 110, 36, 54);
        var plate = new Node("Plate", Layout.Size(size.X, size.Y))
        {
            new Panel(Surfaces.Popup),
            content,
            Ribbon.Build(title, Layout.At(0.5f, 1, size.X * 0.78f, 182).Move(0, 86)),
        };
        var dusk = new Group();
        var background = new Node("Dusk", Layout.Fill()) { new Panel(new() { Top = Theme.Dusk, Bottom = Theme.Dusk }), dusk };
        if (close is not null)
        {
            plate.Add(Buttons.Close(Layout.At(1, 1, 108, 112).Move(12, 34), close));
            background.Add(new Tap(close));
        }

        return new Node("Popup", Layout.Fill())
        {
            background,
            plate,
            new PresenterPopup(dusk, plate),
        };
    }
}

/// <summary>Hears of touches on something that doesn't look like a button, and so doesn't move like one.</summary>
sealed class Tap(Action click) : Component, IClicked
{
    void IClicked.Click(PointerEvent pointer) => click();
}
