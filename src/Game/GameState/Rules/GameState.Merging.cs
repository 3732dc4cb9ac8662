using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>What happens when an item is dropped on a cell: it is placed, merged or swapped.</summary>
public sealed partial class GameState
{
    /// <summary>True when the drop did something.</summary>
    public bool TryMerge(Cell? targetCell, Item? draggedItem) => throw new NotImplementedException();
}
