using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>
/// A board cell: it receives pointer events and holds an item. The ground draws all cells as one picture, so a cell draws itself
/// only when highlighted. Cells and items have their full size; the board is scaled as a whole.
/// </summary>
public sealed class Cell : Component, IPressed
{
    const float Glow = 0.85f;

    /// <summary>A reported press is always followed by a release, even if the cell's state changed in between.</summary>
    bool isPressed;

    /// <summary>Raised with this cell.</summary>
    public Action<Cell>? onPointerDown { get; set; }

    /// <summary>Raised with the cell where the pointer was released, or null.</summary>
    public Action<Cell?>? onPointerUp { get; set; }

    public Panel cellBG { get; } = new(Surfaces.LitCell) { Alpha = 0 };

    /// <summary>The column from the left and the row from the top.</summary>
    public Int2 coordinates { get; private set; }

    /// <summary>The layer for flying and dragged items, above all others.</summary>
    public Node topField { get; private set; } = null!;

    /// <summary>The layer for resting items.</summary>
    public Node bottomField { get; private set; } = null!;

    public Item? item { get; private set; }

    public bool isEmpty => item is null;

    public bool isInteractable { get; private set; } = true;

    /// <summary>Tutorials switch it off, so that only some items can be picked.</summary>
    public bool isSelectable { get; private set; } = true;

    public bool selectable => isSelectable && item is { selectable: true };

    /// <summary>Whether the cell is highlighted as the drop target.</summary>
    public bool IsLit
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Stage.Tweens.StopAll(cellBG);
            if (value) cellBG.Alpha = Glow;
            else cellBG.FadeTo(0, 0.2f);
        }
    }

    /// <summary>Builds a cell with its square.</summary>
    public static Cell Build(float size)
    {
        var cell = new Cell();
        _ = new Node("Cell", Layout.Size(size, size)) { cell, cell.cellBG };
        return cell;
    }

    /// <summary>Binds an item to the cell, or empties it.</summary>
    public void SetItem(Item? itemNew) => item = itemNew;

    public void SetSelectable(bool isSelectable) => this.isSelectable = isSelectable;

    public void SetInteractable(bool isInteractable)
    {
        this.isInteractable = isInteractable;
        cellBG.Touchable = isInteractable;
    }

    public void SetEnabled(bool isEnabled) => cellBG.On = isEnabled;

    public void SetPosition(Vector2 newPosition) => Node.Position = newPosition;

    /// <summary>Sets the cell's item layers and empties the cell.</summary>
    public void SetupFields(Node topField, Node bottomField)
    {
        this.topField = topField;
        this.bottomField = bottomField;
        SetItem(null);
    }

    public void SetCoordinates(int x, int y)
    {
        coordinates = new(x, y);
        Node.Name = $"Cell {this}";
    }

    /// <summary>Simulates releasing the pointer over the given cell.</summary>
    public void SendOnPointerUpEvent(Cell? cell) => onPointerUp?.Invoke(cell);

    public override string ToString() => $"{coordinates.x};{coordinates.y}";

    void IPressed.Press(PointerEvent pointer)
    {
        isPressed = isInteractable;
        if (isPressed) onPointerDown?.Invoke(this);
    }

    void IPressed.Release(PointerEvent pointer)
    {
        if (!isPressed) return;
        isPressed = false;
        SendOnPointerUpEvent(pointer.Over?.GetAbove<Cell>());
    }
}
