using System.Collections;

namespace Kestova.Engine;

/// <summary>
/// A scene graph node: a rectangle with children and components. Views are built from nodes with collection initialisers; their
/// components don't run until the tree is added to the stage.
/// </summary>
public sealed partial class Node : IEnumerable<Node>, IDestroyable
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];

    public Node(string name, Layout? layout = null)
    {
        Name = name;
        Layout = layout ?? Layout.Size(100, 100);
    }

    public string Name { get; set; }

    public Node? Parent { get; private set; }

    /// <summary>The children in drawing order. A destroyed child stays in the list until the end of the frame.</summary>
    public IReadOnlyList<Node> Children => children;

    /// <summary>The concrete list, which per-frame code can enumerate without allocating.</summary>
    internal List<Node> ChildList => children;

    internal List<Component> ComponentList => components;

    /// <summary>The names from the top of the tree down, for the log.</summary>
    public string Path => Parent is { Parent: not null } ? $"{Parent.Path}/{Name}" : Name;

    /// <summary>The index among the siblings: 0 is drawn first, behind all others.</summary>
    public int Index
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null || gone || Index == value) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            ShapeChanged();
        }
    }

    public void MoveToFront() => Index = int.MaxValue;

    public void MoveToBack() => Index = 0;

    /// <summary>Adds a child in front of the other children, keeping its local layout.</summary>
    public void Add(Node child)
    {
        if (!child.Exists || gone) throw new InvalidOperationException($"'{child.Name}' can't be put into '{Name}': one of them was destroyed.");
        for (var above = this; above is not null; above = above.Parent)
        {
            if (above == child) throw new InvalidOperationException($"'{child.Name}' can't be put into itself.");
        }

        child.ShapeChanged();
        child.Parent?.children.Remove(child);
        child.Parent = this;
        children.Add(child);
        child.SizeChanged();
        child.FollowParent();
    }

    /// <summary>Reparents a node to this one, keeping its position on the screen.</summary>
    public void Adopt(Node child)
    {
        var (toWorld, size) = (child.ToWorld, child.Size);
        Add(child);
        child.Size = size;
        child.SetWorldTransform(toWorld);
    }

    public void Add(Component component)
    {
        component.Node = this;
        components.Add(component);
        CacheComponent(component);
        if (IsLive) Wake(component);
        ContentChanged();
        Redraw();
    }

    /// <summary>Adds a component and returns it.</summary>
    public T With<T>(T component) where T : Component
    {
        Add(component);
        return component;
    }

    /// <summary>Gets the component of that type, adding one if there is none.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? With(new T());

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found && !component.Gone) return found;
        }

        return null;
    }

    /// <summary>Returns the nearest component of the type on this node or an ancestor.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>Returns the first component of the type on this node or a descendant, inactive ones included.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
        {
            if (child.Exists && child.GetBelow<T>() is { } found) return found;
        }

        return null;
    }

    /// <summary>Returns all components of the type on this node and its descendants, parents first, inactive ones included.</summary>
    public IReadOnlyList<T> AllBelow<T>() where T : class
    {
        var found = new List<T>();
        Collect(found);
        return found;
    }

    /// <summary>The first node of that name below this one.</summary>
    public Node? Find(string name)
    {
        foreach (var child in children)
        {
            if (!child.Exists) continue;
            if (child.Name == name) return child;
            if (child.Find(name) is { } found) return found;
        }

        return null;
    }

    public override string ToString() => gone ? $"{Name} (gone)" : Path;

    IEnumerator<Node> IEnumerable<Node>.GetEnumerator() => children.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => children.GetEnumerator();

    void Collect<T>(List<T> found) where T : class
    {
        foreach (var component in components)
        {
            if (component is T one && !component.Gone) found.Add(one);
        }

        foreach (var child in children)
        {
            if (child.Exists) child.Collect(found);
        }
    }
}
