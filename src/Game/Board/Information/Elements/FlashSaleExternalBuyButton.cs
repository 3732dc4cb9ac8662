/*
 * Gives the base button its section and product lookup, and repeats the check on each flash sale
 * update, so the button follows the sale.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Shop;

namespace Kestova.Game.Board;

/// <summary>Sells what is on the flash sale.</summary>
public sealed class FlashSaleExternalBuyButton : ExternalShopBuyButtonBase
{
    private protected override ShopSection shopSection => ShopSection.flashSale;

    private protected override bool TryGetProductFromShopSection(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData) =>
        Shop.Shop.TryGetFlashSaleProductData(itemData, out productData);

    protected override void Created()
    {
        base.Created();
        Shop.Shop.onFlashSaleUpdated += TryShow;
    }

    /// <summary>
    /// The event is static and would otherwise keep calling a destroyed button.
    /// </summary>
    protected override void Destroyed() => Shop.Shop.onFlashSaleUpdated -= TryShow;
}
