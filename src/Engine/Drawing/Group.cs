namespace Kestova.Engine;

/// <summary>Opacity and touch for a node with all below it.</summary>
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

    /// <summary>Whether buttons and fields in here answer; when not, they still cover what lies behind them.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether touches land here at all; when not, they fall through.</summary>
    public bool BlocksInput { get; set; } = true;
}

/// <summary>Cuts off what its children draw outside its rectangle, and the touches there.</summary>
public sealed class Mask(float corner = 0) : Component
{
    public float Corner { get; } = corner;
}
