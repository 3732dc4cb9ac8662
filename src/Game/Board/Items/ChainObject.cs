namespace Kestova.Game.Board;

/// <summary>The items that merge into one another, in order.</summary>
public sealed class ChainObject
{
    public string chainName { get; init; } = "";

    public ItemObject[] currentItems { get; private set; } = [];
}
