using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Qa;

/// <summary>Puts the way to the testers' tools on the screen, in a program that was started for testers.</summary>
public sealed class DebugToolsInitializer : Feature
{
    Node? logSettings;

    public void Init()
    {
        if (!ApplicationValues.IsForTesters) return;
        var items = AddPopup(new PopupOpener<QAToolItemViewer>(static () => new()));
        var window = AddPopup(new PopupOpener<QAToolsWindowController>(() => new(() => items.Show(), ShowLogSettings)));
        Scene.Overlay.Add(Buttons.Text("QA", Surfaces.Close, Layout.At(0, 0.5f, 110, 84).Move(-8, -420), () => window.Show(), ButtonRole.Other));
    }

    void ShowLogSettings()
    {
        if (logSettings is null) Scene.Overlay.Add(logSettings = new("Log settings", Layout.Fill()) { new LogSettingsUI() });
        logSettings.Get<LogSettingsUI>()!.Show();
    }
}
