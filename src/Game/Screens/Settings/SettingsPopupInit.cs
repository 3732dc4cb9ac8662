using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Opens the settings.</summary>
public sealed class SettingsPopupInit(LanguagePopupInit languagePopup) : PopupInstantiateAsync<SettingsPopupView>(() => SettingsPopupView.Build(languagePopup.Show))
{
    public void Show() => GetView(static view => view.Show());
}
