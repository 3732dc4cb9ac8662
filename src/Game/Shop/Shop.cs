/*
 * Answers each product lookup with "not on sale": both Try methods set null and return false, and
 * IsFlashSaleItemAvailable follows from the first.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Board;

namespace Kestova.Game.Shop;

/// <summary>Sells the board's items for coins and gems. It isn't open yet.</summary>
public static class Shop
{
    /// <summary>
    /// A plain delegate, not an event: subscribe with +=, since an assignment drops the other
    /// handlers.
    /// </summary>
    public static Action? onFlashSaleUpdated { get; set; }

    public static Action? onPackagesSectionUpdated { get; set; }

    public static bool IsFlashSaleItemAvailable(ItemData itemData) => TryGetFlashSaleProductData(itemData, out _);

    public static bool TryGetFlashSaleProductData(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData)
    {
        productData = null;
        return false;
    }

    public static bool TryGetPackagesProductData(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData)
    {
        productData = null;
        return false;
    }

    /// <summary>
    /// Lets go of the subscribers, which would otherwise be kept alive by these static properties.
    /// </summary>
    public static void ResetAll() => onFlashSaleUpdated = onPackagesSectionUpdated = null;
}
