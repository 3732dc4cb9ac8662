namespace Kestova.Game.Ui;

/// <summary>Opens a popup that needs no opener class of its own. Add it to the popup layer.</summary>
public sealed class PopupOpener<T>(Func<T> create) : PopupInstantiateAsync<T>(create) where T : UIPopup
{
    /// <param name="fill">Gives the popup its data just before it opens.</param>
    public void Show(Action<T>? fill = null) => GetView(view =>
    {
        fill?.Invoke(view);
        view.Show();
    });
}
