using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>Where an item comes from, and whether the player can do without it.</summary>
public sealed partial class GameState
{
    /// <summary>One container for each chain that gives the item: the best one that the player has, or the first to get.</summary>
    public List<ItemData> GetSourceContainers(ItemData goalItemObject) => throw new NotImplementedException();

    /// <summary>Whether selling it would leave the player without the best container of its chain, or a part for one.</summary>
    public bool ItIsHighestLevelContainerOrPart(ItemData? itemData) => throw new NotImplementedException();
}
