using Kestova.Game.Social;
using Kestova.Game.Teams;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Screens;

/// <summary>Holds the popups of the settings and the question whether to quit.</summary>
public sealed class SettingsFeature : Feature
{
    readonly LanguagePopupInit languages = new();
    readonly ApplicationQuitPopupInit quit = new();

    public SettingsFeature() => Popup = new(languages, BuildFeatureRows);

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

    /// <summary>One line for each feature, from top to bottom. It runs when the settings are first opened.</summary>
    IEnumerable<Node> BuildFeatureRows() =>
    [
        .. PurchaseSettingsRows.Build(),
        .. Scene.Get<SocialController>().BuildSettingsRows(),
        .. Scene.Get<AccountFeature>().BuildSettingsRows(),
    ];
}
