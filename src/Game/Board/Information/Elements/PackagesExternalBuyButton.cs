/*
 * Looks items up in the crates section and checks again when that updates, so the button can
 * appear or vanish without a new Offer.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Shop;

namespace Kestova.Game.Board;

/// <summary>Sells an item from the shop's crates, if that feature is enabled.</summary>
public sealed class PackagesExternalBuyButton : ExternalShopBuyButtonBase
{
    private protected override ShopSection shopSection => ShopSection.crates;

    private protected override bool TryGetProductFromShopSection(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData)
    {
        // The out parameter needs a value even when the feature is off and the lookup is skipped.
        productData = null;
        return Shop.Shop.IsEarthquakeShop && Shop.Shop.TryGetPackagesProductData(itemData, out productData);
    }

    protected override void Created()
    {
        base.Created();
        Shop.Shop.onPackagesSectionUpdated += TryShow;
    }

    protected override void Destroyed() => Shop.Shop.onPackagesSectionUpdated -= TryShow;
}
