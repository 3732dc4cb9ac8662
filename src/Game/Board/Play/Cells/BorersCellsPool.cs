namespace Kestova.Game.Board;

/// <summary>Keeps the cells from one field to the next.</summary>
public sealed class BorersCellsPool : Component
{
    /// <summary>As many as the usual field has.</summary>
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
