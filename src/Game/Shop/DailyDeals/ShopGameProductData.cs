using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Shop;

/// <summary>A daily deal that is on sale.</summary>
public sealed class ShopGameProductData(ItemObject item, int productsCount, ShopPaymentType paymentType)
    : ShopSlot(item, productsCount, paymentType)
{
    internal static ShopGameProductData FromSave(ShopGameProductSave save)
    {
        var chainName = string.IsNullOrEmpty(save.chainName) ? save.chainType.ToString() : save.chainName;
        var item = ResourcesPack.instance.GetItemObject(chainName, save.order, locked: false, skipBoxed: true)
            ?? ReplaceMissing($"ItemObject not found for FlashSaleSlotData: {chainName}, {save.order}");
        return new(item, save.productsCount, (save.paymentType ?? ShopPrice.Default).Times(1));
    }

    internal ShopGameProductSave ToSave()
    {
        var data = GetItemObject().currentItemData;
        return new(default, data.ChainName, data.Order, GetProductsCount(), new(paymentType.currencyType, paymentType.value));
    }
}

/// <param name="chainType">How older saves name the chain.</param>
sealed record ShopGameProductSave(ChainType chainType, string? chainName, int order, int productsCount, ShopPrice? paymentType);

/// <summary>A base price, as content and saves hold it.</summary>
public sealed record ShopPrice(ShopCurrencyType currencyType, int value)
{
    /// <summary>For goods that name no price.</summary>
    public static ShopPrice Default => new(ShopCurrencyType.gems, 10);

    public ShopPaymentType Times(float multiplier) => new(currencyType, value, multiplier);
}

/// <summary>An item that the shop's content offers as a daily deal or a fixed crate.</summary>
public sealed class ShopGameProductEntry
{
    public string itemCode = "";
    public int productsCount;

    /// <summary>A deal gets one of them by chance, a crate the first.</summary>
    public List<ShopPrice> paymentTypes = [];

    public int startLevel = 1;

    /// <summary>The first level at which it is no longer a deal; 0 for none.</summary>
    public int endLevel = 1;

    public bool Fits(int level) => level >= startLevel && (endLevel <= 0 || level < endLevel);

    /// <summary>Logs an item that the game doesn't have.</summary>
    internal ItemObject? FindItem()
    {
        var item = ResourcesPack.instance.GetItemObjectByCode(itemCode);
        if (item is null) Log.Error($"The shop's content names the unknown item '{itemCode}', which isn't offered.");
        return item;
    }
}
