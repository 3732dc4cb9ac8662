namespace Kestova.Game.Board;

/// <summary>A container that reports a lack of energy, so that an offer can be shown.</summary>
public interface IOutOfEnergyTrigger
{
    /// <summary>Called instead of the usual energy request, which is passed as the argument.</summary>
    Action<Action>? useContainerWithoutEnergy { get; set; }

    /// <summary>Called when an empty container is tapped and the player can't afford its energy speed-up.</summary>
    Action? selectEmptyContainerWithoutEnergy { get; set; }

    /// <summary>Called when the player lacks the energy for a speed-up.</summary>
    Action? buttonSpeedUpEnergyTrigger { get; set; }
}
