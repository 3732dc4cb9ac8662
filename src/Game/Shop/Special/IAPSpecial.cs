using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Sells special offers of one price. It remembers which one, for a purchase that ends without its popup.</summary>
public sealed class IAPSpecial(string iapName) : ConsumableObsolete($"{iapName};{nameof(IAPSpecial)}")
{
    public const string LotType = "special_offer";

    const string STORAGE_LAST_OFFER_TYPE_KEY = "IAPSpecial_lastOfferType_";

    public override string storeProductId => iapName;

    string LastOfferKey => STORAGE_LAST_OFFER_TYPE_KEY + iapName;

    public override void SetAnalyticsData(string lotName, string lotType)
    {
        base.SetAnalyticsData(lotName, lotType);
        DataStorage.SetString(LastOfferKey, lotName, false);
        DataStorage.Save(false);
    }

    public override void PurchaseSucceed(IStoreProduct? product)
    {
        var offerId = hasPurchaseCallback ? null : DataStorage.GetString(LastOfferKey, false, "") ?? "";
        if (offerId is not null) base.SetAnalyticsData(offerId, LotType);
        base.PurchaseSucceed(product);
        if (offerId is not null) SpecialOfferManager.PurchaseSucceed(offerId);
        DataStorage.DeleteKey(LastOfferKey);
        DataStorage.Save(false);
    }
}
