using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// A node's rectangle in its parent. Anchors are fractions of the parent's rectangle and the pivot a fraction of its own;
/// position and size are in canvas units, y up. The size is added to the anchored rectangle.
/// </summary>
public readonly record struct Layout(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 SizeDelta)
{
    static readonly Vector2 middle = new(0.5f, 0.5f);

    /// <summary>A fixed size, centred in the parent.</summary>
    public static Layout Size(float width, float height) => At(0.5f, 0.5f, width, height);

    /// <summary>Anchors and pivot at the same point: (0, 1) is the top left corner.</summary>
    public static Layout At(float x, float y, float width, float height) =>
        new(new(x, y), new(x, y), new(x, y), default, new(width, height));

    /// <summary>Fills the parent, minus a margin.</summary>
    public static Layout Fill(float margin = 0) => Fill(margin, margin, margin, margin);

    public static Layout Fill(float left, float top, float right, float bottom) =>
        new(Vector2.Zero, Vector2.One, middle, new((left - right) / 2, (bottom - top) / 2), new(-left - right, -top - bottom));

    /// <summary>A strip along the parent's upper edge.</summary>
    public static Layout Top(float height, float margin = 0) =>
        new(new(0, 1), Vector2.One, new(0.5f, 1), default, new(-2 * margin, height));

    public static Layout Bottom(float height, float margin = 0) =>
        new(Vector2.Zero, new(1, 0), new(0.5f, 0), default, new(-2 * margin, height));

    public static Layout Left(float width, float margin = 0) =>
        new(Vector2.Zero, new(0, 1), new(0, 0.5f), default, new(width, -2 * margin));

    public static Layout Right(float width, float margin = 0) =>
        new(new(1, 0), Vector2.One, new(1, 0.5f), default, new(width, -2 * margin));

    public Layout Move(float x, float y) => this with { Position = Position + new Vector2(x, y) };

    /// <summary>Changes the pivot for rotation and scaling without moving the node.</summary>
    public Layout WithPivot(float x, float y) =>
        this with { Pivot = new(x, y), Position = Position + (new Vector2(x, y) - Pivot) * SizeDelta };
}
