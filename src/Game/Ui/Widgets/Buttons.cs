namespace Kestova.Game.Ui;

/// <summary>Button factories. The panel style shows the kind: continue, secondary, paid, close or disabled.</summary>
public static class Buttons
{
    /// <summary>A coloured button with a text label.</summary>
    public static Node Text(LocalizedText text, PanelStyle surface, Layout layout, Action click, ButtonRole? role = null) => new("Button", layout)
    {
        new ButtonFace(text, surface),
        new Button(click) { Role = role ?? RoleOf(surface) },
    };

    /// <summary>A square button with an icon.</summary>
    public static Node Sign(string sign, PanelStyle surface, Layout layout, Action click) => new("Button", layout)
    {
        new Panel(surface),
        new Button(click) { Role = surface == Surfaces.Close ? ButtonRole.Dismiss : ButtonRole.Other },
        new Node("Sign", Layout.Fill(0, 0, 0, surface.EdgeHeight)) { new Picture(sign) { Touchable = false } },
    };

    /// <summary>The close button for a popup's upper right corner.</summary>
    public static Node Close(Layout layout, Action click) => Sign("cross", Surfaces.Close, layout, click);

    /// <summary>The buttons of that role in a view that would act now.</summary>
    public static IEnumerable<Button> ReadyButtons(this Node view, ButtonRole role) =>
        view.AllBelow<Button>().Where(button => button.Role == role && button is { IsReady: true, IsResting: false });

    static ButtonRole RoleOf(PanelStyle surface) =>
        surface == Surfaces.Go ? ButtonRole.Continue : surface == Surfaces.Paid ? ButtonRole.Buy : ButtonRole.Other;
}

/// <summary>A button's panel and label, both changeable.</summary>
public sealed class ButtonFace(LocalizedText text, PanelStyle surface) : Component
{
    readonly Panel plate = new(surface);
    readonly Label label = new(Theme.OnButton(0, surface), text) { Touchable = false };

    public string Text
    {
        get => label.Text;
        set => label.Text = value;
    }

    /// <summary>Sets a text that follows changes of the language.</summary>
    public LocalizedText LocalizedText
    {
        set => label.LocalizedText = value;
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
