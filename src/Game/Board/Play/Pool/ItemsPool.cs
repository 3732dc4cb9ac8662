namespace Kestova.Game.Board;

/// <summary>Keeps item views ready, so that none has to be built while the player plays.</summary>
public sealed class ItemsPool : Component
{
    public void Init() => throw new NotImplementedException();

    /// <summary>A fresh view of that kind under the given node; none for a kind that doesn't exist.</summary>
    public Item? GetItem(ItemType itemType, Node container) => throw new NotImplementedException();
}
