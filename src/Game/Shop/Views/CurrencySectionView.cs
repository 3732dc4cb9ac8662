/*
 * Shows a currency's packs as a grid of cards that buy through the store. The cards are made once
 * and laid out in Created. While the section is enabled, changes to the art or to the pack data
 * refill them through UpdateCards.
 */
using System.Globalization;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>The cards of one currency's packs.</summary>
/// <param name="getSprites">The pictures of the chosen art set.</param>
public sealed class CurrencySectionView(
    string titleKey, PanelStyle surface, ShopProductData[] packs, CurrencySpriteController art, Func<string[]> getSprites) : ShopSectionView
{
    /// <summary>
    /// Hidden packs are dropped here, once: a later config update changes what the cards show, not
    /// which cards there are.
    /// </summary>
    readonly ShopProduct[] cards = [.. packs.Where(static pack => !pack.hidden).Select(static pack => new ShopProduct(pack))];

    public override bool IsAvailable => cards.Length > 0;

    public IReadOnlyList<ShopProduct> Products => cards;

    protected override void Created()
    {
        var grid = ShopParts.Cards(ShopGameProduct.Height);
        foreach (var card in cards) grid.Add(card.Build());
        Node.Add(ShopParts.Header(ShopParts.Text(titleKey), surface));
        Node.Add(grid);
    }

    protected override void Enabled()
    {
        art.onConfigWasUpdated += UpdateCards;
        ShopProductData.configUpdated += UpdateCards;
        // Catches up on updates that came while the section was disabled and not subscribed.
        UpdateCards();
    }

    protected override void Disabled()
    {
        art.onConfigWasUpdated -= UpdateCards;
        // The event is static, so without this it would go on holding and calling the view.
        ShopProductData.configUpdated -= UpdateCards;
    }

    void UpdateCards()
    {
        var sprites = getSprites();
        // Pictures go by the card's place among the visible packs: with the second of three packs
        // hidden, the third takes picture 1. Past the end of the array the name is null and the
        // pack's own icon is used.
        foreach (var (index, card) in cards.Index()) card.Show(sprites.ElementAtOrDefault(index), art.GetBadgeNumber());
    }
}

/// <summary>The card of a pack of currency.</summary>
public sealed class ShopProduct(ShopProductData pack)
{
    readonly Picture icon = new((Sprite?)null) { Touchable = false };
    readonly Label productsCount = new(Theme.Heading) { Touchable = false };
    /// <summary>
    /// Both tags are built into the card, and Show turns on at most one, by the badge number and
    /// only for a best pack.
    /// </summary>
    readonly Node bestOfferDefault = BestOffer(Surfaces.Close), bestOfferNew = BestOffer(Surfaces.Other);

    public Node BuyButton { get; } = new("Buy", Layout.Bottom(100, 24).Move(0, 26)) { new StoreBuyButton(pack.productRef, pack.productRef.BuyInShop) };

    internal Node Build() => new(pack.iapId)
    {
        new Panel(Surfaces.Bubble),
        ShopParts.Glow(Layout.Size(320, 320).Move(0, 84)),
        new Node("Picture", Layout.Size(210, 210).Move(0, 84)) { icon },
        new Node("Amount", Layout.Bottom(64, 20).Move(0, 126)) { productsCount },
        BuyButton,
        bestOfferDefault,
        bestOfferNew,
    };

    /// <param name="picture">None for the pack's own.</param>
    internal void Show(string? picture, int badgeIndex)
    {
        var isSecondStyle = badgeIndex == CurrencySpriteController.BADGE_SECOND_INDEX;
        icon.Sprite = Stage.Current.Pictures[picture ?? pack.icon];
        productsCount.Text = pack.GetAmount().ToString(CultureInfo.InvariantCulture);
        (bestOfferDefault.Active, bestOfferNew.Active) = (pack.best && !isSecondStyle, pack.best && isSecondStyle);
    }

    static Node BestOffer(PanelStyle surface) =>
        ShopParts.Tag(ShopParts.Text("ui_shop_best_offer"), surface, Layout.At(0.5f, 1, 290, 58).Move(0, 18));
}
