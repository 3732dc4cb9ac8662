namespace Kestova.Engine;

/// <summary>
/// The life of a node: it wakes and sleeps with the tree above it. Every callback may switch, move, add or destroy
/// nodes, so each step goes over a copy of the list and looks again whether it still applies.
/// </summary>
public sealed partial class Node
{
    bool active = true;
    bool gone;
    bool hasRoutines;

    /// <summary>The node's own switch; whether it runs depends on its ancestors too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || gone) return;
            active = value;
            FollowParent();
            ShapeChanged();
        }
    }

    /// <summary>Active, like all its ancestors, on the stage.</summary>
    public bool IsLive { get; private set; }

    public bool Exists => !gone;

    /// <summary>
    /// Destroys the node with all below it. From now on it reads as gone, isn't drawn, arranged or found; it leaves
    /// the tree at the end of the frame.
    /// </summary>
    public void Destroy()
    {
        if (gone) return;
        gone = true;
        if (IsLive) Sleep();
        MarkGone();
        ShapeChanged();
        Stage.Current.QueueRemoval(this);
    }

    /// <summary>Destroys all children, for a list that is built anew.</summary>
    public void Clear()
    {
        foreach (var child in children.ToArray()) child.Destroy();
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

    /// <summary>Ends all routines that run on this node.</summary>
    public void StopRoutines()
    {
        if (hasRoutines) Stage.Current.Routines.StopAll(this);
    }

    /// <summary>Makes this node the top of everything that runs.</summary>
    internal void BecomeRoot() => Wake();

    internal void ComponentSwitched(Component component)
    {
        if (component.IsRunning) Sleep(component);
        else if (IsLive) Wake(component);
        ContentChanged();
        Redraw();
    }

    internal void Remove(Component component)
    {
        if (component.Gone) return;
        component.Gone = true;
        if (component.IsRunning) Sleep(component);
        Forget(component);
        ContentChanged();
        Redraw();
        Stage.Current.QueueRemoval(component);
    }

    /// <summary>The end of the frame: a destroyed node leaves the tree and its components hear of it.</summary>
    internal void Leave()
    {
        Parent?.children.Remove(this);
        EndAll();
    }

    internal void Leave(Component component)
    {
        components.Remove(component);
        End(component);
    }

    void EndAll()
    {
        foreach (var child in children.ToArray()) child.EndAll();
        foreach (var component in components.ToArray()) End(component);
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

    /// <summary>Wakes or falls asleep if that is what the node and its parent ask for now.</summary>
    void FollowParent()
    {
        var shouldLive = active && !gone && Parent is { IsLive: true };
        if (shouldLive && !IsLive) Wake();
        else if (!shouldLive && IsLive) Sleep();
    }

    void Wake()
    {
        IsLive = true;
        ContentChanged();
        foreach (var component in components.ToArray())
        {
            if (IsLive) Wake(component);
        }

        foreach (var child in children.ToArray()) child.FollowParent();
    }

    void Sleep()
    {
        IsLive = false;
        foreach (var child in children.ToArray()) child.FollowParent();
        if (!IsLive) StopRoutines();
        foreach (var component in components.ToArray())
        {
            if (!IsLive && component.IsRunning) Sleep(component);
        }
    }

    void Wake(Component component)
    {
        if (component.Gone) return;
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

    static void Sleep(Component component)
    {
        component.IsRunning = false;
        Stage.Current.Steps.Leave(component);
        Steps.Call(component, static c => c.Disabled(), nameof(Component.Disabled));
    }
}
