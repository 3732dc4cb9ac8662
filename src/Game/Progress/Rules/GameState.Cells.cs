using System.Numerics;
using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>Finding free cells.</summary>
public sealed partial class GameState
{
    IEnumerable<Cell> AllCells => cells.OfType<Cell>();

    /// <summary>The neighbour on the side from which <paramref name="delta"/> points, if it is free; else the nearest free cell.</summary>
    /// <param name="delta">Zero to use the cell itself, if it is free.</param>
    public Cell? FindNearestFreeCell(Vector2 delta, Cell? cell)
    {
        if (cell is null)
        {
            Report("Can't FindNearestFreeCell for null cell");
            return null;
        }

        if (delta == default && cell.isEmpty) return cell;
        var beside = At(cell.coordinates + new Int2(delta.X > 0 ? -1 : 1, 0));
        var above = At(cell.coordinates + new Int2(0, delta.Y > 0 ? -1 : 1));
        var (first, second) = MathF.Abs(delta.X) > MathF.Abs(delta.Y) ? (beside, above) : (above, beside);
        if (first is { isEmpty: true }) return first;
        if (second is { isEmpty: true }) return second;

        Cell? nearest = null;
        foreach (var other in cells)
        {
            if (other is { isEmpty: true } && (nearest is null || DistanceTo(other) < DistanceTo(nearest))) nearest = other;
        }

        return nearest;

        int DistanceTo(Cell other) => cell.coordinates.DistanceTo(other.coordinates);
    }

    /// <summary>The cell to which a sold item may still return. Containers that drop items by themselves leave it free.</summary>
    public Cell? CellForUndo { get; set; }

    /// <summary>A free cell among the eight neighbours.</summary>
    public Cell? FindFreeAroundCell(Cell? cell)
    {
        if (cell is null) return null;
        for (var x = -1; x <= 1; x++)
        {
            for (var y = -1; y <= 1; y++)
            {
                if (At(cell.coordinates + new Int2(x, y)) is { isEmpty: true } neighbour && neighbour != cell && neighbour != CellForUndo) return neighbour;
            }
        }

        return null;
    }

    /// <summary>The free cell that is nearest to the board's first one.</summary>
    public Cell? GetFreeCell()
    {
        var first = AllCells.MinBy(static cell => (cell.coordinates.y, cell.coordinates.x));
        return first is null ? null : FindNearestFreeCell(default, first);
    }

    public Cell? GetCellByPos(Int2 pos) => At(pos);

    /// <summary>The cell at the coordinates, if it holds a boxed item.</summary>
    public Cell? HasBoxedItemByCoordinates(Int2 coords) => At(coords) is { item.isBoxed: true } cell ? cell : null;

    Cell? FindRoomBeside(Cell cell) => FindNearestFreeCell(new(cell.coordinates.x, cell.coordinates.y), cell);

    int CountFreeCells() => AllCells.Count(static cell => cell.isEmpty);

    bool IsInside(Int2 coordinates) => coordinates is { x: >= 0, y: >= 0 } && coordinates.x < cells.GetLength(0) && coordinates.y < cells.GetLength(1);

    Cell? At(Int2 coordinates) => IsInside(coordinates) ? cells[coordinates.x, coordinates.y] : null;
}
