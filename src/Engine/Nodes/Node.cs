using System.Collections;

namespace Kestova.Engine;

/// <summary>
/// An object of a scene: a place in the tree, a rectangle and what its components do there. Views are built from
/// nodes with collection initialisers; nothing of them runs until the tree stands on the stage.
/// </summary>
public sealed partial class Node : IEnumerable<Node>, IMortal
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool active = true;
    bool gone;
    bool hasRoutines;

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

    /// <summary>The same without the cost of an interface, for what runs in every frame.</summary>
    internal List<Node> Offspring => children;

    internal List<Component> Parts => components;

    /// <summary>The node's own switch; whether it runs depends on its ancestors too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || gone) return;
            active = value;
            if (active && Parent is { IsLive: true }) Wake();
            else if (IsLive) Sleep();
            ShapeChanged();
        }
    }

    /// <summary>Active, like all its ancestors, on the stage.</summary>
    public bool IsLive { get; private set; }

    public bool Exists => !gone;

    /// <summary>The names from the top of the tree down, for the log.</summary>
    public string Path => Parent is { Parent: not null } ? $"{Parent.Path}/{Name}" : Name;

    /// <summary>The place among the siblings: 0 is drawn first, under all others.</summary>
    public int Index
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null || Index == value) return;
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

        child.Parent?.children.Remove(child);
        child.Parent?.ContentChanged();
        child.Parent = this;
        children.Add(child);
        if (IsLive && child.active && !child.IsLive) child.Wake();
        else if (!IsLive && child.IsLive) child.Sleep();
        child.ShapeChanged();
    }

    /// <summary>Puts a node into this one so that it stays where it is on the screen.</summary>
    public void Adopt(Node child)
    {
        var place = child.ToWorld;
        Add(child);
        child.StandAt(place);
    }

    public void Add(Component component)
    {
        component.Node = this;
        components.Add(component);
        Notice(component);
        if (IsLive) Wake(component);
        ShapeChanged();
    }

    /// <summary>Adds a component and hands it back.</summary>
    public T With<T>(T component) where T : Component
    {
        Add(component);
        return component;
    }

    /// <summary>
    /// Destroys the node with all below it. From now on it reads as gone, isn't drawn, arranged or found; it leaves
    /// the tree at the end of the frame.
    /// </summary>
    public void Destroy()
    {
        if (gone) return;
        if (IsLive) Sleep();
        MarkGone();
        Parent?.ContentChanged();
        Stage.Current.Bury(this);
    }

    /// <summary>Destroys all children, for a list that is built anew.</summary>
    public void Clear()
    {
        for (var i = children.Count - 1; i >= 0; i--) children[i].Destroy();
    }

    /// <summary>Starts a routine that ends when this node is switched off or destroyed.</summary>
    public Routine Run(IEnumerator<Wait> steps)
    {
        if (!IsLive)
        {
            Log.Warning($"'{Path}' is switched off, so its routine {steps.GetType().Name} did not start.");
            steps = Enumerable.Empty<Wait>().GetEnumerator();
        }

        hasRoutines = true;
        return Stage.Current.Routines.Start(steps, this);
    }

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
    public IEnumerable<T> AllBelow<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found && !component.Gone) yield return found;
        }

        foreach (var child in children)
        {
            if (!child.Exists) continue;
            foreach (var found in child.AllBelow<T>()) yield return found;
        }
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

    /// <summary>Makes this node the top of everything that runs.</summary>
    internal void BecomeRoot() => Wake();

    internal void ComponentSwitched(Component component)
    {
        if (IsLive && component.On) Wake(component);
        else if (component.IsRunning) Sleep(component);
        ShapeChanged();
    }

    internal void Remove(Component component)
    {
        if (component.Gone) return;
        if (component.IsRunning) Sleep(component);
        component.Gone = true;
        ShapeChanged();
        Stage.Current.Bury(component);
    }

    /// <summary>The end of the frame: a destroyed node leaves the tree and its components hear of it.</summary>
    internal void Leave()
    {
        Parent?.children.Remove(this);
        EndAll();
    }

    internal void LeaveAlone(Component component)
    {
        End(component);
        components.Remove(component);
        Forget(component);
    }

    void EndAll()
    {
        foreach (var child in children) child.EndAll();
        foreach (var component in components) End(component);
    }

    static void End(Component component)
    {
        if (!component.WasCreated) return;
        component.WasCreated = false;
        Steps.Call(component, static c => c.Destroyed(), nameof(Component.Destroyed));
    }

    void MarkGone()
    {
        gone = true;
        foreach (var child in children) child.MarkGone();
    }

    /// <summary>Callbacks may switch things off or add more while the tree wakes, so every step looks again.</summary>
    void Wake()
    {
        IsLive = true;
        for (var i = 0; i < components.Count && IsLive; i++) Wake(components[i]);
        for (var i = 0; i < children.Count && IsLive; i++)
        {
            if (children[i] is { active: true, IsLive: false, gone: false } child) child.Wake();
        }
    }

    void Wake(Component component)
    {
        if (component.Gone || component.IsRunning) return;
        if (!component.WasCreated)
        {
            component.WasCreated = true;
            Steps.Call(component, static c => c.Created(), nameof(Component.Created));
        }

        if (!IsLive || !component.On || component.IsRunning || component.Gone) return;
        component.IsRunning = true;
        Stage.Current.Steps.Join(component);
        Steps.Call(component, static c => c.Enabled(), nameof(Component.Enabled));
    }

    void Sleep()
    {
        IsLive = false;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].IsLive) children[i].Sleep();
        }

        if (hasRoutines) Stage.Current.Routines.StopAll(this);
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].IsRunning) Sleep(components[i]);
        }
    }

    static void Sleep(Component component)
    {
        component.IsRunning = false;
        Stage.Current.Steps.Leave(component);
        Steps.Call(component, static c => c.Disabled(), nameof(Component.Disabled));
    }
}
