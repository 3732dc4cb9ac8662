/*
 * Ties the purchased flag of a non-consumable product to the entitlement that IAPNoAdsManager
 * saves. The constructor reads the flag from there, a receipt or a successful purchase saves the
 * entitlement through Own, and a revocation deletes it.
 */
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
        // Own reports a change only while the entitlement isn't saved yet, so a receipt that comes
        // at each start is reported once.
        if (storeProduct.receipt.Length > 0) IAPNoAdsManager.Own("session_start", storeProduct.paymentSystem);
    }

    public override void PurchaseSucceed(IStoreProduct product)
    {
        if (purchased)
        {
            Log.Info("[IAPNoAds] PurchaseSucceed: already purchased, skipping");
            return;
        }

        purchased = true;
        IAPNoAdsManager.Own("purchase", product.paymentSystem);
        base.PurchaseSucceed(product);
    }

    public override void RevokePurchase()
    {
        Log.Info($"[IAPNoAds] RevokePurchase: purchased={purchased} -> false");
        base.RevokePurchase();
        IAPNoAdsManager.ClearPurchased();
    }
}
