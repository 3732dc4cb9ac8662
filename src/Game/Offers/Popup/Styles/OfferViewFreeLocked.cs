using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>
/// Two to four slots in rows, of which a purchase unlocks the free ones. Elements: subtitle, timer, own button colours. Texts: header,
/// subtitle. Colours: the ribbon, then five for the buttons that cost something and five for the free ones.
/// </summary>
public sealed class OfferViewFreeLocked : OfferViewBase
{
    const int OPTIONAL_TIMER_INDEX = 1, OPTIONAL_BUTTON_COLOR_INDEX = 2, ColorsOfButton = 5;

    public static readonly OfferStyleRules Rules = new(Slots: null, Elements: 3, Texts: 2)
    {
        RequiredColors = static offer => offer.IsOptionalOn(OPTIONAL_BUTTON_COLOR_INDEX) ? 1 + 2 * ColorsOfButton : 1,
        Particular = static offer => offer.slots.Length is < 2 or > 4 ? OfferStyleRules.SlotCountFault(offer) : null,
    };

    public OfferViewFreeLocked(OfferScene scene) : base(scene) => Assemble(
    [
        Banner(Offer.slots.Length > 3 ? 280 : 400).Node,
        Subtitle(element: 0, text: 1, "ui_offer_free_locked_text"),
        .. Offer.slots.Select((slot, index) => SlotView(index, SlotShape.Row, Layout.Size(ContentWidth, 220), OptionsOf(slot)).Node),
        Timer(OPTIONAL_TIMER_INDEX),
    ]);

    SlotOptions OptionsOf(Slot slot)
    {
        var isFree = slot.pricingType is PricingType.Free;
        var button = Offer.IsOptionalOn(OPTIONAL_BUTTON_COLOR_INDEX) ? ButtonOf(Offer.colors![(isFree ? 1 + ColorsOfButton : 1)..]) : null;
        return new() { Surface = isFree ? Surfaces.Card : Look.Highlight, Blinks = !isFree, Button = button };
    }

    /// <param name="colors">Top, bottom, light, shadow and stroke.</param>
    static PanelStyle ButtonOf(string[] colors) => Surfaces.Paid with
    {
        Top = Color.Lerp(colors[0], colors[2], 0.25f),
        Bottom = colors[1],
        Edge = colors[3],
        Border = colors[4],
        BorderWidth = 4,
    };
}
