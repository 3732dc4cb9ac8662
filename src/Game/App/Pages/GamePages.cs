using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>The privacy policy and the terms: the web pages that the settings name, or else the game's own.</summary>
public static class GamePages
{
    const float LinkHeight = 104;

    public static void ShowPrivacy() => Show(Outside.Services.Settings.Links.Privacy, "ui_consent_popup_privacy_button",
        new("🏡", "page_privacy_local"), new("📊", "page_privacy_statistics"), new("✋", "page_privacy_choice"));

    public static void ShowTerms() => Show(Outside.Services.Settings.Links.Terms, "ui_consent_popup_terms_button",
        new("🎈", "page_terms_free"), new("💎", "page_terms_goods"));

    /// <summary>A row of a popup with a small button for each of the two.</summary>
    public static Node Links() => new("Links", Layout.Top(LinkHeight))
    {
        new Row { Spacing = 28 },
        Link("ui_consent_popup_terms_button", ShowTerms),
        Link("ui_consent_popup_privacy_button", ShowPrivacy),
    };

    static Node Link(string key, Action open) => new(key, Layout.Size(410, LinkHeight))
    {
        new Panel(Surfaces.Card),
        new Button(open),
        new Node("Words", Layout.Fill(20, 6, 20, 16)) { new Label(Theme.Body, MergeLocalization.Localized(key)) { Touchable = false } },
    };

    static void Show(Uri? address, string titleKey, params PageSection[] sections)
    {
        if (address is null) PageView.Show(titleKey, sections);
        else WebLinks.Open(address);
    }
}
