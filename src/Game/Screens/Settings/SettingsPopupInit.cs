/*
 * Defers building the settings view, and with it the collecting of feature rows; without a source
 * for them, the list gets none.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Opens the settings.</summary>
public sealed class SettingsPopupInit(LanguagePopupInit languagePopup, Func<IEnumerable<Node>>? buildFeatureRows = null)
    : PopupInstantiateAsync<SettingsPopupView>(() => new("Settings", Layout.Fill())
    {
        new SettingsPopupView(languagePopup.Show, buildFeatureRows?.Invoke() ?? []),
    })
{
    public void Show() => GetView(static view => view.Show());
}
