namespace Kestova.Game.Board;

/// <summary>Gives each thing exactly as often as content wants, counted over all containers of its code.</summary>
public sealed class ItemFiniteContainerPredictable : ItemFiniteContainer
{
}
