using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Platform;

/// <summary>Asks whether the game may keep statistics. Either answer leads to the same game; the back key gives none.</summary>
public sealed class UIConsentPopup : StandaloneDialog
{
    UIConsentPopup(bool silent) => Frame = PopupFrame.Column(
        MergeLocalization.Localized("ui_consent_popup_title"),
        close: null,
        PopupParts.Picture("hedgehog happy", 300),
        PopupParts.Heading(MergeLocalization.Localized("ui_consent_popup_question")),
        PopupParts.Text(MergeLocalization.Localized("ui_consent_popup_body")),
        GamePages.Links(GamePages.TermsLink(), GamePages.PrivacyLink()),
        PopupParts.Pair(
            PopupParts.Dismiss(MergeLocalization.Localized("ui_consent_popup_decline_button"), Decline),
            PopupParts.Continue(MergeLocalization.Localized("ui_consent_popup_accept_button"), () => Accept(silent))));

    /// <param name="silent">Whether an acceptance goes unreported.</param>
    public static Node Build(bool silent) => Build("Consent", new UIConsentPopup(silent));

    public override bool HandleBack() => true;

    void Accept(bool silent) => Close(() => GDPR.ForcedAccept(silent, GDPR.consentPlatform));

    void Decline() => Close(static () => GDPR.Decline(GDPR.consentPlatform));
}
