namespace Kestova.Game.Board;

/// <summary>Gives each thing exactly as often as content wants.</summary>
public sealed class ItemChargeableContainerPredictable : ItemChargeableContainer
{
}
