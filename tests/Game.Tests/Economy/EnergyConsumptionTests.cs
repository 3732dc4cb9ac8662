using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class EnergyConsumptionTests : ContentFixture
{
    [Theory]
    [InlineData("""{"x2_toggle_lvl_from":5}""", 4, EnergyConsumptionMode.Double, EnergyConsumptionMode.Disabled, EnergyConsumptionMode.Disabled)]
    [InlineData("""{"x2_toggle_lvl_from":5}""", 5, EnergyConsumptionMode.Undefined, EnergyConsumptionMode.Single, EnergyConsumptionMode.Double)]
    [InlineData("""{"x2_toggle_lvl_from":5}""", 5, EnergyConsumptionMode.Double, EnergyConsumptionMode.Double, EnergyConsumptionMode.Single)]
    [InlineData("{}", 1, EnergyConsumptionMode.Disabled, EnergyConsumptionMode.Single, EnergyConsumptionMode.Double)]
    [InlineData(null, 9, EnergyConsumptionMode.Single, EnergyConsumptionMode.Disabled, EnergyConsumptionMode.Disabled)]
    public void TheChoiceOpensAtALevel(string? config, int level, EnergyConsumptionMode stored, EnergyConsumptionMode opened, EnergyConsumptionMode switched)
    {
        ProfileStorage.numLevels = level;
        ContainerDataStorage.EnergyConsumptionMode = stored;
        if (config is not null) Remote.Send((EnergyConsumptionController.ENERGY_TOGGLE_CONFIG_KEY, config));
        new EnergyConsumptionController().Initialize();
        Assert.Equal(opened, ContainerDataStorage.EnergyConsumptionMode);
        EnergyConsumptionController.SwitchMode();
        Assert.Equal(switched, ContainerDataStorage.EnergyConsumptionMode);
    }
}
