/*
 * Opens the settings popup and checks what its controls do to the stored profile, the texts, the
 * clipboard and the pages opened outside the game. The constructor loads the text table, builds
 * the language popup that the settings popup needs, mounts both and opens the settings, so each
 * test begins with the popup on screen. A test that needs it opened anew closes it with Escape,
 * waits, and calls Open.
 */
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class SettingsPopupTests : ContentFixture
{
    readonly SettingsPopupInit settings;

    public SettingsPopupTests()
    {
        MergeLocalization.Init(LocalizationTable.Read(Pack.localizationTableDefault));
        var languages = new LanguagePopupInit();
        settings = new(languages);
        Stage.Root.Add(new Node("Screen") { new Canvas(new(Theme.Width, Theme.Height)), settings, languages });
        Open();
    }

    Node Popup => Stage.Root.Find("Settings")!;

    Node Languages => Stage.Root.Find("Languages")!;

    [Fact]
    public void SwitchesActAtOnceAndAreKept()
    {
        Host.Tap(Popup.Find("ui_settings_sounds")!.Find("Switch")!);
        Host.Tap(Popup.Find("ui_settings_music")!.Find("Switch")!);
        Assert.Equal((false, false), (ProfileStorage.soundsSettings, ProfileStorage.musicSettings));
        // Only the sounds are switched back on. The music stays off for the second half of the
        // test.
        Host.Tap(Popup.Find("ui_settings_sounds")!.Find("Switch")!);
        Assert.True(ProfileStorage.soundsSettings);

        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        // The music is switched on while the popup is closed, so its switch is right only if it is
        // set again on opening.
        SoundController.SwitchMusic(true);
        Open();
        Assert.True(Popup.Find("ui_settings_music")!.GetBelow<Switch>()!.IsOn);
    }

    [Fact]
    public void AChosenLanguageChangesAllTextsAtOnce()
    {
        Host.Tap(Popup.Find("ui_settings_language")!.Find("Button")!);
        Host.Wait(1);
        Host.Tap(Languages.Find("de")!);
        Assert.Equal("de", ProfileStorage.languageCode);
        Assert.Equal(["de"], Languages.Children.Where(static language => language.Find("Mark")!.Active).Select(static language => language.Name));
        // The texts come from the whole stage, so the settings popup below the list has to change
        // as well. Each language keeps its own name, as "日本語" shows.
        Assert.Superset(new HashSet<string>(["Optionen", "Geräusche", "Deutsch", "Sprache", "日本語"]), TextsOf(Stage.Root));
        Assert.DoesNotContain("Sounds", TextsOf(Stage.Root));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheNameOfThePlayerCanBeCopied()
    {
        Host.Tap(Popup.Find("Copy")!);
        Assert.Equal(UserIdentifiers.userId, Host.Clipboard);
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("https://help.example/faq", true)]
    public void HelpIsThereWhileItHasAPage(string page, bool isThere)
    {
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        // The address arrives while the popup is closed, so it is in force when the popup opens.
        Remote.Send(("settings_faq_url", page));
        Open();
        // The touch is made in each case. With an empty address or one that is not a web page,
        // nothing may be opened.
        Host.Tap(Popup.Find("Help")!);
        Assert.Equal(isThere ? [new(page)] : [], Host.Opened);
    }

    static HashSet<string> TextsOf(Node view) => [.. view.AllBelow<Label>().Select(static label => label.Text)];

    void Open()
    {
        settings.Show();
        // Gives the popup time to arrive before a test touches it.
        Host.Wait(1);
    }
}
