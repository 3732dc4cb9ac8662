/*
 * Offers the privacy policy and the terms, both as direct calls and as link buttons for a popup.
 * Each page passes its configured address and its built-in sections to Show, which opens the
 * browser if there is an address and a PageView otherwise.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Platform;

/// <summary>The privacy policy and the terms: the web pages that the settings name, or else the game's own.</summary>
public static class GamePages
{
    const float LinkHeight = 104, LinkSpacing = 18, RowWidth = 870;

    /// <summary>
    /// The title key is also the link's label, so the button and the page it opens share one
    /// wording.
    /// </summary>
    public static void ShowPrivacy() => Show(Outside.Services.Settings.Links.Privacy, "ui_consent_popup_privacy_button",
        new("🏡", "page_privacy_local"), new("📊", "page_privacy_statistics"), new("✋", "page_privacy_choice"));

    public static void ShowTerms() => Show(Outside.Services.Settings.Links.Terms, "ui_consent_popup_terms_button",
        new("🎈", "page_terms_free"), new("💎", "page_terms_goods"));

    public static Node PrivacyLink() => Link(MergeLocalization.Localized("ui_consent_popup_privacy_button"), ShowPrivacy);

    public static Node TermsLink() => Link(MergeLocalization.Localized("ui_consent_popup_terms_button"), ShowTerms);

    /// <summary>A quiet button for <see cref="Links"/>.</summary>
    public static Node Link(LocalizedText words, Action open) => new("Link", Layout.Size(0, LinkHeight))
    {
        new Panel(Surfaces.Card),
        new Button(open),
        new Node("Words", Layout.Fill(14, 6, 14, 16)) { new Label(Theme.Small, words) { Touchable = false } },
    };

    /// <summary>A row of a popup whose width the links share.</summary>
    public static Node Links(params Node[] links)
    {
        var row = new Node("Links", Layout.Top(LinkHeight)) { new Row { Spacing = LinkSpacing } };
        foreach (var link in links)
        {
            // Adding one spacing before dividing makes up for the last link having none after it:
            // two links get 888 / 2 - 18 = 426 each, and 426 + 18 + 426 fills 870. A lone link is
            // also 426 wide, because the divisor is at least 2.
            link.Width = (RowWidth + LinkSpacing) / Math.Max(2, links.Length) - LinkSpacing;
            row.Add(link);
        }

        return row;
    }

    static void Show(Uri? address, string titleKey, params PageSection[] sections)
    {
        // A null address means that the settings name no page, so the built-in sections are shown
        // in the game.
        if (address is null) PageView.Show(titleKey, sections);
        else WebLinks.Open(address);
    }
}
