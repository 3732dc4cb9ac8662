namespace Kestova.Purchasing;

/// <summary>Holds a store id that is only used for its price. It gives nothing.</summary>
/// <param name="owner">Tells it from another feature's product for the same price.</param>
public sealed class ProductMock(string storeId, string owner = "") : Consumable($"{storeId};{owner}{nameof(ProductMock)}")
{
    public override string storeProductId => storeId;

    public override string? snapshot => null;

    public override void PurchaseSucceed(IStoreProduct product) => OnPurchased(true, product);

    public override void PurchaseFailed() => OnPurchased(false, null);
}
