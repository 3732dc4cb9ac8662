namespace Kestova.Game.Board;

/// <summary>A container that tells when the player lacks the energy for it, so that an offer can step in.</summary>
public interface IOutOfEnergyTrigger
{
    /// <summary>Called instead of the usual request for energy, which it gets handed.</summary>
    Action<Action>? useContainerWithoutEnergy { get; set; }

    /// <summary>Called on a tap of an empty container that could be had ready for energy, if there were enough.</summary>
    Action? selectEmptyContainerWithoutEnergy { get; set; }

    /// <summary>Called when the wait can't be ended for lack of energy.</summary>
    Action? buttonSpeedUpEnergyTrigger { get; set; }
}
