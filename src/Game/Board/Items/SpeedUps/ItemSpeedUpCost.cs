using System.Text.Json.Serialization;

namespace Kestova.Game.Board;

/// <summary>What it costs to finish an item's full wait at once: its recharge, or the opening of a chest.</summary>
public sealed record ItemSpeedUpCost(
    ItemObject? itemObject,
    int containerSpeedUpCost,
    int unlockCost,
    int containerSpeedUpCostEnergy,
    int unlockCostEnergy,
    bool useEnergyAsCurrency)
{
    /// <summary>A prohibitive price that makes a missing entry obvious.</summary>
    const int Missing = 9999;

    public ItemSpeedUpCost(ItemObject item, ItemData.ItemSpeedUpCostData data)
        : this(item, data.containerSpeedUpCost, data.unlockCost, data.containerSpeedUpCostEnergy, data.unlockCostEnergy, data.useEnergyAsCurrency) { }

    public ItemSpeedUpCost(ItemObject item, ItemsSpeedupConfig data)
        : this(item, data.containerSpeedUpCost, data.unlockCost, data.containerSpeedUpCostEnergy, data.unlockCostEnergy, data.useEnergyAsCurrency) { }

    public static ItemSpeedUpCost GetDefault() => new(null, Missing, Missing, Missing, Missing, false);
}

/// <summary>A balance set's overrides of the speed-up prices.</summary>
public sealed class ItemsSpeedupConfig
{
    [JsonPropertyName("cntr_cost")] public int containerSpeedUpCost;
    [JsonPropertyName("unlock_cost")] public int unlockCost;
    [JsonPropertyName("cntr_cost_energy")] public int containerSpeedUpCostEnergy;
    [JsonPropertyName("unlock_cost_energy")] public int unlockCostEnergy;
    [JsonPropertyName("use_energy_currency")] public bool useEnergyAsCurrency;
}
