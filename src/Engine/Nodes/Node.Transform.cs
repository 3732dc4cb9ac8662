using System.Numerics;

namespace Kestova.Engine;

/// <summary>A node's local size and pivot with its local-to-world matrix. A mirrored one swaps its children's left and right.</summary>
readonly record struct NodeTransform(Vector2 Size, Vector2 Pivot, Matrix3x2 ToWorld, bool IsMirrored = false)
{
    public Vector2 Middle => (new Vector2(0.5f) - Pivot) * Size;
}

/// <summary>The geometry of a node. Derived values aren't cached, so they are current right after a change.</summary>
public sealed partial class Node
{
    Layout layout;
    Vector2 scale = Vector2.One;
    float rotation;

    public Layout Layout
    {
        get => layout;
        set
        {
            if (layout == value) return;
            var isMoved = layout.SizeDelta == value.SizeDelta && layout.AnchorMin == value.AnchorMin && layout.AnchorMax == value.AnchorMax;
            layout = value;
            if (isMoved) Redraw();
            else SizeChanged();
        }
    }

    /// <summary>The position of the pivot relative to the anchors.</summary>
    public Vector2 Position
    {
        get => layout.Position;
        set => Layout = layout with { Position = value };
    }

    public float X
    {
        get => layout.Position.X;
        set => Position = new(value, layout.Position.Y);
    }

    public float Y
    {
        get => layout.Position.Y;
        set => Position = new(layout.Position.X, value);
    }

    /// <summary>The actual size, including any stretch between the anchors; setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get => canvas?.Size ?? layout.SizeDelta + Stretch;
        set => Layout = layout with { SizeDelta = value - Stretch };
    }

    public float Width
    {
        get => Size.X;
        set => Layout = layout with { SizeDelta = new(value - Stretch.X, layout.SizeDelta.Y) };
    }

    public float Height
    {
        get => Size.Y;
        set => Layout = layout with { SizeDelta = new(layout.SizeDelta.X, value - Stretch.Y) };
    }

    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale == value) return;
            scale = value;
            Redraw();
        }
    }

    /// <summary>In degrees, counterclockwise.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value) return;
            rotation = value;
            Redraw();
        }
    }

    /// <summary>The pivot in world units: the screen is ten units high, with the origin at its centre.</summary>
    public Vector2 WorldPosition
    {
        get => ToWorld.Translation;
        set
        {
            if (Parent is null) throw new InvalidOperationException($"'{Name}' has no place in the world before it has a parent.");
            MoveIn(Parent.Transform, Parent.FromWorld(value));
        }
    }

    /// <summary>The transform from local units, relative to the pivot, to world units.</summary>
    public Matrix3x2 ToWorld => Transform.ToWorld;

    /// <summary>Converts a world point to this node's local units, relative to its pivot.</summary>
    public Vector2 FromWorld(Vector2 point) =>
        Matrix3x2.Invert(ToWorld, out var back) ? Vector2.Transform(point, back) : Vector2.Zero;

    /// <summary>The middle of the rectangle in the world, wherever the pivot is.</summary>
    public Vector2 WorldCenter
    {
        get
        {
            var transform = Transform;
            return Vector2.Transform(transform.Middle, transform.ToWorld);
        }
    }

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector2> corners)
    {
        var transform = Transform;
        var low = -transform.Pivot * transform.Size;
        var high = low + transform.Size;
        corners[0] = Vector2.Transform(low, transform.ToWorld);
        corners[1] = Vector2.Transform(new(low.X, high.Y), transform.ToWorld);
        corners[2] = Vector2.Transform(high, transform.ToWorld);
        corners[3] = Vector2.Transform(new(high.X, low.Y), transform.ToWorld);
    }

    /// <summary>
    /// An extra scale around the centre for the press animation. It is separate from <see cref="Scale"/>, so it neither
    /// conflicts with other tweens nor affects hit testing.
    /// </summary>
    internal float Squeeze
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Redraw();
        }
    } = 1;

    internal NodeTransform Transform => canvas?.Transform ?? (Parent is null ? new(Size, layout.Pivot, Matrix3x2.Identity) : TransformIn(Parent.Transform));

    internal NodeTransform TransformIn(in NodeTransform parent)
    {
        if (canvas is not null) return canvas.Transform;
        var size = layout.SizeDelta + (layout.AnchorMax - layout.AnchorMin) * parent.Size;
        return new(size, layout.Pivot, ToParent(parent) * parent.ToWorld, parent.IsMirrored || (readingOrder is not null && Stage.Current.IsRightToLeft));
    }

    /// <summary>Whether an ancestor's <see cref="ReadingOrder"/> mirrors this node's layout.</summary>
    public bool IsMirrored => Transform.IsMirrored;

    internal NodeTransform DrawnIn(in NodeTransform parent)
    {
        var transform = TransformIn(parent);
        return Squeeze == 1 ? transform : transform with { ToWorld = Matrix3x2.CreateScale(Squeeze, transform.Middle) * transform.ToWorld };
    }

    /// <summary>The part of the size that comes from stretching between the anchors.</summary>
    Vector2 Stretch => Parent is null || layout.AnchorMin == layout.AnchorMax ? Vector2.Zero : (layout.AnchorMax - layout.AnchorMin) * Parent.Size;

    Matrix3x2 ToParent(in NodeTransform parent)
    {
        var anchor = (Vector2.Lerp(layout.AnchorMin, layout.AnchorMax, layout.Pivot) - parent.Pivot) * parent.Size;
        var matrix = rotation == 0 ? Matrix3x2.CreateScale(scale) : Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(float.DegreesToRadians(rotation));
        matrix.Translation = anchor + layout.Position;
        if (parent.IsMirrored) matrix.Translation = Mirror(matrix.Translation, parent);
        return matrix;
    }

    /// <summary>Mirrors the pivot's position, so that the node is equally far from the opposite side of its parent.</summary>
    Vector2 Mirror(Vector2 pivot, in NodeTransform parent)
    {
        var width = layout.SizeDelta.X + (layout.AnchorMax.X - layout.AnchorMin.X) * parent.Size.X;
        return pivot with { X = 2 * parent.Middle.X - pivot.X - (1 - 2 * layout.Pivot.X) * width * scale.X };
    }

    /// <summary>Moves the pivot to a point in the parent's space.</summary>
    void MoveIn(in NodeTransform parent, Vector2 point)
    {
        var offset = point - ToParent(parent).Translation;
        Position += parent.IsMirrored ? offset with { X = -offset.X } : offset;
    }

    /// <summary>Sets the local position, scale and rotation that result in the given world transform.</summary>
    void SetWorldTransform(in Matrix3x2 world)
    {
        var parent = Parent!.Transform;
        if (!Matrix3x2.Invert(parent.ToWorld, out var back)) return;
        var local = world * back;

        // A negative scale and a half turn are ambiguous; keep the sign that the scale had.
        var side = scale.X < 0 ? -1 : 1;
        Rotation = float.RadiansToDegrees(MathF.Atan2(side * local.M12, side * local.M11));
        var straight = local * Matrix3x2.CreateRotation(-float.DegreesToRadians(rotation));
        Scale = new(straight.M11, straight.M22);
        MoveIn(parent, local.Translation);
    }
}
