/*
 * Shows a chest with either an open button or a sell button, depending on whether time to open
 * remains. Fill registers listeners on the chest that select it again when its state changes,
 * which fills the panel anew through the handler from Init. Hide and the next Fill remove those
 * listeners.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The state for a chest that is closed or already open.</summary>
public sealed class InfoWindowStateChest : InfoWindowState
{
    const string CHEST_OPEN_DESCRIPTION_LOC = "ui_info_window_chest_opened_description";
    const string OPEN_BUTTON_HEADER_LOC = "ui_info_window_button_open";

    readonly PricedButton openButton;
    readonly PricedButton sellButton;
    Action<Item>? selectHandler, sellItem;
    ItemFiniteContainer? chest;

    public InfoWindowStateChest()
    {
        // Both buttons take the rightmost place: opening needs a closed chest and selling an open
        // one, so they never show together.
        openButton = AddButton(Surfaces.Go, role: ButtonRole.Continue);
        sellButton = AddButton(Surfaces.Go, role: ButtonRole.Final);
    }

    /// <param name="selectHandler">Selects the item again after its state has changed.</param>
    public void Init(Action<Item> selectHandler, Action<Item> sellItem) => (this.selectHandler, this.sellItem) = (selectHandler, sellItem);

    public override void Hide()
    {
        base.Hide();
        DetachItem();
    }

    private protected override void Fill(Item item)
    {
        // Done before the type check, so the previous chest is released even if the new item is
        // not a chest.
        DetachItem();
        if (item is not ItemFiniteContainer shown) return;
        chest = shown;
        var isClosed = shown.currentTimeToOpen > 0;
        var description = isClosed
            ? Text(CHEST_OPEN_DESCRIPTION_LOC, TimeSpan.FromSeconds(shown.timeToUnlock).FormatDynamicFromTripleExcludeZero())
            : shown.GetLocDescription();
        SetTexts(shown.GetLocTitle(), description, InfoWindow.DESCRIPTION_WIDTH_ONE_BUTTON);
        shown.SetListenerOpenTimerEnd(() => selectHandler?.Invoke(shown));
        // A chest whose opening is in progress still counts as closed, so it has neither button.
        openButton.IsVisible = isClosed && !shown.openInProgress;
        openButton.Caption = Caption(OPEN_BUTTON_HEADER_LOC);
        openButton.OnClick = () => shown.TryOpenChest();
        if (openButton.IsVisible) shown.SetListenerSelectCallback(() => selectHandler?.Invoke(shown));

        var price = shown.itemData.GetCostCoins();
        sellButton.IsVisible = !isClosed && price >= 1;
        sellButton.Caption = Caption(SELL_BUTTON_HEADER_LOC);
        sellButton.Price = $"{price} <sprite=2>";
        sellButton.OnClick = () =>
        {
            // Tested at the click, since the chest may have left its cell after the panel was
            // filled.
            if (shown.Cell is not null) sellItem?.Invoke(shown);
        };
    }

    void DetachItem()
    {
        chest?.RemoveListeners();
        chest?.SetListenerSelectCallback(null);
        chest = null;
    }
}
