using Kestova.Game.App;
using Kestova.Game.Audio;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>What the player can set, and what support asks for. Everything counts at once and is kept.</summary>
public sealed class SettingsPopupView : FramedPopup
{
    const float Row = 144, Spacing = 22, Height = 960, HelpHeight = 170;

    readonly Switch soundsToogleButton = new(static isOn => Turn(SoundController.SwitchSounds, isOn));
    readonly Switch musicToogleButton = new(static isOn => Turn(SoundController.SwitchMusic, isOn));
    readonly Label playerIDValue = new(Theme.Faint) { IsPlain = true, Lines = 2, Align = new(0, 0.5f) };
    readonly Picture copySign = new("📋") { Touchable = false };
    readonly Node help;
    readonly Node plate;

    public SettingsPopupView(Action showLanguages)
    {
        help = Buttons.Text(MergeLocalization.Localized("ui_settings_help"), Surfaces.Other, Layout.At(0.5f, 0, 440, 140).Move(0, 78), OpenHelp);
        help.Name = "Help";
        var content = new Node("Content")
        {
            new Node("Rows", Layout.Fill())
            {
                new Column { Spacing = Spacing, Align = new(0.5f, 1) },
                BuildRow("sound", "ui_settings_sounds", new("Switch", Layout.Size(196, 92)) { soundsToogleButton }),
                BuildRow("music", "ui_settings_music", new("Switch", Layout.Size(196, 92)) { musicToogleButton }),
                BuildRow("language", "ui_settings_language", Buttons.Text(MergeLocalization.Localized("ui_settings_language_name"), Surfaces.Other, Layout.Size(380, 108), showLanguages)),
                BuildPlayer(),
            },
            help,
            new Node("Version", Layout.Bottom(52)) { new Label(Theme.Faint, MergeLocalization.Localized("ui_settings_version_android", ApplicationValues.version)) },
        };
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_settings_header"), new(1030, Height), () => TryHide(), content);
        plate = content.Parent!;
    }

    /// <summary>None while there is no page to open.</summary>
    static Uri? HelpPage => Uri.TryCreate(FlexValues.GetString("settings_faq_url"), UriKind.Absolute, out var page) && page.Scheme is "http" or "https" ? page : null;

    public static Node Build(Action showLanguages) => new("Settings", Layout.Fill()) { new SettingsPopupView(showLanguages) };

    public override bool Show()
    {
        if (!base.Show()) return false;
        soundsToogleButton.IsOn = ProfileStorage.soundsSettings;
        musicToogleButton.IsOn = ProfileStorage.musicSettings;
        playerIDValue.Text = UserIdentifiers.userId.Replace("-", "-\u200B", StringComparison.Ordinal); // Lines may end there.
        help.Active = HelpPage is not null;
        plate.Height = help.Active ? Height + HelpHeight : Height;
        return true;
    }

    /// <summary>The bar above has nothing to do with the settings, and stays as it is.</summary>
    protected override void SetInactiveTopPanel()
    {
    }

    protected override void SetActiveTopPanel()
    {
    }

    static Node BuildRow(string picture, string name, Node control)
    {
        control.Layout = Layout.At(1, 0.5f, control.Width, control.Height).Move(-26, 2);
        return new(name, Layout.Top(Row))
        {
            new ReadingOrder(),
            new Panel(Surfaces.LightCell),
            new Node("Picture", Layout.At(0, 0.5f, 92, 92).Move(30, 0)) { new Picture(picture) },
            new Node("Name", Layout.Fill(152, 10, control.Width + 50, 10)) { new Label(Theme.Number, MergeLocalization.Localized(name)) { Align = new(0, 0.5f) } },
            control,
        };
    }

    Node BuildPlayer() => new("Player", Layout.Top(Row + 20))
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
