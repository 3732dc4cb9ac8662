namespace Kestova.Game.Offers;

/// <summary>
/// Two slots side by side. Elements: the discount of each, the availability of each, timer. Texts: header, the discount of each.
/// </summary>
public sealed class OfferViewDouble : OfferViewBase
{
    public static readonly OfferStyleRules Rules = new(Slots: 2, Elements: 5, Texts: 3) { Availability = [2, 3] };

    public OfferViewDouble(OfferScene scene) : base(scene) => Assemble(Banner(400).Node, Cards(2, 660, OptionsOf), Timer(element: 4));

    SlotOptions OptionsOf(int index) => new()
    {
        Tag = Discount(element: index, text: 1 + index, Offer.slots[index].discount),
        ShowsAvailability = Offer.IsOptionalOn(2 + index),
        KeepsNoteLine = true,
    };
}
