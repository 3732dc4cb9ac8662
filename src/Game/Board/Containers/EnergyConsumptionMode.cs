namespace Kestova.Game.Board;

/// <summary>How much energy the player puts into each tap on a container. Saves hold the numbers.</summary>
public enum EnergyConsumptionMode
{
    /// <summary>Doubling isn't offered.</summary>
    Disabled = -1,
    Undefined = 0,
    Single = 1,

    /// <summary>Twice the energy for the next better item.</summary>
    Double = 2,
}
