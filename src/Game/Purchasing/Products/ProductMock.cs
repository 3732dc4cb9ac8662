namespace Kestova.Purchasing;

/// <summary>Holds a store id that is only used for its price. It gives nothing.</summary>
public sealed class ProductMock(string storeId) : Consumable($"{storeId};{nameof(ProductMock)}")
{
    public override string storeProductId => storeId;

    public override string? snapshot => null;

    public override void PurchaseSucceed(IStoreProduct? product) => OnPurchased(true, product);

    public override void PurchaseFailed() => OnPurchased(false, null);
}
