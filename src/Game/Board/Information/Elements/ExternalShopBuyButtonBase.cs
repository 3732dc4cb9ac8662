using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A button in the information popup that buys the item while the shop has it.</summary>
public abstract class ExternalShopBuyButtonBase : Component
{
    readonly ButtonFace face = new("", Surfaces.Go);
    readonly Node button = new("Button", Layout.Fill()) { Active = false };
    ItemData? currentItemData;
    BuyShopItem? buyItem;

    /// <summary>The button's position, overlapping the lower edge of the item's cell.</summary>
    public static Layout Layout { get; } = Layout.Bottom(60, 26);

    private protected abstract ShopSection shopSection { get; }

    /// <summary>Shows the button if the shop currently sells the item, and hides it otherwise.</summary>
    public void Offer(ItemData? item, BuyShopItem? buyItem)
    {
        (currentItemData, this.buyItem) = (item, buyItem);
        TryShow();
    }

    public void TryShow()
    {
        var product = Find();
        button.Active = product is not null;
        if (product is not null) UpdatePriceLabel(product.GetPaymentType());
    }

    private protected abstract bool TryGetProductFromShopSection(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData);

    protected override void Created()
    {
        button.Add(face);
        button.Add(new Button(BuyItem) { Role = ButtonRole.Buy });
        Node.Add(button);
    }

    IShopProductData? Find() =>
        currentItemData is not null && TryGetProductFromShopSection(currentItemData, out var product) && product.GetProductsCount() >= 1 ? product : null;

    void UpdatePriceLabel(ShopPaymentType price)
    {
        if (price.currencyType is ShopCurrencyType.gems or ShopCurrencyType.coins)
        {
            face.Text = $"<sprite name=\"{Theme.Icons[price.currencyType is ShopCurrencyType.gems ? 1 : 2]}\"> {price.GetValue()}";
            return;
        }

        // The gift of the shop's tutorial stays on sale if the game is closed before it is taken.
        if (price.currencyType is ShopCurrencyType.free) face.LocalizedText = Cost.Free.LocalizedText;
        else DebugEx.LogException(LogModule.GameState, new InfoException($"Invalid currency type for external {shopSection} purchase: {price.currencyType}"));
    }

    void BuyItem()
    {
        if (Find() is not { } product || product.GetItemObject() is not { } bought)
        {
            DebugEx.LogException(LogModule.GameState, new InfoException(
                $"Attempt of invalid {shopSection} external purchase was made. ItemData: {currentItemData?.itemCode}"));
            return;
        }

        if (buyItem?.Invoke(bought.currentItemData, product, shopSection) is true) bought.currentItemData.GetSprite(sprite => FlyingItem.Fly(sprite, Node));
    }
}
