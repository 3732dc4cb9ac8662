namespace Kestova.Engine;

/// <summary>The views that are built on demand, each under its address.</summary>
public sealed class Views(Stage stage)
{
    readonly Dictionary<string, Func<Node>> builders = [];

    public void Add(string address, Func<Node> build) => builders[address] = build;

    public bool Has(string address) => builders.ContainsKey(address);

    /// <summary>
    /// Builds a view and adds it to a parent or to the stage's root. It always completes on the next frame, so the caller can
    /// finish its setup first.
    /// </summary>
    public ViewLoad Load(string address, Node? parent = null, Action<ViewLoad>? done = null) =>
        Load(address, () => Build(address), parent, done);

    /// <summary>The same for a view that has no address; its name is for the log.</summary>
    public ViewLoad Load(string name, Func<Node> build, Node? parent, Action<ViewLoad>? done)
    {
        var load = new ViewLoad(name);
        stage.Routines.Start(Run(load, build, parent ?? stage.Root, done));
        return load;
    }

    Node Build(string address) =>
        builders.TryGetValue(address, out var build) ? build() : throw new KeyNotFoundException("Nothing is known under this address.");

    static IEnumerator<Wait> Run(ViewLoad load, Func<Node> build, Node parent, Action<ViewLoad>? done)
    {
        yield return Wait.NextFrame;
        if (load.IsReleased) yield break;
        try
        {
            if (!parent.Exists) throw new InvalidOperationException($"Its parent '{parent.Name}' is gone.");
            var view = build();
            parent.Add(view);
            load.View = view;
        }
        catch (Exception exception)
        {
            Log.Error($"The view '{load.Address}' can't be shown", exception);
        }

        load.IsDone = true;
        done?.Invoke(load);
    }
}

/// <summary>A request for a view. When it is done, <see cref="View"/> is null if it failed.</summary>
public sealed class ViewLoad(string address)
{
    public string Address { get; } = address;

    public bool IsDone { get; internal set; }

    public Node? View { get; internal set; }

    internal bool IsReleased { get; private set; }

    /// <summary>Destroys the view, or cancels the load if it is still pending; the callback is then not invoked.</summary>
    public void Release()
    {
        IsReleased = true;
        View?.Destroy();
        View = null;
    }
}
