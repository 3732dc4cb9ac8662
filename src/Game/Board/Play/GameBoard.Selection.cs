namespace Kestova.Game.Board;

/// <summary>Item selection, and the limits that tutorials put on it.</summary>
public sealed partial class GameBoard
{
    /// <summary>The item whose information is shown.</summary>
    Item? previousSelectedItem;

    public Int2 selectedCellCoordinates { get; private set; }

    public void SelectCell(Cell cell)
    {
        FakeSelect(cell);
        selectedCellCoordinates = cell.coordinates;
    }

    /// <summary>Selects a cell's item without a tap.</summary>
    public void FakeSelect(Cell? cell)
    {
        if (cell is null) return;
        ShowFrame(cell);
        ShowInformation(cell.item);
    }

    /// <param name="resetItem">Whether to release the held item too.</param>
    public void HideSelection(bool resetItem)
    {
        if (resetItem) selectedItem = null;
        previousSelectedItem = null;
        StopFrame();
        selection.FadeTo(0, 0.3f).Ease(Ease.OutCirc).OnDone(() => selection.On = false);
    }

    /// <param name="itemToCheck">If given, deselects only this item.</param>
    public void UnselectCurrentItem(Item? itemToCheck = null)
    {
        Unselect(ref previousSelectedItem, itemToCheck);
        Unselect(ref selectedItem, itemToCheck);
    }

    /// <summary>Lets only these cells be touched.</summary>
    public void SetActiveCells(Int2[] positions)
    {
        foreach (var cell in constructor.cells) cell?.SetInteractable(positions.Contains(cell.coordinates));
    }

    /// <summary>Lets only the items of these cells be picked.</summary>
    public void SetSelectableCells(Int2[] positions)
    {
        foreach (var cell in constructor.cells) cell?.SetSelectable(positions.Contains(cell.coordinates));
    }

    public void UnlockAllCells()
    {
        foreach (var cell in constructor.cells)
        {
            cell?.SetInteractable(true);
            cell?.SetSelectable(true);
        }
    }

    public Node? GetCellScreen(Int2 position) => gameState.GetCellByPos(position)?.Node;

    void ResetInformation()
    {
        HideSelection(resetItem: true);
        onCellSelected?.Invoke(null);
    }

    void ShowInformation(Item? item)
    {
        previousSelectedItem = item;
        onCellSelected?.Invoke(item);
    }

    void ShowFrame(Cell cell)
    {
        StopFrame();
        selection.On = true;
        selection.Alpha = 0;
        selection.FadeTo(1, 0.2f).Ease(Ease.InExpo);
        selection.Node.Position = cell.Node.Position;
        selection.Node.Scale = default;
        selection.Node.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
    }

    void StopFrame()
    {
        Stage.Tweens.StopAll(selection);
        Stage.Tweens.StopAll(selection.Node);
    }

    static void Unselect(ref Item? item, Item? itemToCheck)
    {
        if (item is null || (itemToCheck is not null && itemToCheck != item)) return;
        item.Unselect();
        item = null;
    }
}
