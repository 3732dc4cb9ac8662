/*
 * Builds the popup of one offer and runs its purchase. The constructor works out the goods for the
 * episode once, and both the tiles and the purchase use that list, so what is shown is what is
 * sold. After a purchase the owner's callback does the counting, and the debt claim is handed the
 * means to close the popup.
 */
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Shows and sells one special offer, in the colours of its style.</summary>
public sealed class SpecialOfferPopup : OfferPopup
{
    const int ItemsInRow = 3;

    static readonly Layout itemSize = Layout.Size(276, 330);

    readonly SpecialOffer offer;
    readonly List<ItemPack> goods;
    readonly Action bought;

    /// <param name="bought">Called when the store has taken the money.</param>
    public SpecialOfferPopup(SpecialOffer offer, OfferTheme theme, Action<ItemData> showInfo, Action bought)
    {
        (this.offer, this.bought) = (offer, bought);
        goods = OfferGoods.ForEpisode(offer.config.gems, offer.config.items);
        // Four goods stand two by two, where rows of three would leave one alone.
        var grid = new Grid(goods.Count == 4 ? 2 : ItemsInRow, itemSize.SizeDelta) { Spacing = 20 };
        var items = new Node("Items", Layout.Top(0)) { grid, new Fit(width: false) };
        foreach (var pack in goods) items.Add(BuildItem(pack, theme, showInfo));
        var countdown = new Countdown(Close);
        // TimeLeft comes from the wall clock but the countdown is set in UTC, so only the duration
        // is carried over: 2 hours left at 12:00 UTC gives 14:00 UTC.
        countdown.CountTo(Stage.Current.Clock.UtcNow + offer.TimeLeft);
        Frame = PopupFrame.Column(
            MergeLocalization.Localized($"special_offer_title_{offer.config.style}"),
            Dismiss,
            ScrollingRows.Build([OfferCards.KeyArt(theme, theme.GreatPicture, 400), items]),
            PopupParts.Countdown(countdown),
            AppchargeSwitchView.Build([offer.productRef.storeProductId]),
            OfferCards.BuyButton(offer.productRef, Buy));
        PaintRibbon(theme);
    }

    static Node BuildItem(ItemPack pack, OfferTheme theme, Action<ItemData> showInfo)
    {
        // Null for a currency, which then takes its title from its kind and gets no level, info
        // sign or button.
        var item = pack.Kind is RewardType.Item ? pack.GetItemObject()!.currentItemData : null;
        var title = MergeLocalization.Localized(item?.title ?? CommonRewardConverter.GetTitleForCurrency(pack.Kind));
        var tile = new Node("Item", itemSize)
        {
            new Panel(theme.Card),
            new Node("Picture", Layout.Top(136).Move(0, -22)) { OfferCards.PictureOf(pack) },
            new Node("Amount", Layout.Top(60, 14).Move(0, -158)) { new Label(Theme.Heading, OfferCards.AmountOf(pack)) { Touchable = false } },
            new Node("Title", Layout.Top(50, 12).Move(0, -216)) { new Label(Theme.Small, title) { Touchable = false } },
        };
        if (item is null) return tile;
        // Order counts from zero, so an item of Order 0 is shown as level 1.
        var level = new Label(Theme.Faint, MergeLocalization.Localized("ui_offer_item_level", item.Order + 1)) { Touchable = false };
        tile.Add(new Node("Level", Layout.Bottom(46, 12).Move(0, 20)) { level });
        tile.Add(InfoSign.Build(Layout.At(1, 1, 56, 60).Move(-14, -14)));
        tile.Add(new Button(() => showInfo(item)));
        return tile;
    }

    void Buy(Action ended)
    {
        // The same id and lot type that IAPSpecial sets for a late payment, so both ways report
        // alike.
        offer.productRef.SetAnalyticsData(offer.id, IAPSpecial.LotType);
        OfferGoods.Buy(offer.productRef, goods, EnumCurrencySourceType.SpecialOffer, offer.id, ended, _ =>
        {
            // Runs before the claim, so the purchase is reported and counted before Close can be
            // called from there.
            bought();
            IAPDebtClaimManager.TryShow(Close);
        });
    }
}
