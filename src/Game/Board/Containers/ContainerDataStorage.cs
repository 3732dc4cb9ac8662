/*
 * Keeps charges per container id and one energy mode for all containers in DataStorage. The mode
 * is cached after its first read, while charges are fetched from storage on each call.
 */
using System.Globalization;

namespace Kestova.Game.Board;

/// <summary>Keeps what is left in each container of the player's fields, and how much energy a tap takes.</summary>
public static class ContainerDataStorage
{
    const string CONTAINER_RUNTIME_CHARGE_DATA = "ProfileStorage_containerCapacity";
    const string CONTAINER_ENERGY_CONSUMPTION_MODE = "ContainerDataStorage_energyConsumptionMode";

    /// <summary>
    /// Null means not read yet; the getter then loads it.
    /// </summary>
    static EnergyConsumptionMode? energyConsumptionMode;

    public static event Action<EnergyConsumptionMode>? onEnergyConsumptionModeChanged;

    public static EnergyConsumptionMode EnergyConsumptionMode
    {
        get => energyConsumptionMode ??= (EnergyConsumptionMode)DataStorage.GetInt(CONTAINER_ENERGY_CONSUMPTION_MODE, deviceSpecific: true, 0);
        set
        {
            // The cache and the storage are updated before the event, so a listener that reads the
            // property gets the new value.
            energyConsumptionMode = value;
            DataStorage.SetInt(CONTAINER_ENERGY_CONSUMPTION_MODE, (int)value, deviceSpecific: true);
            onEnergyConsumptionModeChanged.Raise(value);
        }
    }

    /// <summary>The container's remaining charges; null if it has never been used.</summary>
    public static ChargeData? GetContainerCharges(int id) =>
        DataStorage.GetObject<ChargeData>(KeyOf(id), JsonUtil.SerializerMode.Fast, deviceSpecific: false);

    public static void SetContainerCharges(int id, ChargeData? data) =>
        DataStorage.SetString(KeyOf(id), data is null ? null : JsonUtil.Serialize(data, JsonUtil.SerializerMode.Fast), deviceSpecific: false);

    public static void RemoveContainerChargeData(int id) => DataStorage.DeleteKey(KeyOf(id));

    /// <summary>
    /// Drops the listeners and the cached mode but not the stored values, so the next read loads
    /// the mode again.
    /// </summary>
    internal static void ResetAll()
    {
        onEnergyConsumptionModeChanged = null;
        energyConsumptionMode = null;
    }

    /// <summary>
    /// Id 42 gives "ProfileStorage_containerCapacity42"; with another prefix, charges already saved
    /// would no longer be found.
    /// </summary>
    static string KeyOf(int id) => string.Create(CultureInfo.InvariantCulture, $"{CONTAINER_RUNTIME_CHARGE_DATA}{id}");
}
