namespace Kestova.Game.Ui;

/// <summary>
/// Opens a popup that is built when it is first needed, and then kept. The popup goes into this component's node; the
/// openers of all popups share one, in which the popup opened last comes to the front.
/// </summary>
public abstract class PopupInstantiateAsync<T>(Func<Node> build) : Component where T : Component
{
    T? view;
    bool creationInProgress;

    /// <summary>Hands over the popup at once or when it is built. Who asks while it is being built is not heard.</summary>
    protected void GetView(Action<T> callback)
    {
        if (creationInProgress) return;
        if (view is not null)
        {
            callback(view);
            return;
        }

        creationInProgress = true;
        Stage.Views.Add(typeof(T).Name, build);
        Stage.Views.Load(typeof(T).Name, Node, load =>
        {
            creationInProgress = false;
            view = load.View?.GetBelow<T>();
            if (view is not null) callback(view);
        });
    }
}
