using Kestova.Game.Board;

namespace Kestova.Game.Shop;

/// <summary>Something that the shop sells for coins or gems.</summary>
public interface IShopProductData
{
    /// <summary>True only while its section announces its purchase.</summary>
    bool isJustBought => false;

    ShopPaymentType GetPaymentType();

    /// <summary>How many are left.</summary>
    int GetProductsCount();

    ItemObject? GetItemObject();
}

public readonly record struct ShopPaymentType(ShopCurrencyType currencyType, int value, float multiplier = 1)
{
    public int GetValue() => (value * multiplier).RoundToInt();
}

public enum ShopCurrencyType
{
    gems,
    coins,
    free,
    rv,
}

public enum ShopSection
{
    flashSale,
    freeGoods,
    crates,
    hot_plates,
}

/// <summary>Pays for a product and hands it over; returns whether that went well.</summary>
public delegate bool BuyShopItem(ItemData itemData, IShopProductData productData, ShopSection shopSection);
