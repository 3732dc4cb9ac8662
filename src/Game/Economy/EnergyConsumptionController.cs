/*
 * Keeps the stored energy mode Disabled until the choice is unlocked, then lets SwitchMode flip it
 * between Single and Double. Both methods share only the mode in ContainerDataStorage, so
 * SwitchMode works without an instance.
 */
using Kestova.Game.Board;
using Kestova.Game.Tutorials;
using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>Unlocks the choice between single and double energy at the configured level.</summary>
public sealed class EnergyConsumptionController
{
    public const string ENERGY_TOGGLE_CONFIG_KEY = "energy_toggle_config";

    bool isInitialized;

    /// <summary>Called each time the board is shown. A tutorial that was interrupted begins again.</summary>
    public void Initialize()
    {
        // Once unlocked, later calls skip the config and level checks and only try the tutorial.
        if (isInitialized)
        {
            FTUEEnergyConsumption.TryActivate();
            return;
        }

        // The order matters: the tutorial is tried only if the config exists and the level is
        // reached. With levelFromX2 at 5, a player at 4 gets Disabled, and isInitialized stays
        // false, so the next call checks again.
        if (FlexValues.GetObject<EnergyToggleConfig>(ENERGY_TOGGLE_CONFIG_KEY) is not { } config || ProfileStorage.numLevels < config.levelFromX2
            || !(FTUEEnergyConsumption.completed || FTUEEnergyConsumption.TryActivate()))
        {
            ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Disabled;
            return;
        }

        // A stored Single or Double is the player's own choice and is kept.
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
            // Disabled is expected here and ignored quietly, whereas Undefined ends up in the
            // logged case below.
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
