using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Lets the player choose the language of the game.</summary>
public sealed class LanguagePopupInit() : PopupInstantiateAsync<LanguagePopupView>(LanguagePopupView.Build)
{
    public void Show() => GetView(static view => view.Show());
}
