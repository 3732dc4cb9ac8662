namespace Kestova.Game.Ui;

/// <summary>Things to press. The surface tells their kind: go, other, paid, close or idle.</summary>
public static class Buttons
{
    /// <summary>A coloured plate with words on it.</summary>
    public static Node Text(Words text, PanelStyle surface, Layout layout, Action click) => new("Button", layout)
    {
        new ButtonFace(text, surface),
        new Button(click),
    };

    /// <summary>A square one with a sign instead of words.</summary>
    public static Node Sign(string sign, PanelStyle surface, Layout layout, Action click) => new("Button", layout)
    {
        new Panel(surface),
        new Button(click),
        new Node("Sign", Layout.Fill(0, 0, 0, surface.EdgeHeight)) { new Picture(sign) { Touchable = false } },
    };

    /// <summary>The way out of a popup, for its upper right corner.</summary>
    public static Node Close(Layout layout, Action click) => Sign("cross", Surfaces.Close, layout, click);
}

/// <summary>The plate of a button with its words, both of which may change.</summary>
public sealed class ButtonFace(Words text, PanelStyle surface) : Component
{
    readonly Panel plate = new(surface);
    readonly Label label = new(Theme.OnButton(0, surface), text) { Touchable = false };

    public string Text
    {
        get => label.Text;
        set => label.Text = value;
    }

    /// <summary>What it says in every language.</summary>
    public Words Words
    {
        set => label.Words = value;
    }

    public PanelStyle Surface
    {
        get => plate.Style;
        set
        {
            plate.Style = value;
            if (IsRunning) Show();
        }
    }

    protected override void Created()
    {
        Node.Add(plate);
        Node.Add(new Node("Text", Layout.Fill(22, 5, 22, Surface.EdgeHeight - 1)) { label });
    }

    protected override void Enabled() => Show();

    void Show() => label.Style = Theme.OnButton(Node.Height, Surface);
}
