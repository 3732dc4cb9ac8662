/*
 * Mounts the log settings panel on a canvas and compares its switches and level buttons with the
 * logging state that DebugEx holds statically. Touches must change that state, and opening the
 * panel must read it back.
 */
using Kestova.Game.Qa;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class LogSettingsTests : GameFixture
{
    readonly Node panel = new("Panel", Layout.Fill()) { new LogSettingsUI() };

    public LogSettingsTests()
    {
        // One module starts switched off, so the first test sees a touch work both ways: Activity
        // goes from on to off, Analytics from off to on.
        DebugEx.UpdateModuleLogging(LogModule.Analytics, false);
        Stage.Root.Add(new Node("Canvas") { new Canvas(new(Theme.Width, Theme.Height)), panel });
        Host.Frames();
    }

    [Fact]
    public void ATouchSwitchesAModuleOrAll()
    {
        Host.Tap(panel.Find("Activity")!.Find("Switch")!);
        Host.Tap(panel.Find("Analytics")!.Find("Switch")!);
        Assert.Equal((false, true), (DebugEx.GetModuleLogging(LogModule.Activity), DebugEx.GetModuleLogging(LogModule.Analytics)));

        // The modules are mixed at this point. The first touch switches them all off, the second
        // all on.
        Host.Tap(panel.Find("Turn all")!);
        Assert.DoesNotContain(true, Enum.GetValues<LogModule>().Select(DebugEx.GetModuleLogging));
        Host.Tap(panel.Find("Turn all")!);
        Assert.DoesNotContain(false, Enum.GetValues<LogModule>().Select(DebugEx.GetModuleLogging));
    }

    [Fact]
    public void ATouchChoosesTheLevel()
    {
        Host.Tap(panel.Find("Warning")!);
        Assert.Equal(LogLevelEx.Warning, DebugEx.currentLogLevel);
    }

    [Fact]
    public void ShowsWhatHoldsWheneverItOpens()
    {
        // The state changes while the panel is inactive, so only Show can bring the controls up to
        // date.
        panel.Active = false;
        DebugEx.SetAllLogging(false);
        DebugEx.UpdateLogLevel(LogLevelEx.Error);
        panel.Get<LogSettingsUI>()!.Show();
        Assert.All(panel.AllBelow<Switch>(), static toggle => Assert.False(toggle.IsOn));
        Assert.Equal((int)LogLevelEx.Error, panel.GetBelow<SegmentedControl>()!.Chosen);
    }
}
