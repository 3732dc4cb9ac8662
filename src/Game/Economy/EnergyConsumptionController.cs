using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Economy;

/// <summary>Opens the choice between single and doubled energy to players who have come far enough.</summary>
public sealed class EnergyConsumptionController
{
    public const string ENERGY_TOGGLE_CONFIG_KEY = "energy_toggle_config";

    bool isInitialized;

    /// <summary>Comes each time the board is shown, until the choice is open.</summary>
    public void Initialize()
    {
        if (isInitialized) return;
        if (FlexValues.GetObject<EnergyToggleConfig>(ENERGY_TOGGLE_CONFIG_KEY) is not { } config || ProfileStorage.numLevels < config.levelFromX2
            || !(FTUEEnergyConsumption.completed || FTUEEnergyConsumption.TryActivate()))
        {
            ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Disabled;
            return;
        }

        if (ContainerDataStorage.EnergyConsumptionMode is EnergyConsumptionMode.Undefined or EnergyConsumptionMode.Disabled)
        {
            ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
        }

        EventToggleChangedSender.PasteVeryFirstLaunchValues();
        isInitialized = true;
    }

    public static void SwitchMode()
    {
        switch (ContainerDataStorage.EnergyConsumptionMode)
        {
            case EnergyConsumptionMode.Disabled:
                break;
            case EnergyConsumptionMode.Single:
                ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Double;
                break;
            case EnergyConsumptionMode.Double:
                ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
                break;
            case var mode:
                Log.Error(new InfoException($"Unexpected EnergyConsumptionMode: {mode}"));
                break;
        }
    }
}
