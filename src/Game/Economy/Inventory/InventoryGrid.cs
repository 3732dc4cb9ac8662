using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The grid of stored items. A tap puts one on the board, a drag reorders it.</summary>
public sealed class InventoryGrid : Component, IClicked, IDragged
{
    /// <summary>The size of a slot and the distance between slots.</summary>
    public const float Side = 152, Step = 166;

    readonly List<InventoryTile> items = [];
    InventoryTile? carried;
    int home;

    /// <summary>Moves a stored item to the board, if it is allowed there.</summary>
    public Func<UIInventoryItem, CreateItemResult> CreateItem { get; set; } = static _ => default;

    public Action<UIInventoryItem, int>? ItemMoved { get; set; }

    /// <summary>A slot's layout, counted from the upper left corner, which is also the pivot.</summary>
    public static Layout LayoutOf(int slot) => new(new(0, 1), new(0, 1), new(0.5f), PositionOf(slot), new(Side));

    public void Show(UIInventoryItem[] records)
    {
        Clear();
        foreach (var record in records)
        {
            var tile = InventoryTile.Build(record, Side, new(0, 1));
            tile.Node.Position = PositionOf(items.Count);
            items.Add(tile);
            Node.Add(tile.Node);
        }
    }

    public void Clear()
    {
        foreach (var tile in items) tile.Node.Destroy();
        items.Clear();
    }

    /// <summary>Ends a drag as if the item had been let go.</summary>
    public void LetGo()
    {
        if (carried is not { } tile) return;
        carried = null;
        var slot = SlotAt(Stage.Pointer.Position) is { } found && found < InventorySlots.Capacity ? found : home;
        var index = Math.Min(slot, items.Count);
        items.Insert(index, tile);
        ItemMoved?.Invoke(tile.InventoryItem, index);
        SoundController.PlaySound(Tracks.TileDropped);
        Arrange();
    }

    void IClicked.Click(PointerEvent pointer)
    {
        if (ItemAt(pointer.Position) is not { } tile) return;
        var result = CreateItem(tile.InventoryItem);
        if (result.wasCreated)
        {
            items.Remove(tile);
            tile.Leave();
            Arrange();
            return;
        }

        tile.Refuse();
        UIPoppingAlert.ShowMessage(pointer.Position, result.alertType);
    }

    void IDragged.BeginDrag(PointerEvent pointer)
    {
        carried = ItemAt(Stage.Pointer.Origin);
        if (carried is null) return;
        home = items.IndexOf(carried);
        items.RemoveAt(home);
        carried.Node.MoveToFront();
    }

    void IDragged.Drag(PointerEvent pointer) => carried?.MoveBy(pointer.Delta);

    void IDragged.EndDrag(PointerEvent pointer) => LetGo();

    InventoryTile? ItemAt(Vector2 point) => SlotAt(point) is { } slot ? items.ElementAtOrDefault(slot) : null;

    /// <summary>The slot under a screen point.</summary>
    int? SlotAt(Vector2 point)
    {
        var inside = Node.FromWorld(Stage.Screen.ToWorld(point));
        var (column, row) = ((int)MathF.Floor(inside.X / Step), (int)MathF.Floor(-inside.Y / Step));
        return column is >= 0 and < InventorySlots.Row && row >= 0 ? row * InventorySlots.Row + column : null;
    }

    void Arrange()
    {
        for (var i = 0; i < items.Count; i++) items[i].SlideTo(PositionOf(i));
    }

    public static Vector2 PositionOf(int slot)
    {
        var (row, column) = Math.DivRem(slot, InventorySlots.Row);
        return new((column + 0.5f) * Step, -(row + 0.5f) * Step);
    }
}
