/*
 * Shows the settings popup over the village, and the language choice reached from it by a tap.
 */
using Kestova.Engine;
using Kestova.Game.Screens;

namespace Kestova.Gallery;

/// <summary>The settings over the village.</summary>
static class SettingsScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Settings", Build, 1),
        new("Language choice", Build, 1, ShowLanguages),
    ];

    public static Node Build()
    {
        // Settings receives this popup in its constructor, and both must be in the tree for the
        // language button to open it.
        var languages = new LanguagePopupInit();
        var settings = new SettingsPopupInit(languages);
        Motions.After(0.05f, settings.Show);
        return new("Village", Layout.Fill()) { Village.Build(), new Node("Popups", Layout.Fill()) { settings, languages } };
    }

    public static void ShowLanguages(HeadlessHost host)
    {
        // Finds the language row first, since "Button" alone could match another row.
        host.Tap(host.Stage.Root.Find("ui_settings_language")!.Find("Button")!);
        host.Wait(1);
    }
}
