using Kestova.Game.App;
using Kestova.Game.Audio;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>What the player can set, and what support asks for. Everything counts at once and is kept.</summary>
public sealed class SettingsPopupView : FramedPopup
{
    readonly Switch soundsToogleButton = new(static isOn => Turn(SoundController.SwitchSounds, isOn));
    readonly Switch musicToogleButton = new(static isOn => Turn(SoundController.SwitchMusic, isOn));
    readonly Label playerIDValue = new(Theme.Faint) { IsPlain = true, Lines = 2, Align = new(0, 0.5f) };
    readonly Picture copySign = new("📋") { Touchable = false };
    readonly Node help;

    /// <param name="featureRows">What features add below the game's own rows.</param>
    public SettingsPopupView(Action showLanguages, IEnumerable<Node> featureRows)
    {
        help = Buttons.Text(MergeLocalization.Localized("ui_settings_help"), Surfaces.Other, Layout.Size(440, 120), OpenHelp);
        help.Name = "Help";
        var language = Buttons.Text(MergeLocalization.Localized("ui_settings_language_name"), Surfaces.Other, Layout.Size(380, 108), showLanguages);
        Frame = PopupFrame.Column(MergeLocalization.Localized("ui_settings_header"), Dismiss,
        [
            SettingsRow.Build("sound", "ui_settings_sounds", new("Switch", Layout.Size(196, 92)) { soundsToogleButton }),
            SettingsRow.Build("music", "ui_settings_music", new("Switch", Layout.Size(196, 92)) { musicToogleButton }),
            SettingsRow.Build("language", "ui_settings_language", language),
            BuildPlayer(),
            .. featureRows,
            help,
            PopupParts.Text(new Label(Theme.Faint, MergeLocalization.Localized("ui_settings_version_android", ApplicationValues.version))),
        ]);
    }

    /// <summary>None while there is no page to open.</summary>
    static Uri? HelpPage => Uri.TryCreate(FlexValues.GetString("settings_faq_url"), UriKind.Absolute, out var page) && page.Scheme is "http" or "https" ? page : null;

    public override bool Show()
    {
        if (!base.Show()) return false;
        soundsToogleButton.IsOn = ProfileStorage.soundsSettings;
        musicToogleButton.IsOn = ProfileStorage.musicSettings;
        playerIDValue.Text = UserIdentifiers.userId.Replace("-", "-\u200B", StringComparison.Ordinal); // Lines may end there.
        help.Active = HelpPage is not null;
        return true;
    }

    /// <summary>The bar above has nothing to do with the settings, and stays as it is.</summary>
    protected override void SetInactiveTopPanel()
    {
    }

    protected override void SetActiveTopPanel()
    {
    }

    Node BuildPlayer() => new("Player", Layout.Top(SettingsRow.Height + 20))
    {
        new ReadingOrder(),
        new Panel(Surfaces.LightCell),
        new Node("Title", Layout.Top(56, 34).Move(0, -10)) { new Label(Theme.Small, MergeLocalization.Localized("ui_settings_player_id", "")) { Align = new(0, 0.5f) } },
        new Node("Id", Layout.Fill(34, 60, 170, 10)) { playerIDValue },
        new Node("Copy", Layout.At(1, 0.5f, 116, 116).Move(-26, 0))
        {
            new Panel(Surfaces.Other),
            new Button(Copy),
            new Node("Sign", Layout.Fill(18, 14, 18, 26)) { copySign },
        },
    };

    static void Turn(Action<bool> setting, bool isOn)
    {
        SoundController.PlaySound(Tracks.SoftClick);
        setting(isOn);
    }

    /// <summary>The button confirms the copy, since the clipboard is invisible.</summary>
    void Copy()
    {
        Stage.Application.Device.Clipboard = UserIdentifiers.userId;
        SoundController.PlaySound(Tracks.Confirm);
        copySign.Sprite = Stage.Pictures["check"];
        Motions.After(1.5f, () => copySign.Sprite = Stage.Pictures["📋"]);
    }

    void OpenHelp()
    {
        if (HelpPage is not { } page) return;
        Stage.Application.Device.Open(page);
        AnalyticsHub.SendEvent("faq_opened", new Dictionary<string, object>());
        SoundController.PlaySound(Tracks.Confirm);
    }
}
