using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>One slot that is described in words. Elements: discount, timer (which needs a limit). Texts: header, discount.</summary>
public sealed class OfferViewNoAds : OfferViewBase
{
    public static readonly OfferStyleRules Rules = new(Slots: 1, Elements: 2, Texts: 2) { Availability = [1] };

    public OfferViewNoAds(OfferScene scene) : base(scene) => Assemble(
        Banner(480).WithSeal(Discount(element: 0, text: 1, Offer.slots[0].discount)),
        PopupParts.Heading(MergeLocalization.Localized("ui_offer_noads_shop_slot1")),
        PopupParts.Text(MergeLocalization.Localized("ui_offer_noads_videos_stay")),
        SlotView(0, SlotShape.NoRewards, Layout.Size(ContentWidth, SlotHeight), new() { Blinks = true }).Node,
        Timer(element: 1));

    float SlotHeight => string.IsNullOrEmpty(Offer.slots[0].discountedIap) ? 150 : 200;
}
