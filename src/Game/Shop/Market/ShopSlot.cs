using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Shop;

/// <summary>An item that is on sale, with its price and its stock.</summary>
public abstract class ShopSlot(ItemObject itemObject, int productsCount, ShopPaymentType paymentType) : IShopProductData
{
    public bool isJustBought { get; private set; }

    public ShopPaymentType paymentType { get; set; } = paymentType;

    public ShopPaymentType GetPaymentType() => paymentType;

    public int GetProductsCount() => productsCount;

    public ItemObject GetItemObject() => itemObject;

    public string GetItemCode() => itemObject.GetItemCode();

    public void Buy() => productsCount--;

    public override string ToString() => $"Item: {GetItemCode()}, count: {productsCount}";

    /// <summary>Logs a saved item that the game no longer has, and returns the item that takes its place.</summary>
    internal static ItemObject ReplaceMissing(string error)
    {
        Log.Error(error);
        return ResourcesPack.instance.GetItemObject(nameof(ChainType.fridge), 0, locked: false, skipBoxed: true)!;
    }

    /// <summary>Lets the listeners see that this is the slot that was bought.</summary>
    internal void AnnouncePurchase(Action? listeners)
    {
        isJustBought = true;
        listeners.Raise();
        isJustBought = false;
    }
}
