namespace Kestova.Engine;

/// <summary>Shows the visible part of scrollable content and lets the player drag it. It runs along its node's longer side.</summary>
/// <param name="handle">A child that is sized and placed to show the part.</param>
public sealed class ScrollBar(Node handle) : Component, IDragged
{
    /// <summary>The visible fraction of the content.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>0 at the lower or left end, 1 at the other.</summary>
    public float Value { get; private set; }

    /// <summary>Raised with the new value when the player drags the handle.</summary>
    public event Action<float>? Moved;

    internal bool IsSideways => Node.Width > Node.Height;

    /// <summary>The handle is never shorter than it is thick.</summary>
    float HandleLength => Math.Max(Math.Min(Node.Width, Node.Height), Size * Math.Max(Node.Width, Node.Height));

    public void Show(float size, float value)
    {
        (Size, Value) = (Math.Clamp(size, 0, 1), Math.Clamp(value, 0, 1));
        handle.Layout = IsSideways ? Layout.At(Value, 0.5f, HandleLength, Node.Height) : Layout.At(0.5f, Value, Node.Width, HandleLength);
    }

    void IDragged.BeginDrag(PointerEvent pointer) { }

    void IDragged.Drag(PointerEvent pointer)
    {
        var (distance, length) = IsSideways ? (pointer.Delta.X, Node.Width) : (pointer.Delta.Y, Node.Height);
        if (length <= HandleLength) return;
        Show(Size, Value + distance / (length - HandleLength));
        Moved?.Invoke(Value);
    }

    void IDragged.EndDrag(PointerEvent pointer) { }
}
