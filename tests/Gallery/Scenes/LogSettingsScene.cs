/*
 * Turns logging off for the Analytics and Configs modules and only then creates the testers' panel
 * over the village, so that the panel finds both modules silent.
 */
using Kestova.Engine;
using Kestova.Game.Core;
using Kestova.Game.Qa;
using Kestova.Game.Screens;

namespace Kestova.Gallery;

/// <summary>The testers' panel, with two modules silent.</summary>
static class LogSettingsScene
{
    public static Exhibit[] Exhibits => [new("Log settings", Build)];

    public static Node Build()
    {
        DebugEx.UpdateModuleLogging(LogModule.Analytics, false);
        DebugEx.UpdateModuleLogging(LogModule.Configs, false);
        return new("Log settings", Layout.Fill()) { Village.Build(), new Node("Panel", Layout.Fill()) { new LogSettingsUI() } };
    }
}
