namespace Kestova.Game.Board;

/// <summary>A pool of cells that are reused across fields.</summary>
public sealed class BorersCellsPool : Component
{
    /// <summary>The number of cells in a standard field.</summary>
    const int startCellsPool = 63;

    readonly Queue<Cell> free = new();

    /// <summary>Builds the first cells.</summary>
    public void Init()
    {
        while (free.Count < startCellsPool) ReturnCellToQueue(Create());
    }

    public Cell GetCell()
    {
        var cell = free.TryDequeue(out var waiting) ? waiting : Create();
        cell.Node.Active = true;
        cell.SetInteractable(true);
        cell.SetSelectable(true);
        return cell;
    }

    public void ReturnCellToQueue(Cell cell)
    {
        cell.Node.Active = false;
        free.Enqueue(cell);
    }

    Cell Create()
    {
        var cell = Cell.Build(GameBoardConstructor.CELL_SIZE_INITIAL);
        Node.Add(cell.Node);
        return cell;
    }
}
