using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Offers an end to the ads between screens, to players who have never paid.</summary>
public sealed class NoAdsShopSectionView : ShopSectionView
{
    readonly IAPNoAds? noAdsIAP = Purchaser.FindProduct(IAPNoAds.PRODUCT_ID) as IAPNoAds;
    Action? unlock;

    public NoAdsShopSectionView()
    {
        if (noAdsIAP is null && IAPNoAdsManager.IsAvailable) Log.Warning("NoAds IAP product not found in Purchaser");
    }

    public override bool IsAvailable =>
        noAdsIAP is not null && IAPNoAdsManager.IsAvailable && !IAPNoAdsManager.IsPurchased() && SegmentationRFM.iapRevenueTotal <= 0;

    protected override void Created()
    {
        var buy = new Node("Buy") { new StoreBuyButton(noAdsIAP!, Buy) };
        var card = ShopParts.Banner(
            "No ads", new Picture("shop no ads"), ShopParts.Text("ui_offer_noads_header"), ShopParts.Text("ui_offer_noads_shop_slot1"), buy);
        card.Add(ShopParts.Tag(ShopParts.Text("ui_offer_noads_shop_ribbon"), Surfaces.Close, Layout.At(1, 1, 260, 58).Move(-40, 18)));
        Node.Add(card);
        Purchaser.onPurchased += OnAnyPurchase;
        Purchaser.onPurchaseFailed += OnEnded;
    }

    protected override void Destroyed()
    {
        Purchaser.onPurchased -= OnAnyPurchase;
        Purchaser.onPurchaseFailed -= OnEnded;
    }

    /// <summary>Without a callback of its own the purchase goes to whoever grants the lot, which may hold more.</summary>
    void Buy(Action completed)
    {
        unlock = completed;
        noAdsIAP!.Buy();
    }

    void OnAnyPurchase(PurchasePair pair, PurchaseState state)
    {
        OnEnded(pair.product);

        // The revenue may be counted by a later listener.
        Motions.After(0, UpdateVisibility).Of(Node);
    }

    void OnEnded(IProduct product)
    {
        if (product == noAdsIAP) unlock?.Invoke();
    }
}
