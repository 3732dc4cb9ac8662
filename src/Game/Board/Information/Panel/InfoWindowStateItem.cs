/*
 * Shows an item's level texts and a sell button. Init supplies the sale callback and an optional
 * check that can forbid the sale; Fill decides from that check and the price whether the button
 * appears.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A plain item, which can be sold unless the game would get stuck without it.</summary>
public sealed class InfoWindowStateItem : InfoWindowState
{
    readonly PricedButton sellButton;
    Action<Item>? sellItem;
    Func<ItemData, bool>? checkIsHighestLevelContainerOrPart;

    public InfoWindowStateItem() => sellButton = AddButton(Surfaces.Go, role: ButtonRole.Final);

    public void Init(Action<Item> sellItem, Func<ItemData, bool>? checkIsHighestLevelContainerOrPart) =>
        (this.sellItem, this.checkIsHighestLevelContainerOrPart) = (sellItem, checkIsHighestLevelContainerOrPart);

    private protected override void Fill(Item item)
    {
        SetLevelTexts(item);
        var price = item.itemData.GetCostCoins();
        sellButton.Caption = Caption(SELL_BUTTON_HEADER_LOC);
        sellButton.Price = $"{price} <sprite=2>";
        // A price of 0 hides the button. Without a check, the price alone decides.
        sellButton.IsVisible = price >= 1 && checkIsHighestLevelContainerOrPart?.Invoke(item.itemData) is not true;
        sellButton.OnClick = () =>
        {
            // An item that has left its cell by the time of the click is not sold.
            if (item.Cell is not null) sellItem?.Invoke(item);
        };
    }
}
