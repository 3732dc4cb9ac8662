using System.Numerics;

namespace Kestova.Engine;

/// <summary>Margins or padding on four sides.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    public Edges(float sides, float ends) : this(sides, ends, sides, ends) { }

    internal Vector2 Total => new(Left + Right, Top + Bottom);
}

/// <summary>
/// Lays out its node's children in order whenever they change, keeping their sizes. Inactive, destroyed and loose children are
/// skipped, as are backgrounds that stretch with the node.
/// </summary>
public abstract class Arrangement : Component
{
    readonly List<Node> placed = [];

    public Edges Padding { get; set => Set(ref field, value); }

    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>The alignment of the content in the free space: (0, 1) is the upper left corner.</summary>
    public Vector2 Align { get; set => Set(ref field, value); } = new(0.5f, 0.5f);

    /// <summary>The size of the content, padding included.</summary>
    public Vector2 ContentSize => Measure(Placed()) + Padding.Total;

    internal void Arrange()
    {
        var nodes = Placed();
        var content = Measure(nodes);
        var room = Node.Size - Padding.Total - content;
        Arrange(nodes, content, new(Padding.Left + room.X * Align.X, Padding.Top + room.Y * (1 - Align.Y)));
    }

    private protected abstract Vector2 Measure(List<Node> nodes);

    /// <summary>Positions the nodes starting at a corner, with x to the right and y down.</summary>
    private protected abstract void Arrange(List<Node> nodes, Vector2 content, Vector2 corner);

    /// <summary>Whether the child stretches along the layout axis and so takes no slot.</summary>
    private protected abstract bool IsBackground(Node child);

    /// <summary>Positions a child's upper left corner. On an axis where it stretches, its anchors decide.</summary>
    private protected void Put(Node child, float right, float down)
    {
        var (layout, size, room) = (child.Layout, child.Size, Node.Size);
        var pivot = new Vector2(right, room.Y - down - size.Y) + layout.Pivot * size;
        var offset = pivot - Vector2.Lerp(layout.AnchorMin, layout.AnchorMax, layout.Pivot) * room;
        child.Position = new(child.FollowsWidth ? child.X : offset.X, child.FollowsHeight ? child.Y : offset.Y);
    }

    private protected void Set<T>(ref T field, T value)
    {
        field = value;
        Remeasure();
    }

    List<Node> Placed()
    {
        placed.Clear();
        foreach (var child in Node.ChildList)
        {
            if (child is { Exists: true, Active: true, IgnoresLayout: false } && !IsBackground(child)) placed.Add(child);
        }

        return placed;
    }
}

/// <summary>Arranges children horizontally, from left to right.</summary>
public sealed class Row : Arrangement
{
    private protected override bool IsBackground(Node child) => child.FollowsWidth;

    private protected override Vector2 Measure(List<Node> nodes)
    {
        var size = new Vector2(Spacing * Math.Max(0, nodes.Count - 1), 0);
        foreach (var node in nodes) size = new(size.X + node.Width, Math.Max(size.Y, node.FollowsHeight ? 0 : node.Height));
        return size;
    }

    private protected override void Arrange(List<Node> nodes, Vector2 content, Vector2 corner)
    {
        foreach (var node in nodes)
        {
            Put(node, corner.X, corner.Y + (content.Y - node.Height) * (1 - Align.Y));
            corner.X += node.Width + Spacing;
        }
    }
}

/// <summary>Arranges children vertically, from top to bottom.</summary>
public sealed class Column : Arrangement
{
    private protected override bool IsBackground(Node child) => child.FollowsHeight;

    private protected override Vector2 Measure(List<Node> nodes)
    {
        var size = new Vector2(0, Spacing * Math.Max(0, nodes.Count - 1));
        foreach (var node in nodes) size = new(Math.Max(size.X, node.FollowsWidth ? 0 : node.Width), size.Y + node.Height);
        return size;
    }

    private protected override void Arrange(List<Node> nodes, Vector2 content, Vector2 corner)
    {
        foreach (var node in nodes)
        {
            Put(node, corner.X + (content.X - node.Width) * Align.X, corner.Y);
            corner.Y += node.Height + Spacing;
        }
    }
}

/// <summary>Arranges children in equal cells, row by row. An incomplete last row follows the grid's alignment.</summary>
public sealed class Grid(int columns, Vector2 cell) : Arrangement
{
    public int Columns { get; set => Set(ref field, value); } = columns;

    public Vector2 Cell { get; set => Set(ref field, value); } = cell;

    private protected override bool IsBackground(Node child) => child.FollowsWidth || child.FollowsHeight;

    private protected override Vector2 Measure(List<Node> nodes) =>
        Stretch(Math.Min(nodes.Count, Columns), (nodes.Count + Columns - 1) / Columns);

    private protected override void Arrange(List<Node> nodes, Vector2 content, Vector2 corner)
    {
        for (var i = 0; i < nodes.Count; i++)
        {
            var (row, column) = Math.DivRem(i, Columns);
            var inRow = Math.Min(Columns, nodes.Count - row * Columns);
            var indent = (content.X - Stretch(inRow, 1).X) * Align.X;
            nodes[i].Size = Cell;
            Put(nodes[i], corner.X + indent + column * (Cell.X + Spacing), corner.Y + row * (Cell.Y + Spacing));
        }
    }

    Vector2 Stretch(int columns, int rows) =>
        new Vector2(columns, rows) * Cell + Spacing * new Vector2(Math.Max(0, columns - 1), Math.Max(0, rows - 1));
}
