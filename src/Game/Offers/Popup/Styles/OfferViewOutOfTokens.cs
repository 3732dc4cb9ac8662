/*
 * Lays out one to three single-reward cards with the last one highlighted, and rejects offers
 * whose slots do not fit that layout.
 */
namespace Kestova.Game.Offers;

/// <summary>Up to three packs of one reward each, for the lucky wheel. Elements: subtitle, timer. Texts: header.</summary>
public sealed class OfferViewOutOfTokens : OfferViewBase
{
    /// <summary>
    /// The slot count is checked first, and then the first slot with more than one reward is named
    /// in the fault.
    /// </summary>
    public static readonly OfferStyleRules Rules = new(Slots: null, Elements: 2, Texts: 1)
    {
        Particular = static offer => offer.slots.Length is < 1 or > 3
            ? OfferStyleRules.SlotCountFault(offer)
            : offer.slots.Where(static slot => slot.GetUnits().Count > 1)
                .Select(static slot => $"reward count is greater that views count: {slot.GetUnits().Count} > 1").FirstOrDefault(),
    };

    /// <summary>
    /// With three slots, indexes 0 and 1 stay plain and 2 is highlighted; a lone slot is its own
    /// last one and is highlighted too.
    /// </summary>
    public OfferViewOutOfTokens(OfferScene scene) : base(scene) => Assemble(
        Banner(400).Node,
        Subtitle(element: 0, text: 1, "ui_offer_tokens_text"),
        Cards(Offer.slots.Length, 400, index => index < Offer.slots.Length - 1 ? new() : new() { Surface = Look.Highlight }),
        Timer(element: 1));
}
