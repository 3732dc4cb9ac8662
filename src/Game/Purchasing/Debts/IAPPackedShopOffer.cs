namespace Kestova.Purchasing;

/// <summary>The product of a bundle in the shop.</summary>
/// <param name="shopOfferId">Null for the product that sells any bundle of that price.</param>
public sealed class IAPPackedShopOffer(string productId, string? shopOfferId = null)
    : ConsumableObsolete($"{shopOfferId ?? productId};{nameof(IAPPackedShopOffer)}")
{
    public override string storeProductId => productId;

    public string offerName { get; private set; } = "";

    public override void SetAnalyticsData(string lotName, string lotType)
    {
        base.SetAnalyticsData(lotName, lotType);
        offerName = lotType;
    }

    public override void PurchaseSucceed(IStoreProduct? product)
    {
        base.PurchaseSucceed(product);
        AnalyticsHub.SendEvent(new EventShopOfferPurchase(storeProductId, offerName));
    }
}
