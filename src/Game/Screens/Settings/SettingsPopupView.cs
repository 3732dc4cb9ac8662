/*
 * Builds its rows once in the constructor and refills their values each time Show succeeds,
 * because the sound, music, vibration and consent states live outside the popup. A switch passes
 * its new state through ApplySetting to the method that carries it out. The statistics switch also
 * follows consent changes while the popup is enabled. The player row shows the user id and copies
 * it to the clipboard.
 */
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Mail;
using Kestova.Game.Platform;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Screens;

/// <summary>The settings popup, which also shows the details that support asks for. Changes apply and are saved at once.</summary>
public sealed class SettingsPopupView : FramedPopup
{
    const float BarRoom = 125;

    readonly Switch soundsToogleButton = new(static isOn => ApplySetting(SoundController.SwitchSounds, isOn));
    readonly Switch musicToogleButton = new(static isOn => ApplySetting(SoundController.SwitchMusic, isOn));
    readonly Switch hapticToggleButton = new(static isOn => ApplySetting(SwitchVibration, isOn));
    readonly Switch statistics = new(static isOn => ApplySetting(SwitchStatistics, isOn));
    readonly Label playerIDValue = new(Theme.Faint) { IsPlain = true, Lines = 2, Align = new(0, 0.5f) };
    /// <summary>
    /// Lies over the copy button, so it must not take the touch meant for that button.
    /// </summary>
    readonly Picture copySign = new("📋") { Touchable = false };

    /// <param name="featureRows">What features add below the game's own rows.</param>
    public SettingsPopupView(Action showLanguages, IEnumerable<Node> featureRows)
    {
        var language = Buttons.Text(MergeLocalization.Localized("ui_settings_language_name"), Surfaces.Other, Layout.Size(380, 108), showLanguages);
        List<Node> rows = [SwitchRow("sound", "ui_settings_sounds", soundsToogleButton)];
        rows.Add(SwitchRow("music", "ui_settings_music", musicToogleButton));
        // A device without haptics gets no row, though the switch itself exists and Show still
        // sets it.
        if (Haptic.isSupported) rows.Add(SwitchRow("📳", "ui_settings_vibration", hapticToggleButton));
        rows.Add(SettingsRow.Build("language", "ui_settings_language", language));
        rows.Add(SwitchRow("📊", "ui_settings_statistics", statistics));
        rows.Add(BuildPlayer());
        rows.AddRange(featureRows);
        // The pattern needs at least one link, so a row without content is never added. ToArray
        // runs the iterator once for both the check and the row.
        if (OptionalLinks().ToArray() is [_, ..] links) rows.Add(GamePages.Links(links));

        var help = GamePages.Link(MergeLocalization.Localized("ui_settings_help"), HelpshiftHelper.OpenFaq);
        help.Name = "Help";
        Frame = PopupFrame.Column(
            MergeLocalization.Localized("ui_settings_header"),
            Dismiss,
            ScrollingRows.Build(rows),
            GamePages.Links(help, GamePages.TermsLink(), GamePages.PrivacyLink()),
            PopupParts.Text(new Label(Theme.Faint, MergeLocalization.Localized("ui_settings_version_android", ApplicationValues.version))));

        // With all its rows it would reach under the currency bar.
        Frame.Find("Plate")!.Position = new(0, -BarRoom);
    }

    public override bool Show()
    {
        // When the base doesn't open the popup, the controls stay as they were and the caller gets
        // false.
        if (!base.Show()) return false;
        soundsToogleButton.IsOn = ProfileStorage.soundsSettings;
        musicToogleButton.IsOn = ProfileStorage.musicSettings;
        playerIDValue.Text = UserIdentifiers.userId.Replace("-", "-\u200B", StringComparison.Ordinal); // Allows line breaks after hyphens.
        hapticToggleButton.IsOn = Haptic.enabled;
        // Consent changes made while the popup was disabled didn't reach the switch, so the state
        // is read anew.
        UpdateStatistics(GDPR.state);
        return true;
    }

    /// <summary>
    /// Disabled must remove this same handler, or the static event would keep the popup referenced
    /// and go on calling it.
    /// </summary>
    protected override void Enabled() => GDPR.onConsentStateChanged += UpdateStatistics;

    protected override void Disabled() => GDPR.onConsentStateChanged -= UpdateStatistics;

    /// <summary>The settings popup doesn't dim the currency bar.</summary>
    protected override void SetInactiveTopPanel()
    {
    }

    protected override void SetActiveTopPanel()
    {
    }

    static Node SwitchRow(string picture, string key, Switch control) =>
        SettingsRow.Build(picture, key, new("Switch", Layout.Size(196, 92)) { control });

    /// <summary>Those that remote values give something to open.</summary>
    static IEnumerable<Node> OptionalLinks()
    {
        // The value "none" switches the link off; another id, such as "42", is captured in odds
        // and opened by the link.
        if (FlexValues.GetString("drop_probabilities_helpshift_faq_id") is not ("" or "none") and var odds)
        {
            yield return GamePages.Link(MergeLocalization.Localized("page_help_chests_title"), () => HelpshiftHelper.ShowHelp(odds));
        }

        if (SocialMediaLinksOpener.HasInstagram) yield return GamePages.Link("Instagram", SocialMediaLinksOpener.OpenInstagram);
        if (SocialMediaLinksOpener.HasFacebook) yield return GamePages.Link("Facebook", static () => SocialMediaLinksOpener.OpenFacebook(null));
    }

    static void SwitchVibration(bool isOn)
    {
        if (isOn) Haptic.Enable();
        else Haptic.Disable();
    }

    static void SwitchStatistics(bool isOn)
    {
        if (isOn) GDPR.ForcedAccept(silent: false, GDPR.consentPlatform);
        else GDPR.Decline(GDPR.consentPlatform);
    }

    /// <summary>The sign-in may also ask for consent.</summary>
    void UpdateStatistics(GDPR.State state) => statistics.IsOn = state is GDPR.State.Accepted;

    /// <summary>
    /// The id's right inset of 170 leaves room for the copy button at that edge.
    /// </summary>
    Node BuildPlayer() => new("Player", Layout.Top(SettingsRow.Height + 20))
    {
        new ReadingOrder(),
        new Panel(Surfaces.LightCell),
        new Node("Title", Layout.Top(56, 34).Move(0, -10))
        {
            new Label(Theme.Small, MergeLocalization.Localized("ui_settings_player_id", "")) { Align = new(0, 0.5f) },
        },
        new Node("Id", Layout.Fill(34, 60, 170, 10)) { playerIDValue },
        new Node("Copy", Layout.At(1, 0.5f, 116, 116).Move(-26, 0))
        {
            new Panel(Surfaces.Other),
            new Button(Copy),
            new Node("Sign", Layout.Fill(18, 14, 18, 26)) { copySign },
        },
    };

    static void ApplySetting(Action<bool> setting, bool isOn)
    {
        // The click is requested before the setting changes, so a press that switches sounds off
        // asks for its click while they are still on.
        SoundController.PlaySound(Tracks.SoftClick);
        setting(isOn);
    }

    /// <summary>The button confirms the copy, since the clipboard is invisible.</summary>
    void Copy()
    {
        // Takes the id from its source, not from the label, whose text has a zero-width space
        // after each hyphen that would end up in the pasted id.
        Stage.Application.Device.Clipboard = UserIdentifiers.userId;
        SoundController.PlaySound(Tracks.Confirm);
        copySign.Sprite = Stage.Pictures["check"];
        Motions.After(1.5f, () => copySign.Sprite = Stage.Pictures["📋"]);
    }
}
