using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// Makes its node a full-screen layer, scaled so that the reference size fits on the screen. With a match value it keeps the
/// reference width (0), the reference height (1) or a blend of both.
/// </summary>
public sealed class Canvas(Vector2 reference, float? match = null) : Component
{
    /// <summary>Creates a canvas whose unit is one pixel.</summary>
    public static Canvas InPixels() => new(Vector2.Zero);

    public Vector2 Reference { get; set => Set(ref field, value); } = reference;

    public float? Match { get; set => Set(ref field, value); } = match;

    /// <summary>Canvases with a higher order are drawn on top; equal ones in the order they were enabled.</summary>
    public int Order
    {
        get;
        set
        {
            field = value;
            if (IsRunning) Stage.Sort(this);
        }
    }

    /// <summary>Pixels per canvas unit.</summary>
    public float Factor
    {
        get
        {
            if (Reference == Vector2.Zero) return 1;
            var ratio = Stage.Screen.Size / Reference;
            return Match is { } match ? float.Lerp(ratio.X, ratio.Y, match) : Math.Min(ratio.X, ratio.Y);
        }
    }

    /// <summary>The screen's <see cref="Screen.Margin"/> in this canvas's units.</summary>
    public float Margin => Stage.Screen.Margin / Factor;

    internal Vector2 Size => Stage.Screen.Size / Factor;

    internal NodeTransform Transform => new(Size, new(0.5f), Matrix3x2.CreateScale(Factor * Screen.WorldHeight / Stage.Screen.Size.Y));

    protected internal override void Enabled()
    {
        Stage.Sort(this);
        Stage.Screen.Resized += Node.SizeChanged;
        Node.SizeChanged();
    }

    protected internal override void Disabled()
    {
        Stage.Drop(this);
        Stage.Screen.Resized -= Node.SizeChanged;
    }

    /// <summary>How far a node of this layer extends beyond each of its sides: over the margin if it stretches across the screen.</summary>
    internal float BleedOf(Node node, float width) =>
        Stage.Screen.Margin > 0 && (node.IsLayer || node.FollowsWidth) && width > Size.X - 1 ? Margin : 0;

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsRunning) Node.SizeChanged();
    }
}
