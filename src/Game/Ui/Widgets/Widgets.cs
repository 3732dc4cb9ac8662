using System.Numerics;
using Kestova.Engine;

namespace Kestova.Game.Ui;

/// <summary>The small parts that every screen is put together from, each built by one function.</summary>
public static class Widgets
{
    /// <summary>A coloured plate with white words on it that can be pressed.</summary>
    public static Node TextButton(string text, PanelStyle style, Layout layout, Action click)
    {
        var size = Math.Min(62, layout.SizeDelta.Y * 0.44f);
        return new Node("Button", layout)
        {
            new Panel(style with { Corner = layout.SizeDelta.Y / 3 }),
            new Button(click),
            new Node("Text", Layout.Fill(24, 4, 24, 4 + style.EdgeHeight)) { new Label(Theme.OnColor(size, style), text) },
        };
    }

    /// <summary>A square button with a sign instead of words.</summary>
    public static Node SignButton(string sign, PanelStyle style, Layout layout, Action click) => new("Button", layout)
    {
        new Panel(style with { Corner = layout.SizeDelta.Y / 3 }),
        new Button(click),
        new Node("Sign", Layout.Fill(0, 0, 0, style.EdgeHeight)) { new Label(Theme.OnColor(layout.SizeDelta.Y * 0.6f, style), sign) },
    };

    /// <summary>An amount with its picture, and a way to get more of it.</summary>
    public static Node Counter(string picture, Label amount, Layout layout, Action more)
    {
        amount.Align = new(0.5f);
        return new Node("Counter", layout)
        {
            new Panel(Surfaces.Pill),
            new Node("Amount", Layout.Fill(70, 4, 74, 12)) { amount },
            new Node("Picture", Layout.At(0, 0.5f, 96, 96).Move(-26, 3)) { new Picture(picture) { Touchable = false } },
            SignButton("+", Surfaces.Go, Layout.At(1, 0.5f, 66, 70).Move(-6, 3), more),
        };
    }

    /// <summary>Lays a picture of an item on its soft shadow.</summary>
    public static Node Item(string picture, Layout layout) => new("Item", layout)
    {
        new Node("Shadow", Layout.Bottom(layout.SizeDelta.Y * 0.22f, layout.SizeDelta.X * 0.1f)) { new Blot() },
        new Node("Picture", Layout.Fill()) { new Picture(picture) { Touchable = false } },
    };

    public static Vector2 Middle { get; } = new(0.5f);
}
