/*
 * Lays out the full inventory: the owned places, the grid of items over them, and the offers of a
 * next slot and a next row. Show passes the callbacks to the grid, fills it and calls Fit, which
 * sizes everything from the current capacity. A purchase goes to the shared InventorySlots, whose
 * Grown event leads back to Fit, this time animated. Closing first ends any drag, then Hidden
 * empties the grid and notifies the owner.
 */
using System.Globalization;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The inventory popup. It grows as slots are bought.</summary>
public sealed class InventoryPopupView : FramedPopup
{
    const float Width = InventorySlots.Row * InventoryGrid.Step, FrameWidth = 92, FrameHeight = 190;

    readonly InventorySlots slots;
    readonly InventoryGrid grid = new();
    readonly Node cells = new("Places", Layout.Fill());
    readonly Label slotPrice = new(Theme.Caption) { Icons = Theme.Icons, Touchable = false };
    readonly PricedButton rowButton = new(Surfaces.Paid) { Caption = $"+{InventorySlots.Row}" };
    readonly Node nextSlot;
    readonly Node nextRow;
    readonly Node plate;
    Action? onHide;

    InventoryPopupView(InventorySlots slots)
    {
        this.slots = slots;
        // Slot 0 is only a starting position; Fit moves the node to the first place not yet owned.
        nextSlot = new("Next place", InventoryGrid.LayoutOf(0))
        {
            new Panel(Surfaces.Go),
            new Button(BuySlot) { Role = ButtonRole.Buy },
            new Node("Sign", Layout.At(0.5f, 1, 72, 72).Move(0, -14)) { new Picture("plus") { Touchable = false } },
            new Node("Price", Layout.Bottom(56).Move(0, 14)) { slotPrice },
        };
        nextRow = new("Next row", Layout.Top(InventoryGrid.Step));
        for (var slot = 0; slot < InventorySlots.Row; slot++)
        {
            nextRow.Add(new Node("Place", InventoryGrid.LayoutOf(slot)) { new Panel(Surfaces.DarkCell) { Alpha = 0.4f } });
        }

        nextRow.Add(new Node("Buy", Layout.Size(330, 154)) { rowButton });
        rowButton.OnClick = BuyRow;
        var content = new Node("Content")
        {
            new Node("Items", new(new(0.5f, 1), new(0.5f, 1), new(0, 1), new(-Width / 2, 0), new(Width, 0))) { cells, nextSlot, nextRow, grid },
        };
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_inventory_header"), new(Width + FrameWidth, 0), () => TryHide(), content);
        // Fit resizes this parent of the content, as the frame is built with a height of 0.
        plate = content.Parent!;
    }

    public static Node Build(InventorySlots slots) => new("Inventory", Layout.Fill()) { new InventoryPopupView(slots) };

    /// <param name="createItem">Moves a stored item to the board, if it is allowed there.</param>
    /// <param name="onItemMoved">Called when an item has moved to another slot.</param>
    public void Show(UIInventoryItem[] items, Func<UIInventoryItem, CreateItemResult> createItem, Action<UIInventoryItem, int>? onItemMoved, Action onHide)
    {
        if (!Show()) return;
        this.onHide = onHide;
        (grid.CreateItem, grid.ItemMoved, grid.On) = (createItem, onItemMoved, true);
        grid.Show(items);
        Fit(isGrowing: false);
    }

    public override bool TryHide(Action? hiddenAction)
    {
        if (!base.TryHide(hiddenAction)) return false;
        // A carried tile is not in the grid's list, so Clear would miss it; LetGo puts it back and
        // reports its slot.
        grid.LetGo();
        grid.On = false;
        return true;
    }

    protected override void Created()
    {
        base.Created();
        // The slots belong to the popup and can outlive this view, so Destroyed must unsubscribe.
        slots.Grown += Grow;
    }

    protected override void Destroyed() => slots.Grown -= Grow;

    protected override void Hidden()
    {
        grid.Clear();
        onHide?.Invoke();
    }

    void BuySlot()
    {
        SoundController.PlaySound(Tracks.Consumed);
        slots.TryBuySlot();
    }

    void BuyRow()
    {
        SoundController.PlaySound(Tracks.Consumed);
        // The payment may complete later, so the layout changes only when Grown is raised.
        slots.BuyRow();
    }

    void Grow() => Fit(isGrowing: true);

    /// <summary>Shows the player's slots and those that can be bought next.</summary>
    void Fit(bool isGrowing)
    {
        // Starts at the number of existing cells, so reopening or growing adds only the missing
        // ones.
        for (var slot = cells.Children.Count; slot < InventorySlots.Capacity; slot++)
        {
            var cell = new Node("Place", InventoryGrid.LayoutOf(slot)) { new Panel(Surfaces.DarkCell) };
            cells.Add(cell);
            if (isGrowing) Appear(cell);
        }

        var (hasSlot, hasRow) = (slots.IsSlotForSale, slots.IsRowForSale);
        // Rounds up to whole rows, counting the slot on offer: capacity 6 gives (6 + 1 + 5) / 6 =
        // 2 rows, while 48 of 54, where no single slot is sold, gives 53 / 6 = 8.
        var rows = (InventorySlots.Capacity + (hasSlot ? 1 : 0) + InventorySlots.Row - 1) / InventorySlots.Row;
        nextSlot.Active = hasSlot;
        nextRow.Active = hasRow;
        // Slots count from zero, so the capacity is also the index of the next slot.
        Move(nextSlot, InventoryGrid.PositionOf(InventorySlots.Capacity));
        Move(nextRow, new(0, -rows * InventoryGrid.Step));
        slotPrice.Text = string.Create(CultureInfo.InvariantCulture, $"{slots.SlotPrice} <sprite=2>");
        rowButton.Price = string.Create(CultureInfo.InvariantCulture, $"{slots.RowPrice} <sprite=1>");
        var height = (rows + (hasRow ? 1 : 0)) * InventoryGrid.Step + FrameHeight;
        if (isGrowing) plate.SizeTo(new(plate.Width, height), 0.3f);
        else plate.Height = height;

        void Move(Node node, System.Numerics.Vector2 position)
        {
            // Stops a move left from an earlier purchase, which would otherwise compete with the
            // new position.
            Stage.Tweens.StopAll(node);
            if (isGrowing) node.MoveTo(position, 0.5f).Ease(Ease.OutCirc);
            else node.Position = position;
        }
    }

    static void Appear(Node cell)
    {
        // The default scale is zero, so the cell grows from nothing.
        cell.Scale = default;
        cell.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }
}
