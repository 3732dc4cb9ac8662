namespace Kestova.Game.Ui;

/// <summary>Hides a node and blocks its input while it keeps running.</summary>
public sealed class CanvasGraphicRaycasterGroup(Group group) : Component
{
    /// <summary>Whether the group is drawn.</summary>
    public bool canvas { get => group.Opacity > 0; set => group.Opacity = value ? 1 : 0; }

    /// <summary>Whether the group receives input.</summary>
    public bool graphicRaycaster { get => group.BlocksInput; set => group.BlocksInput = value; }

    public bool IsVisible => canvas;

    public void SetVisible(bool isVisible) => canvas = graphicRaycaster = isVisible;
}
