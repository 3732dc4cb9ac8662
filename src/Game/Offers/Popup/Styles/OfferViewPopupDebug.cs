using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>Shows whatever slots an offer has, for trying prices and locks without fitting a style.</summary>
public sealed class OfferViewPopupDebug : OfferViewBase
{
    public static readonly OfferStyleRules Rules = new(Slots: null, Elements: null, Texts: null)
    {
        Particular = static offer => offer.slots is [] ? OfferStyleRules.SlotCountFault(offer) : null,
    };

    public OfferViewPopupDebug(OfferScene scene) : base(scene) => Assemble(
        ScrollingRows.Build(Offer.slots.Select((slot, index) =>
            SlotView(index, SlotShape.Row, Layout.Size(ContentWidth, 240), new() { ShowsAvailability = slot.limit > 0 }).Node)),
        Timer(element: 0));
}
