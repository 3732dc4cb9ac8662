namespace Kestova.Game.Ui;

/// <summary>
/// Opens a popup that is built when it is first needed, and then kept. The popup goes into this component's node; the
/// openers of all popups share one, in which the popup opened last comes to the front.
/// </summary>
public abstract class PopupInstantiateAsync<T>(Func<Node> build) : Component where T : Component
{
    /// <summary>For a popup that is alone in a node that fills the layer.</summary>
    protected PopupInstantiateAsync(Func<T> create) : this(() => new Node(typeof(T).Name, Layout.Fill()) { create() })
    {
    }

    protected bool creationInProgress { get; private set; }

    /// <summary>Null until it is first requested.</summary>
    protected T? View { get; private set; }

    /// <summary>Passes the popup to the callback, at once or when it is built. Calls made while it is being built are ignored.</summary>
    protected void GetView(Action<T> callback)
    {
        if (creationInProgress) return;
        if (View is not null)
        {
            callback(View);
            return;
        }

        creationInProgress = true;
        Stage.Views.Load(typeof(T).Name, build, Node, load =>
        {
            creationInProgress = false;
            View = load.View?.GetBelow<T>();
            if (View is null) return;
            Prepare(View);
            callback(View);
        });
    }

    /// <summary>Initializes the popup once, before it is first shown.</summary>
    protected virtual void Prepare(T view)
    {
    }
}
