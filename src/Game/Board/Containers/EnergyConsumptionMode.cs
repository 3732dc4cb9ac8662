namespace Kestova.Game.Board;

/// <summary>How much energy the player puts into each tap on a container. Saves hold the numbers.</summary>
public enum EnergyConsumptionMode
{
    /// <summary>Doubling isn't offered.</summary>
    Disabled = -1,
    Undefined = 0,
    Single = 1,

    /// <summary>A tap costs twice the energy and drops an item one level higher.</summary>
    Double = 2,
}
