namespace Kestova.Game.Ui;

/// <summary>Opens the popup that asks whether to leave.</summary>
public sealed class ApplicationQuitPopupInit() : PopupInstantiateAsync<UIPopupApplicationQuit>(UIPopupApplicationQuit.Build)
{
    public void Show() => GetView(static view => view.Show());
}
