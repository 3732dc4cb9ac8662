/*
 * Drives the Started, Update and LateUpdate callbacks of running components. A node calls Add when
 * it enables a component and Remove when it disables it, and the two must pair up. Both passes
 * first drain the shared queue of unstarted components, then run their own list, so Started
 * precedes a component's first update.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Kestova.Engine;

/// <summary>The components that receive per-frame callbacks, detected by the methods that their types override.</summary>
sealed class ComponentCallbacks
{
    static readonly ConcurrentDictionary<Type, (bool Update, bool Late)> overrides = [];

    readonly Queue<Component> pending = new();
    readonly UpdateList updating = new(static component => component.Update(), nameof(Component.Update));
    readonly UpdateList late = new(static component => component.LateUpdate(), nameof(Component.LateUpdate));

    public void Add(Component component)
    {
        var takes = OverridesOf(component);
        // Disabling and re-enabling before the first pass queues a component twice; StartPending
        // skips the second entry.
        if (!component.WasStarted) pending.Enqueue(component);
        if (takes.Update) updating.Add(component);
        if (takes.Late) late.Add(component);
    }

    public void Remove(Component component)
    {
        var takes = OverridesOf(component);
        if (takes.Update) updating.Remove(component);
        if (takes.Late) late.Remove(component);
    }

    public void Update()
    {
        StartPending();
        updating.Run();
    }

    public void LateUpdate()
    {
        // Components enabled during the updates are already in the late list, so they have to be
        // started here.
        StartPending();
        late.Run();
    }

    /// <summary>Invokes one callback of a component; an exception is logged and not rethrown.</summary>
    public static void Call(Component component, Action<Component> callback, string name)
    {
        try
        {
            callback(component);
        }
        catch (Exception exception)
        {
            Log.Error($"{name} of {component.GetType().Name} on '{component.Node.Path}' failed", exception);
        }
    }

    void StartPending()
    {
        while (pending.TryDequeue(out var component))
        {
            // One disabled while waiting is dropped here; Add queues it again when it is next
            // enabled.
            if (!component.IsRunning || component.WasStarted) continue;
            // Set before the call, so a Started that throws is not repeated.
            component.WasStarted = true;
            Call(component, static c => c.Started(), nameof(Component.Started));
        }
    }

    static (bool Update, bool Late) OverridesOf(Component component) =>
        overrides.GetOrAdd(component.GetType(), static type => (Has(type, nameof(Component.Update)), Has(type, nameof(Component.LateUpdate))));

    /// <summary>
    /// Reflection finds the most derived parameterless method, which Component itself declares only
    /// if nothing overrides it.
    /// </summary>
    static bool Has(Type type, string callback) =>
        type.GetMethod(callback, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);

    /// <summary>A list that can be changed while it is iterated; added components run from the next pass on.</summary>
    sealed class UpdateList(Action<Component> callback, string name)
    {
        readonly List<Component?> members = [];
        bool hasHoles;

        public void Add(Component component) => members.Add(component);

        public void Remove(Component component)
        {
            // Leaves a hole so that indices stay valid during a pass: if A removes B from [A, B,
            // C], C stays at 2 and still runs.
            members[members.IndexOf(component)] = null;
            hasHoles = true;
        }

        public void Run()
        {
            for (int i = 0, count = members.Count; i < count; i++)
            {
                if (members[i] is { } member) Call(member, callback, name);
            }

            if (!hasHoles) return;
            members.RemoveAll(static member => member is null);
            hasHoles = false;
        }
    }
}
