namespace Kestova.Engine;

/// <summary>An object that can be destroyed while references to it remain.</summary>
public interface IDestroyable
{
    bool Exists { get; }
}

/// <summary>
/// A behaviour or graphic attached to a node. Its callbacks run in the order declared here; those that aren't overridden cost
/// nothing.
/// </summary>
public abstract class Component : IDestroyable
{
    Node? node;
    bool on = true;

    /// <summary>The node it belongs to, from the moment it is added.</summary>
    public Node Node
    {
        get => node ?? throw new InvalidOperationException($"{GetType().Name} was not added to a node yet.");
        internal set => node = node is null
            ? value
            : throw new InvalidOperationException($"{GetType().Name} belongs to '{node.Name}' and can't be added to '{value.Name}' too.");
    }

    /// <summary>Whether the component is enabled, independently of its node.</summary>
    public bool On
    {
        get => on;
        set
        {
            if (on == value) return;
            on = value;
            node?.ComponentSwitched(this);
        }
    }

    public bool Exists => !Gone && node is not { Exists: false };

    /// <summary>True between <see cref="Enabled"/> and <see cref="Disabled"/>.</summary>
    public bool IsRunning { get; internal set; }

    internal bool Gone { get; set; }

    internal bool WasCreated { get; set; }

    internal bool WasStarted { get; set; }

    protected static Stage Stage => Stage.Current;

    /// <summary>Starts a routine that stops when the node is deactivated.</summary>
    public Routine Run(IEnumerator<Wait> steps) => Node.Run(steps);

    /// <summary>Removes this component from its node; the node stays.</summary>
    public void Destroy() => Node.Remove(this);

    /// <summary>Requests a redraw, unless the component is disabled.</summary>
    protected void Redraw()
    {
        if (IsRunning) Node.Redraw();
    }

    /// <summary>Marks the node's layout as dirty after a change of content.</summary>
    protected void Remeasure() => node?.ContentChanged();

    /// <summary>Called once, synchronously, when the node first becomes active on the stage.</summary>
    protected internal virtual void Created() { }

    /// <summary>Called each time the node or this component is enabled, the first time right after <see cref="Created"/>.</summary>
    protected internal virtual void Enabled() { }

    /// <summary>Once, before the first update, when all components added with it have been created.</summary>
    protected internal virtual void Started() { }

    protected internal virtual void Update() { }

    /// <summary>Called after the frame's updates, routines and tweens.</summary>
    protected internal virtual void LateUpdate() { }

    protected internal virtual void Disabled() { }

    /// <summary>Called at the end of the frame in which it was destroyed, if <see cref="Created"/> was called.</summary>
    protected internal virtual void Destroyed() { }
}
