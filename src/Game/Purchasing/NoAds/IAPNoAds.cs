namespace Kestova.Purchasing;

/// <summary>The product that removes interstitials and banners for good.</summary>
public sealed class IAPNoAds : NonConsumable
{
    public const string PRODUCT_ID = "no_ads";

    public IAPNoAds(ILot lot) : base(lot) => purchased = IAPNoAdsManager.IsPurchased();

    public override string seller => IAPNoAdsManager.Seller;

    /// <summary>Without a receipt the entitlement stays, since the store may just be offline.</summary>
    public override void Init(IStoreProduct storeProduct)
    {
        base.Init(storeProduct);
        if (storeProduct.receipt.Length > 0) Own("session_start", storeProduct);
    }

    public override void PurchaseSucceed(IStoreProduct? product)
    {
        if (purchased)
        {
            Log.Info("[IAPNoAds] PurchaseSucceed: already purchased, skipping");
            return;
        }

        purchased = true;
        Own("purchase", product);
        base.PurchaseSucceed(product);
    }

    public override void RevokePurchase()
    {
        Log.Info($"[IAPNoAds] RevokePurchase: purchased={purchased} -> false");
        base.RevokePurchase();
        IAPNoAdsManager.ClearPurchased();
    }

    static void Own(string source, IStoreProduct? product)
    {
        if (!IAPNoAdsManager.IsPurchased())
        {
            IAPNoAdsManager.SendNoAdsSwitchEvent(source);
            IAPNoAdsManager.Seller = product?.paymentSystem ?? "";
        }

        IAPNoAdsManager.SetPurchased();
    }
}
