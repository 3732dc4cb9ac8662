namespace Kestova.Game.Board;

/// <summary>The items that were ever received, as numbers that stay the same in every version of the game.</summary>
public sealed class ItemsHashSet
{
    public void Add(string chainType, int order) => throw new NotImplementedException();

    public bool Contains(string chainType, int order) => throw new NotImplementedException();
}
