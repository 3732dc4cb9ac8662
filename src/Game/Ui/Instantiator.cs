namespace Kestova.Game.Ui;

/// <summary>Builds a view when it is first asked for and hands it to everyone who has asked meanwhile. Unlike a popup, it can be released.</summary>
public sealed class Instantiator<T>(Func<Node> build, Node? parent = null) where T : Component
{
    ViewLoad? handle;
    Action<T>? onCompleted;

    public T? result => handle?.View is { Exists: true } view ? view.GetBelow<T>() : null;

    public bool inProgress => handle is { IsDone: false };

    /// <summary>Calls at once if the view exists. After a failed build the callers wait for the next request.</summary>
    public void GetResult(Action<T>? resultAction)
    {
        if (result is { } view)
        {
            resultAction?.Invoke(view);
            return;
        }

        onCompleted += resultAction;
        if (inProgress) return;
        handle?.Release();
        handle = Stage.Current.Views.Load(typeof(T).Name, build, parent, _ => Complete());
    }

    /// <summary>Destroys the view, or cancels the request and drops its callers.</summary>
    public void Release()
    {
        handle?.Release();
        (handle, onCompleted) = (null, null);
    }

    void Complete()
    {
        if (result is not { } view)
        {
            Log.Error($"Instantiation failed: {typeof(T).Name}");
            return;
        }

        var waiting = onCompleted;
        onCompleted = null;
        waiting.Raise(view);
    }
}
