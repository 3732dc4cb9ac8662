namespace Kestova.Engine;

/// <summary>Invalidation of drawing and layout when a node changes.</summary>
public sealed partial class Node
{
    Canvas? canvas;
    ReadingOrder? readingOrder;

    /// <summary>Excludes the node from its parent's row, column or grid.</summary>
    public bool IgnoresLayout
    {
        get;
        set
        {
            field = value;
            ShapeChanged();
        }
    }

    /// <summary>False if a <see cref="Group"/> on this node or an ancestor disables interaction.</summary>
    public bool IsInteractable => Group is not { IsRunning: true, Interactable: false } && (Parent?.IsInteractable ?? true);

    /// <summary>Whether the node has its own canvas and is drawn as a separate layer, regardless of its place in the tree.</summary>
    internal bool IsLayer => canvas is not null;

    internal Group? Group { get; private set; }

    internal Mask? Mask { get; private set; }

    internal Backdrop? Backdrop { get; private set; }

    internal Arrangement? Arrangement { get; private set; }

    internal Sizing? Sizing { get; private set; }

    internal bool IsLayoutDirty { get; set; }

    /// <summary>Whether the width derives from the parent's, in which case the parent can't derive its own from it.</summary>
    internal bool FollowsWidth => layout.AnchorMin.X != layout.AnchorMax.X || Sizing is { FollowsParent: true };

    internal bool FollowsHeight => layout.AnchorMin.Y != layout.AnchorMax.Y || Sizing is { FollowsParent: true };

    /// <summary>Updates all positions and sizes immediately, so that they can be read right after a change.</summary>
    public void Rebuild()
    {
        InvalidateLayout();
        Stage.Current.LayoutQueue.Flush();
    }

    internal void Redraw()
    {
        if (!IsLive) return;
        for (var node = this; node is not null; node = node.Parent) node.Backdrop?.Forget();
        Stage.Current.Redraw();
    }

    /// <summary>Invalidates the node's arrangement and size after its content has changed.</summary>
    internal void ContentChanged()
    {
        if (IsLayoutDirty || gone || (Arrangement is null && Sizing is null)) return;
        IsLayoutDirty = true;
        Stage.Current.LayoutQueue.Add(this);
    }

    internal void SizeChanged()
    {
        ShapeChanged();
        ContentChanged();
        foreach (var child in children)
        {
            if (child.FollowsWidth || child.FollowsHeight) child.SizeChanged();
        }
    }

    /// <summary>Invalidates the parent after this node's size or visibility changed.</summary>
    void ShapeChanged()
    {
        Parent?.ContentChanged();
        Parent?.Redraw();
    }

    void InvalidateLayout()
    {
        ContentChanged();
        foreach (var child in children) child.InvalidateLayout();
    }

    /// <summary>Caches the components that are looked up in every frame.</summary>
    void CacheComponent(Component component)
    {
        switch (component)
        {
            case Canvas found: canvas = found; break;
            case Group found: Group = found; break;
            case Mask found: Mask = found; break;
            case Backdrop found: Backdrop = found; break;
            case Arrangement found: Arrangement = found; break;
            case Sizing found: Sizing = found; break;
            case ReadingOrder found: readingOrder = found; break;
        }
    }

    void Forget(Component component)
    {
        if (component == canvas) canvas = null;
        if (component == Group) Group = null;
        if (component == Mask) Mask = null;
        if (component == Backdrop) Backdrop = null;
        if (component == Arrangement) Arrangement = null;
        if (component == Sizing) Sizing = null;
        if (component == readingOrder) readingOrder = null;
    }
}
