namespace Kestova.Engine;

/// <summary>Builds views on demand.</summary>
public sealed class Views(Stage stage)
{
    /// <summary>
    /// Builds a view and adds it to a parent or to the stage's root. It always completes on the next frame, so the caller can
    /// finish its setup first.
    /// </summary>
    /// <param name="name">The view's name in the log.</param>
    public ViewLoad Load(string name, Func<Node> build, Node? parent, Action<ViewLoad>? done)
    {
        var load = new ViewLoad();
        stage.Routines.Start(Run(load, name, build, parent ?? stage.Root, done));
        return load;
    }

    static IEnumerator<Wait> Run(ViewLoad load, string name, Func<Node> build, Node parent, Action<ViewLoad>? done)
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
            Log.Error($"The view '{name}' can't be shown", exception);
        }

        load.IsDone = true;
        done?.Invoke(load);
    }
}

/// <summary>A request for a view. When it is done, <see cref="View"/> is null if it failed.</summary>
public sealed class ViewLoad
{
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
