using Kestova.Game.Audio;
using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Game.Board;

/// <summary>Checks and spends the energy for container taps.</summary>
public static class ContainerEnergy
{
    public static bool IsEnough(int cost) => CurrencyManager.instance.endlessEnergySystem.isActive || ProfileStorage.numEnergy >= cost;

    /// <summary>Opens the energy purchase, unless an offer replaces it.</summary>
    public static void Request(IOutOfEnergyTrigger container)
    {
        Haptic.Play(Haptic.HapticType.Warning);
        if (container.useContainerWithoutEnergy is { } offer) offer(Request);
        else Request();
    }

    /// <summary>Takes the energy for one item. When energy is endless, it is only counted.</summary>
    public static void PayForDrop(int cost) =>
        Spend(cost, new(
            EnumNotEnoughTrigger.drop_from_container,
            EnumCurrencySink.GF_SpawnFromContainer,
            EnumCurrencySink.Q_SpawnFromContainer,
            EnumCurrencySink.W_SpawnFromContainer));

    public static void PayForSpeedUp(int cost) =>
        Spend(cost, new(
            EnumNotEnoughTrigger.speedup_container,
            EnumCurrencySink.GF_SpeedUpContainer,
            EnumCurrencySink.Q_SpeedUpContainer,
            EnumCurrencySink.W_SpeedUpContainer));

    static void Request() => CurrencyManager.instance.energySystem.EnergyRequest();

    static void Spend(int cost, CurrencySinkDataContainer sink) =>
        CurrencyManager.instance.energySystem.SpendEnergy(cost, GameplayInterfaceManager.state, GameplayInterfaceManager.currentFieldGroup, sink);
}
