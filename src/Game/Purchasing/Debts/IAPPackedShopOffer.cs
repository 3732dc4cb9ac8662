namespace Kestova.Purchasing;

/// <summary>The product of a bundle in the shop.</summary>
/// <param name="shopOfferId">Null for the product that sells any bundle of that price.</param>
public sealed class IAPPackedShopOffer(string productId, string? shopOfferId = null)
    : ConsumableObsolete($"{shopOfferId ?? productId};{nameof(IAPPackedShopOffer)}")
{
    const string BoughtKey = "PackedShopOffer";

    public override string storeProductId => productId;

    public string offerName { get; private set; } = "";

    public static bool WasBought(string bundleId) => DataStorage.GetInt(BoughtKey + bundleId, false, 0) != 0;

    public override void SetAnalyticsData(string lotName, string lotType)
    {
        base.SetAnalyticsData(lotName, lotType);
        offerName = lotType;
    }

    public override void PurchaseSucceed(IStoreProduct product)
    {
        base.PurchaseSucceed(product);
        AnalyticsHub.Report(() => new EventShopOfferPurchase(storeProductId, offerName));
    }

    /// <summary>The debt names the bundle also when the purchase ends in a later run.</summary>
    protected override void ReturnDebt(DebtData debt, bool isLate)
    {
        if (debt.pathType is EnumCurrencySourceType.Shop) DataStorage.SetInt(BoughtKey + debt.customPath, 1, false);
        base.ReturnDebt(debt, isLate);
    }
}
