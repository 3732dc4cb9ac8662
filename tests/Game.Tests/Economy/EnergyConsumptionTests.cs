/*
 * Checks the choice between single and double energy use, first as a stored mode and then as a
 * button beside the energy counter. EnergyConsumptionController settles the mode from the player's
 * level and the remote configuration, and SwitchMode toggles it. The mode lives in
 * ContainerDataStorage, which the controller, the popup and the bar's button share, so the tests
 * set and read it there.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class EnergyConsumptionTests : ContentFixture
{
    [Theory]
    [InlineData("""{"x2_toggle_lvl_from":5}""", 4, EnergyConsumptionMode.Double, EnergyConsumptionMode.Disabled, EnergyConsumptionMode.Disabled)]
    [InlineData("""{"x2_toggle_lvl_from":5}""", 5, EnergyConsumptionMode.Undefined, EnergyConsumptionMode.Single, EnergyConsumptionMode.Double)]
    [InlineData("""{"x2_toggle_lvl_from":5}""", 5, EnergyConsumptionMode.Double, EnergyConsumptionMode.Double, EnergyConsumptionMode.Single)]
    [InlineData("{ }", 1, EnergyConsumptionMode.Disabled, EnergyConsumptionMode.Single, EnergyConsumptionMode.Double)]
    [InlineData(null, 9, EnergyConsumptionMode.Single, EnergyConsumptionMode.Disabled, EnergyConsumptionMode.Disabled)]
    public void TheChoiceOpensAtALevel(string? config, int level, EnergyConsumptionMode stored, EnergyConsumptionMode opened, EnergyConsumptionMode switched)
    {
        ProfileStorage.numLevels = level;
        ContainerDataStorage.EnergyConsumptionMode = stored;
        // Level, stored mode and configuration have to be in place before Initialize, which
        // decides from them. Below level 5 a stored Double is overwritten with Disabled; at level
        // 5 Undefined becomes Single and a stored Double is kept. An empty object opens the choice
        // at level 1, while no configuration keeps it shut even at level 9.
        if (config is not null) Remote.Send((EnergyConsumptionController.ENERGY_TOGGLE_CONFIG_KEY, config));
        new EnergyConsumptionController().Initialize();
        Assert.Equal(opened, ContainerDataStorage.EnergyConsumptionMode);
        // Switching swaps Single and Double but leaves Disabled as it is.
        EnergyConsumptionController.SwitchMode();
        Assert.Equal(switched, ContainerDataStorage.EnergyConsumptionMode);
    }

    /// <summary>The button stands beside the energy, but only where there is something to tap.</summary>
    [Fact]
    public void ThePlayerChoosesBesideTheEnergy()
    {
        var changes = 0;
        // SwitchMode does the change itself; the second callback only counts that the popup
        // reported one.
        var popup = new EnergyConsumptionPopup(EnergyConsumptionController.SwitchMode, () => changes++);
        var bar = CurrencyBar.Build(showEnergyChoice: popup.Show);
        Stage.Root.Add(new Node("Screen")
        {
            new Canvas(new(Theme.Width, Theme.Height)),
            new Node("Popups", Layout.Fill()) { popup },
            bar.Node,
            new Node("Alerts", Layout.Fill()) { new PoppingAlerts() },
        });
        Host.Frames();
        var button = bar.Node.Find("Energy mode")!;
        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
        Assert.False(button.IsLive);
        // A mode other than Disabled is not enough: the button goes live only once the bar is laid
        // out for the game field.
        bar.UpdateLayout(isGamefield: true);
        Assert.Equal((true, "×1"), (button.IsLive, button.GetBelow<Label>()!.Text));

        Host.Tap(button);
        Host.Wait(1);
        Host.Tap(Stage.Root.Find("Switch")!);
        // The button's label follows the stored mode immediately, with no frame in between.
        Assert.Equal((EnergyConsumptionMode.Double, "×2"), (ContainerDataStorage.EnergyConsumptionMode, button.GetBelow<Label>()!.Text));
        Host.PressKey(Key.Escape);
        Host.Wait(0.3);
        // After closing, an alert is expected in the Alerts node, which is why the test screen
        // includes PoppingAlerts.
        Assert.NotNull(Stage.Root.Find("Alerts")!.GetBelow<Label>());
        Assert.Equal(1, changes);

        // Disabling the mode hides the button at once, without another call to UpdateLayout.
        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Disabled;
        Assert.False(button.IsLive);
        Assert.Empty(Errors);
    }
}
