namespace Kestova.Game.Offers;

/// <summary>
/// One slot under a large picture. Elements: discount, availability, timer. Texts: header, discount with the percentage as {0}.
/// </summary>
public class OfferViewBigArt : OfferViewBase
{
    public static readonly OfferStyleRules Rules = new(Slots: 1, Elements: 3, Texts: 2) { Availability = [1] };

    public OfferViewBigArt(OfferScene scene) : this(scene, rows: 1) { }

    /// <param name="rows">How many rows of goods there is room for.</param>
    protected OfferViewBigArt(OfferScene scene, int rows) : base(scene)
    {
        Art = Banner(rows == 1 ? 540 : 480);
        var slot = SlotView(
            0, SlotShape.Tray, Layout.Size(ContentWidth, 320 + rows * 200), new() { ShowsAvailability = Offer.IsOptionalOn(1), Blinks = true });
        Assemble(Art.WithSeal(Discount(element: 0, text: 1, Offer.slots[0].discount)), slot.Node, Timer(element: 2));
    }

    protected OfferBanner Art { get; }
}

/// <summary>The same with a second row for more than four goods.</summary>
public class OfferViewBigArtV2(OfferScene scene) : OfferViewBigArt(scene, rows: scene.Data.offer.slots[0].GetUnits().Count > 4 ? 2 : 1);
