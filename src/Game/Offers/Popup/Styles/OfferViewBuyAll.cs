using System.Globalization;

namespace Kestova.Game.Offers;

/// <summary>
/// Some choices side by side, and perhaps one more slot that sells them all. Elements: the discount of the last choice, subtitle, the
/// availability of each choice, buy-all, its discount, timer. Texts: header, subtitle, discount, the discount of buy-all.
/// </summary>
public abstract class OfferViewBuyAll : OfferViewBase
{
    const int FirstAvailability = 2, MaxPercent = 80;
    const string DollarPrefix = "usd_";

    protected OfferViewBuyAll(OfferScene scene, int choices) : base(scene)
    {
        var buyAll = FirstAvailability + choices;
        var hasBuyAll = Offer.IsOptionalOn(buyAll);
        Assemble(
            Banner(hasBuyAll ? 290 : 400).Node,
            Subtitle(element: 1, text: 1, "ui_offer_choices_text"),
            Cards(choices, 600, OptionsOf),
            hasBuyAll ? BuyAll() : null,
            Timer(element: buyAll + 2));

        SlotOptions OptionsOf(int index)
        {
            var options = new SlotOptions { ShowsAvailability = Offer.IsOptionalOn(FirstAvailability + index) };
            if (index < choices - 1) return options;
            var tag = Discount(element: 0, text: 2, Offer.slots[index].discount);
            return options with { Tag = tag, Blinks = !hasBuyAll, Surface = hasBuyAll ? options.Surface : Look.Highlight };
        }

        Node BuyAll()
        {
            var percent = ComboBuyAllDiscountPercent(Offer.slots[..choices], Offer.slots[choices]);
            var tag = Discount(element: buyAll + 1, text: 3, percent, "ui_offer_buy_all");
            return SlotView(
                choices, SlotShape.Row, Layout.Size(ContentWidth, 230), new() { Tag = tag, Surface = Look.Highlight, Blinks = true }).Node;
        }
    }

    /// <summary>The slot's own discount, or else what it saves against the choices, as far as their store ids name their prices.</summary>
    public static int ComboBuyAllDiscountPercent(Slot[] choiceSlots, Slot buyAllSlot)
    {
        if (buyAllSlot.hasVisibleDiscount) return buyAllSlot.discount!.Value;
        var (all, prices) = (DollarsOf(buyAllSlot), Array.ConvertAll(choiceSlots, DollarsOf));
        if (all <= 0 || prices.Any(static price => price <= 0) || all >= prices.Sum()) return 0;
        return Math.Clamp((int)((1 - all / prices.Sum()) * 100), 1, MaxPercent);
    }

    /// <param name="mismatch">The fault of a buy-all slot that doesn't give what the choices give together.</param>
    protected static OfferStyleRules RulesFor(int choices, string mismatch) =>
        new(Slots: null, Elements: FirstAvailability + choices + 3, Texts: 4)
        {
            Availability = [.. Enumerable.Range(FirstAvailability, choices)],
            Particular = offer =>
            {
                var hasBuyAll = offer.IsOptionalOn(FirstAvailability + choices);
                if (offer.slots.Length != (hasBuyAll ? choices + 1 : choices)) return OfferStyleRules.SlotCountFault(offer);
                return hasBuyAll && !offer.slots[..choices].Aggregate(static (sum, slot) => sum + slot).CompareItems(offer.slots[choices])
                    ? mismatch
                    : null;
            },
        };

    static float DollarsOf(Slot slot) =>
        slot.iap?.StartsWith(DollarPrefix, StringComparison.Ordinal) is true
        && float.TryParse(slot.iap.AsSpan(DollarPrefix.Length), NumberStyles.Float, CultureInfo.InvariantCulture, out var dollars) ? dollars : 0;
}

public sealed class OfferViewDoubleV2(OfferScene scene) : OfferViewBuyAll(scene, choices: 2)
{
    public static readonly OfferStyleRules Rules = RulesFor(choices: 2, "3rd slot rewards are invalid");
}

public sealed class OfferViewTripleV1(OfferScene scene) : OfferViewBuyAll(scene, choices: 3)
{
    public static readonly OfferStyleRules Rules = RulesFor(choices: 3, "4th slot rewards are invalid");
}
