namespace Kestova.Game.Ui;

/// <summary>A button with words that turns grey while it can't be pressed.</summary>
public sealed class TwoStateAButton(LocalizedText text, PanelStyle surface, ButtonRole role, Action click) : Component
{
    readonly Button button = new(click) { Role = role };

    public ButtonFace Face { get; } = new(text, surface);

    public bool interactable
    {
        get => button.Interactable;
        set => (button.Interactable, Face.Surface) = (value, value ? surface : Surfaces.Idle);
    }

    protected override void Created()
    {
        Node.Add(Face);
        Node.Add(button);
    }
}
