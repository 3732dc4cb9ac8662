/*
 * Binds the deals manager to the item cards: while enabled, its state changes refill the cards and
 * its time updates renew the timer and the prices.
 */
using Kestova.Ads;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>The cards of the day's deals.</summary>
public sealed class DailyDealsSectionView(ShopSectionManager deals, ShopActions actions)
    : ItemSectionView(ShopSection.freeGoods, "ui_shop_header_daily_deals", Surfaces.Go, actions)
{
    public override bool IsAvailable => ShopConifg.AreDailyDealsOpen;

    protected override IReadOnlyList<ShopSlot> Slots => deals.data;

    public override void OnShopShow()
    {
        // Only a deal that is paid by video and still in stock counts as an offered video.
        var hasVideo = Slots.Any(static deal => deal.paymentType.currencyType is ShopCurrencyType.rv && deal.GetProductsCount() > 0);
        if (hasVideo) MergeAnalytics.RVOffered(AdsPlacement.DailyGift);
    }

    protected override void Enabled()
    {
        deals.updateState += UpdateItems;
        deals.TimeUpdate += UpdateTimerString;
        // The cards have to exist first, since the timer update also goes through them to renew
        // prices.
        UpdateItems();
        UpdateTimerString(deals.TimeLeft);
    }

    protected override void Disabled()
    {
        deals.updateState -= UpdateItems;
        deals.TimeUpdate -= UpdateTimerString;
    }

    protected override void UpdateTimerString(TimeSpan left)
    {
        base.UpdateTimerString(left);
        foreach (var card in Products) card.UpdatePrice();
    }
}
