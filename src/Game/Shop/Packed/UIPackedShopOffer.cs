/*
 * Builds the cards for the shop's list of bundles: one kind sells a bundle, the other opens the
 * offerwall. A bundle's card joins its config, which gives looks and goods, with its store
 * product, which the button buys. Both kinds share BuildHeader so that their title ribbons match,
 * and the caller's callback lets the list react to a purchase.
 */
using Kestova.Ads;
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>The card of a bundle.</summary>
static class UIPackedShopOffer
{
    const float HeaderHeight = 104;

    /// <param name="bought">Called when the store has taken the money.</param>
    public static Node Build(PackedShopOffer bundle, IAPPackedShopOffer product, Action bought)
    {
        // The goods are chosen once, and the same value goes to the card and to the purchase, so
        // the player gets what the card showed even if the episode changes meanwhile.
        var goods = OfferGoods.ForEpisode(bundle.gems, bundle.items);
        // A badge needs both a known style and a label; with either missing the card has none.
        var badge = bundle.GetBadgeStyle() is { } surface && !string.IsNullOrEmpty(bundle.badgeLabel)
            ? OfferCards.Tag(MergeLocalization.Localized(bundle.badgeLabel), surface)
            : null;
        var button = OfferCards.BuyButton(product, Purchase);
        var card = OfferCards.Wide(bundle.GetBackStyle(), bundle.GetCharacterStyle(), goods, button, top: HeaderHeight);
        card.Name = bundle.id;
        card.Add(BuildHeader(MergeLocalization.Localized(bundle.name), bundle.GetHeaderStyle()));
        badge?.Layout = Layout.At(0, 0, 290, 64).Move(28, 30);
        if (badge is not null) card.Add(badge);
        if (bundle.header is not "diamond") return card;
        card.Add(UISparkle.Build(Layout.At(0, 1, 70, 70).Move(60, -20)));
        card.Add(UISparkle.Build(Layout.At(1, 1, 70, 70).Move(-60, -40)));
        return card;

        // The analytics data is set before the purchase starts, so that it is in place when the
        // store answers.
        void Purchase(Action ended)
        {
            product.SetAnalyticsData(bundle.id, "shop");
            OfferGoods.Buy(product, goods, EnumCurrencySourceType.Shop, bundle.id, ended, pair =>
            {
                // The event needs the store's product for its price, so it is left out when there
                // is none; the claim and the callback still follow.
                if (pair?.storeProduct is { } paid) EventShopOfferPurchased.Send(bundle.id, paid.usdPrice);
                IAPDebtClaimManager.TryShow(null);
                // Comes last because the callback may rebuild the list and so remove this card.
                bought();
            });
        }
    }

    /// <summary>
    /// The ribbon is 8 units lower than HeaderHeight, so 96, and is shifted by 18.
    /// </summary>
    public static Node BuildHeader(LocalizedText title, PanelStyle surface) => new("Header", Layout.Top(HeaderHeight - 8, 18).Move(0, -18))
    {
        new Panel(surface with { EdgeHeight = 8, Shadow = 0 }) { Touchable = false },
        new Node("Title", Layout.Fill(24, 0, 24, 8)) { new Label(Theme.OnColor(Theme.Heading.Size, surface), title) { Touchable = false } },
    };
}

/// <summary>The card among the bundles that opens the offerwall instead of selling something.</summary>
static class UIPackedShopOfferOfferwall
{
    /// <summary>
    /// The list checks this same placement before it adds the card and reports it as seen, so all
    /// three uses stay in step.
    /// </summary>
    public const OfferwallManager.Placement Placement = OfferwallManager.Placement.shop_offers;

    public static Node Build()
    {
        var card = OfferCards.Card(OfferTheme.Gems, 420);
        card.Name = "Offerwall";
        card.Add(UIPackedShopOffer.BuildHeader(MergeLocalization.Localized("ui_shop_offerwall_header"), OfferTheme.Gems.Ribbon));
        card.Add(OfferCards.Art("shop offerwall", Layout.At(0, 0, 230, 230).Move(60, 44)));
        card.Add(new Node("Content", Layout.Fill(330, 122, 30, 34))
        {
            new Node("Text", Layout.Top(124)) { new Label(Theme.Body, MergeLocalization.Localized("ui_shop_offerwall_text")) { Lines = 2 } },
            Buttons.Text(Cost.Free.LocalizedText, Surfaces.Other, Layout.At(0.5f, 0, 420, 132), static () => OfferwallManager.Show(Placement)),
        });
        return card;
    }
}
