using System.Numerics;
using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>Where there is room on the board.</summary>
public sealed partial class GameState
{
    /// <summary>The neighbour that lies against <paramref name="delta"/>, if free; else the nearest free cell.</summary>
    public Cell? FindNearestFreeCell(Vector2 delta, Cell? cell) => throw new NotImplementedException();

    public Cell? FindFreeAroundCell(Cell? cell) => throw new NotImplementedException();

    public Cell? GetFreeCell() => throw new NotImplementedException();

    public Cell? GetCellByPos(Int2 pos) => throw new NotImplementedException();

    /// <summary>The cell there, if it holds a boxed item.</summary>
    public Cell? HasBoxedItemByCoordinates(Int2 coords) => throw new NotImplementedException();
}
