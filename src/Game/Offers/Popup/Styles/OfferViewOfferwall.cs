/*
 * Assembles a popup without slots whose button leads to the offerwall, and reports its showing and
 * its press under one provider name.
 */
using Kestova.Ads;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>Sells nothing and leads to the offerwall. Texts: header, description.</summary>
public sealed class OfferViewOfferwall : OfferViewBase
{
    public const string STYLE_ID = "offerwall_offer_v1";
    const string Provider = "tapjoy";

    public static readonly OfferStyleRules Rules = new(Slots: null, Elements: null, Texts: null);

    public OfferViewOfferwall(OfferScene scene) : base(scene) => Assemble(
        Banner(480).Node,
        PopupParts.Text(Text(1, "ui_offer_errands_text")),
        PopupParts.Continue(MergeLocalization.Localized("ui_offer_errands_button"), OnOpenOfferwallClicked));

    public static bool IsAbout(Offer offer) => offer.styleId.Contains("offerwall", StringComparison.Ordinal);

    public override bool Show()
    {
        // The show is reported only when the base class did show the popup, so a refused one sends
        // nothing.
        if (!base.Show()) return false;
        EventOfferwallPopupShow.Send(Provider);
        return true;
    }

    void OnOpenOfferwallClicked()
    {
        // A second press while the popup is leaving would report another click and ask for the
        // offerwall again.
        if (IsLeaving) return;
        EventOfferwallPopupClick.Send(Provider);
        Scene.LeaveForOfferwall();
        OfferwallManager.Show(OfferwallManager.Placement.offerwall_offer);
    }
}
