using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>The common popup frame: backdrop, panel, title ribbon and close button, animated by a <see cref="PresenterPopup"/>.</summary>
public static class PopupFrame
{
    const float ColumnWidth = 960;

    static readonly Edges margins = new(36, 110, 36, 54);

    /// <summary>A frame that is as high as its rows, which mostly come from <see cref="PopupParts"/>, and follows when they change.</summary>
    public static Node Column(LocalizedText title, Action? close, params ReadOnlySpan<Node> rows) =>
        Column(new Label(Theme.Title, title), close, rows);

    /// <param name="title">For a popup whose title changes.</param>
    public static Node Column(Label title, Action? close, params ReadOnlySpan<Node> rows)
    {
        var content = new Node("Content", Layout.Top(0, margins.Left)) { new Column { Spacing = 36 }, new Fit(width: false) };
        foreach (var row in rows) content.Add(row);
        var frame = Assemble(title, new(ColumnWidth, 0), close, content);
        var plate = content.Parent!;
        foreach (var child in plate.Children) child.IgnoresLayout = child != content;
        plate.Add(new Column { Padding = margins with { Top = margins.Top + 10, Bottom = margins.Bottom + 10 } });
        plate.Add(new Fit(width: false));
        return frame;
    }

    public static Node Build(LocalizedText title, Vector2 size, Action? close, Node content) => Build(new Label(Theme.Title, title), size, close, content);

    /// <param name="title">For a popup whose title changes.</param>
    /// <param name="close">Called by the close button and by a tap outside the panel; null for no close button.</param>
    /// <param name="content">Fills the plate below the ribbon.</param>
    public static Node Build(Label title, Vector2 size, Action? close, Node content)
    {
        content.Layout = Layout.Fill(margins.Left, margins.Top, margins.Right, margins.Bottom);
        return Assemble(title, size, close, content);
    }

    static Node Assemble(Label title, Vector2 size, Action? close, Node content)
    {
        var plate = new Node("Plate", Layout.Size(size.X, size.Y))
        {
            new Panel(Surfaces.Popup),
            content,
            Ribbon.Build(title, Layout.At(0.5f, 1, size.X * 0.78f, 182).Move(0, 86)),
        };
        var dusk = new Group();
        var background = new Node("Dusk", Layout.Fill()) { new Panel(new() { Top = Theme.Scrim, Bottom = Theme.Scrim }), dusk };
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

/// <summary>A click handler without a button's press animation.</summary>
sealed class Tap(Action click) : Component, IClicked
{
    void IClicked.Click(PointerEvent pointer) => click();
}
