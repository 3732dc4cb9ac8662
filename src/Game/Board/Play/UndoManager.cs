using Kestova.Game.Progress;

namespace Kestova.Game.Board;

/// <summary>Sells items, and takes the last sale back.</summary>
public sealed class UndoManager(GameState gameState, GoalsController goalsController)
{
    /// <summary>What was just sold.</summary>
    public event Action<ItemData>? OnItemChanged;

    public void Save(Cell? targetCell) => throw new NotImplementedException();

    public Cell? Restore() => throw new NotImplementedException();

    public void ReleaseSavedID() => throw new NotImplementedException();
}
