using Kestova.Game.App;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Holds the popups of the settings and the question whether to quit.</summary>
public sealed class SettingsFeature : Feature
{
    readonly LanguagePopupInit languages = new();
    readonly ApplicationQuitPopupInit quit = new();

    public SettingsFeature() => Popup = new(languages);

    public SettingsPopupInit Popup { get; }

    public void Show()
    {
        EventUiFirstUsedOutsideFtue.Send(EventUiFirstUsedOutsideFtue.UiId.settings_button);
        Popup.Show();
    }

    public void AskToQuit() => quit.Show();

    protected override void Created()
    {
        AddPopup(Popup);
        AddPopup(languages);
        AddPopup(quit);
    }
}
