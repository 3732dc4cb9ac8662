namespace Kestova.Purchasing;

/// <summary>Keeps a product's price up to date on a label or button, with a mark while it would be paid in the web shop.</summary>
/// <param name="write">Shows the text, which may hold markup.</param>
public sealed class AppchargeUpdatablePriceText(Action<string> write) : Component
{
    public const string Mark = "🌐";

    readonly AppchargeUserSwitch? choice = PurchaserInitializer.WebShopSwitch;
    IProduct? product;

    /// <returns>Itself, to be added to a node.</returns>
    public AppchargeUpdatablePriceText Show(IProduct shown)
    {
        product?.onPriceUpdated -= Rewrite;
        product = shown;
        if (IsRunning) product.onPriceUpdated += Rewrite;
        Rewrite();
        return this;
    }

    protected override void Enabled()
    {
        choice?.Changed += Rewrite;
        product?.onPriceUpdated += Rewrite;
        Rewrite();
    }

    protected override void Disabled()
    {
        choice?.Changed -= Rewrite;
        product?.onPriceUpdated -= Rewrite;
    }

    void Rewrite()
    {
        if (product is null) return;

        var isMarked = PurchaserInitializer.AppchargePurchaser?.Sells(product.storeProductId) is true;
        write(isMarked ? $"{product.price} <sprite name=\"{Mark}\">" : product.price);
    }
}
