/*
 * Build looks up the slot's style, then returns either a tip or a card assembled from a picture,
 * the goods, a button and at most one note. Stock is worked out first because it decides both the
 * button and the note. The discount is added last, as a wrapper around the finished card. Callers
 * drop the null results, so an undrawable slot simply leaves no row.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Draws a slot as its style says. A card always shows everything that the slot grants.</summary>
public static class UIFomoSlot
{
    /// <summary>The room above a card for the discount that stands out of it.</summary>
    const float TagRoom = 40;

    /// <param name="impression">None for a slot outside of an offer.</param>
    /// <returns>Null for a slot that has no style or nothing to sell.</returns>
    public static Node? Build(FomoSlot slot, FomoImpression? impression, Action<Action> onPurchase)
    {
        if (FomoSlotLook.Of(slot.styleType) is not { } look)
        {
            Log.Warning($"Can't find style {slot.styleType} for FOMO slot!");
            return null;
        }

        // Comes before the product check because tips have none to sell. The look's own text wins
        // over the offer's description; outside an offer, a look without text yields no tip.
        if (look.Shape is FomoSlotShape.Tip) return BuildTip(look, look.Text ?? impression?.offer.config.loc_string_description);
        if (slot.product is null) return null;

        var stock = StockOf(slot, look, impression);
        // Only a limit on the slot itself can replace the button; a used-up offer limit leaves it
        // in place.
        var button = look.Stock is FomoSlotStock.OfSlot && stock is { Left: 0 } ? BuildClaimed() : OfferCards.BuyButton(slot.product, onPurchase);
        // Remaining stock takes precedence over the old price. With zero left, the old price may
        // still appear if the look has one.
        var note = stock is { Left: > 0 } limit ? BuildStock(limit) : look.HasOldPrice && slot.productDiscount is { } old ? BuildOldPrice(old) : null;
        var picture = PictureOf(slot, look);
        var card = look.Shape switch
        {
            FomoSlotShape.Narrow => OfferCards.Narrow(look.Theme, picture, slot.Goods, button, note),
            FomoSlotShape.Wide => OfferCards.Wide(look.Theme, picture, slot.Goods, button, note),
            _ => OfferCards.Grand(look.Theme, picture, slot.Goods, button, note),
        };
        // Names the node after the slot's id; WithDiscount later wraps this node without renaming
        // it.
        card.Name = slot.id;
        return look.HasDiscount && slot.discountBadgeType is not FomoSlot.Discount.off ? WithDiscount(card, slot, look) : card;
    }

    /// <summary>Coins have no styles of their own, and are sold in those of gems.</summary>
    static string PictureOf(FomoSlot slot, FomoSlotLook look) => look.Theme == OfferTheme.Gems && slot.config.coins > slot.config.gems
        ? look.Shape is FomoSlotShape.Narrow ? "shop coins 2" : "shop coins 4"
        : look.Picture;

    /// <summary>
    /// Purchases are counted by trigger group and offer, so without an impression there is nothing
    /// to look up and the slot shows no limit.
    /// </summary>
    static FomoOfferPurchaseLimit? StockOf(FomoSlot slot, FomoSlotLook look, FomoImpression? shown) => shown is null ? null : look.Stock switch
    {
        FomoSlotStock.OfOffer => shown.offer.GetPurchaseLimit(shown.triggerGroup.ID),
        FomoSlotStock.OfSlot => new FomoOfferPurchaseLimit(
            slot.config.slot_purchase_limit, FomoTriggerGroupPurchaseManager.CurrentPurchaseLimit(shown.triggerGroup.ID, shown.offer.id, slot.id)),
        _ => null,
    };

    static Node? BuildTip(FomoSlotLook look, string? key)
    {
        if (string.IsNullOrEmpty(key)) return null;
        // Only the album text has places for the colour tags.
        var words = key is FomoSlotLook.AlbumTip ? MergeLocalization.Localized(key, "<color=#2F8A1E>", "</color>") : MergeLocalization.Localized(key);
        return new("Tip", Layout.Top(170))
        {
            new Panel(Surfaces.LightCell) { Touchable = false },
            OfferCards.Art(look.Picture, Layout.At(0, 0.5f, 116, 116).Move(30, 0)),
            new Node("Text", Layout.Fill(170, 10, 24, 10)) { new Label(Theme.Small, words) { Lines = 3, Touchable = false } },
        };
    }

    static Node BuildClaimed() =>
        new("Claimed") { new Label(Theme.Heading with { Color = Theme.Good }, MergeLocalization.Localized("ui_offer_purchased")) };

    static Node BuildStock(FomoOfferPurchaseLimit limit) =>
        new("Stock") { new Label(Theme.Small, MergeLocalization.Localized("ui_album_offer_purchase_limit", limit.Left, limit.maxValue)) };

    static Node BuildOldPrice(IProduct product)
    {
        var price = new Label(Theme.Number);
        // The label starts empty; the updatable price text fills it through the callback, which
        // reads product.price each time it is called. The stroke comes last in the list, after the
        // price it crosses out.
        return new("Old price")
        {
            price,
            new AppchargeUpdatablePriceText(_ => price.Text = product.price).Show(product),
            new Node("Stroke", Layout.Size(150, 4)) { new Panel(new() { Top = Surfaces.Close.Bottom, Bottom = Surfaces.Close.Bottom, Corner = 3 }) },
        };
    }

    static Node WithDiscount(Node card, FomoSlot slot, FomoSlotLook look)
    {
        var key = look.HasOldPrice ? "ui_top_up_fomo_offer_value" : "ui_energy_fomo_offer_value";
        // The tag is a child of the card, so it moves along with it in the next step.
        card.Add(OfferCards.Tag(MergeLocalization.Localized(key, slot.config.discount_value), Surfaces.Close));
        card.Layout = card.Layout.Move(0, -TagRoom);
        // The wrapper adds the 40 units of TagRoom to the card's height: a card 300 high takes up
        // 340, which keeps the tag clear of the row above.
        return new("Discounted", Layout.Top(card.Layout.SizeDelta.Y + TagRoom)) { card };
    }
}
