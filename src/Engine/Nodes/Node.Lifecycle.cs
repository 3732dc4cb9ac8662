namespace Kestova.Engine;

/// <summary>
/// Activation and destruction. Any callback may change the tree, so each loop runs over a copy and checks the state again.
/// </summary>
public sealed partial class Node
{
    bool active = true;
    bool gone;
    bool hasRoutines;

    /// <summary>The node's own active flag; <see cref="IsLive"/> also takes its ancestors into account.</summary>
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

    /// <summary>Whether the node is on the stage and it and all its ancestors are active.</summary>
    public bool IsLive { get; private set; }

    public bool Exists => !gone;

    /// <summary>
    /// Destroys the node and its descendants. It is no longer drawn, arranged or found, and is removed from the tree at the end of the
    /// frame.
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

    /// <summary>Destroys all children.</summary>
    public void Clear()
    {
        foreach (var child in children.ToArray()) child.Destroy();
    }

    /// <summary>Starts a routine that stops when this node is deactivated or destroyed.</summary>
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

    /// <summary>Activates this node as the root of the stage.</summary>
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

    /// <summary>Removes a destroyed node from the tree and notifies its components, at the end of the frame.</summary>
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
        ComponentCallbacks.Call(component, static c => c.Destroyed(), nameof(Component.Destroyed));
    }

    void MarkGone()
    {
        gone = true;
        foreach (var child in children) child.MarkGone();
    }

    /// <summary>Enables or disables the node to match its own flag and its parent.</summary>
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
            ComponentCallbacks.Call(component, static c => c.Created(), nameof(Component.Created));
        }

        if (!IsLive || !component.On || component.IsRunning || component.Gone) return;
        component.IsRunning = true;
        Stage.Current.Callbacks.Add(component);
        ComponentCallbacks.Call(component, static c => c.Enabled(), nameof(Component.Enabled));
    }

    static void Sleep(Component component)
    {
        component.IsRunning = false;
        Stage.Current.Callbacks.Remove(component);
        ComponentCallbacks.Call(component, static c => c.Disabled(), nameof(Component.Disabled));
    }
}
