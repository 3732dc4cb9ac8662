namespace Kestova.Engine;

/// <summary>Sets opacity and input handling for a node and its descendants.</summary>
public sealed class Group : Component
{
    public float Opacity
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Redraw();
        }
    } = 1;

    /// <summary>Whether buttons and fields in the group respond. If not, they still block touches to what is behind them.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the group receives touches at all; otherwise they pass through.</summary>
    public bool BlocksInput { get; set; } = true;
}

/// <summary>Clips its children's drawing and touches to its rectangle.</summary>
public sealed class Mask(float corner = 0) : Component
{
    public float Corner { get; } = corner;
}
