using System.Collections;

namespace Kestova.Engine;

/// <summary>
/// An object of a scene: a place in the tree, a rectangle and what its components do there. Views are built from
/// nodes with collection initialisers; nothing of them runs until the tree stands on the stage.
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

    /// <summary>In the order in which they are drawn. One that was destroyed stays until the end of the frame.</summary>
    public IReadOnlyList<Node> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>The concrete list, which per-frame code can enumerate without allocating.</summary>
    internal List<Node> ChildList => children;

    internal List<Component> ComponentList => components;

    /// <summary>The names from the top of the tree down, for the log.</summary>
    public string Path => Parent is { Parent: not null } ? $"{Parent.Path}/{Name}" : Name;

    /// <summary>The place among the siblings: 0 is drawn first, under all others.</summary>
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

    /// <summary>Puts a node into this one, in front of its other children, with its own layout kept as it is.</summary>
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

    /// <summary>Puts a node into this one so that it stays where it is on the screen.</summary>
    public void Adopt(Node child)
    {
        var (place, size) = (child.ToWorld, child.Size);
        Add(child);
        child.Size = size;
        child.SetWorldTransform(place);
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

    /// <summary>Adds a component and hands it back.</summary>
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

    /// <summary>The nearest of its kind on this node or above it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>The first of its kind on this node or below it, the ones switched off included.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
        {
            if (child.Exists && child.GetBelow<T>() is { } found) return found;
        }

        return null;
    }

    /// <summary>All of a kind on this node and below it, from the top down, the ones switched off included.</summary>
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
