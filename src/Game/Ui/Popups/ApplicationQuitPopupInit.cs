namespace Kestova.Game.Ui;

/// <summary>Opens the popup that asks whether to leave.</summary>
public sealed class ApplicationQuitPopupInit() : PopupInstantiateAsync<UIPopupApplicationQuit>(static () => new UIPopupApplicationQuit())
{
    public void Show() => GetView(static view => view.Show());
}
