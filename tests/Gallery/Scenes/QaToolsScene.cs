/*
 * Shows the log settings, the QA window and the item viewer, each over the village.
 */
using Kestova.Engine;
using Kestova.Game.Core;
using Kestova.Game.Qa;
using Kestova.Game.Screens;

namespace Kestova.Gallery;

/// <summary>The testers' tools.</summary>
static class QaToolsScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Log settings", Build),
        new("QA tools", static () => Exhibit.OverVillage(new QAToolsWindowController(static () => { }, static () => { })), 1),
        new("QA items", static () => Exhibit.OverVillage(new QAToolItemViewer()), 1),
    ];

    static Node Build()
    {
        // Logging is switched off for two modules before the panel is created, so that it opens
        // with modules that are off.
        DebugEx.UpdateModuleLogging(LogModule.Analytics, false);
        DebugEx.UpdateModuleLogging(LogModule.Configs, false);
        return new("Log settings", Layout.Fill()) { Village.Build(), new Node("Panel", Layout.Fill()) { new LogSettingsUI() } };
    }
}
