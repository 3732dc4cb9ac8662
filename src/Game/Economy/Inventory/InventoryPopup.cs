using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Opens the full inventory, where the player can reorder items and buy slots.</summary>
public sealed class InventoryPopup : PopupInstantiateAsync<InventoryPopupView>
{
    Func<UIInventoryItem, CreateItemResult> createItem = static _ => default;
    Action<UIInventoryItem, int>? onItemMoved;

    public InventoryPopup() : this(new(ResourcesPack.instance.inventoryConfig))
    {
    }

    InventoryPopup(InventorySlots slots) : base(() => InventoryPopupView.Build(slots)) => this.slots = slots;

    /// <summary>Raised when the popup has closed.</summary>
    public event Action? onHide;

    public InventorySlots slots { get; }

    public bool isOpened => View is { IsShown: true };

    /// <param name="createItem">Moves a stored item to the board, if it is allowed there.</param>
    /// <param name="onItemMoved">Called when an item has moved to another slot.</param>
    public void Init(Func<UIInventoryItem, CreateItemResult> createItem, Action<UIInventoryItem, int> onItemMoved)
    {
        (this.createItem, this.onItemMoved) = (createItem, onItemMoved);
        slots.Init();
    }

    /// <param name="getItems">Asked when the popup is built, since the player may take an item out before.</param>
    public void Show(Func<UIInventoryItem[]> getItems) =>
        GetView(view => view.Show(getItems(), createItem, onItemMoved, () => onHide.Raise()));

    public void TryHide() => View?.TryHide();
}
