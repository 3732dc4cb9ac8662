/*
 * Lays out the offer's slots with the extras their looks ask for, then keeps the state of one sale
 * until the popup hides. Buy records the clicked slot, a completed purchase sets isPaid, and
 * Hidden uses both to send the report and to settle the impression as either purchased or closed.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Shows the slots of a shortage offer, sells them, and tells the impression how it ended.</summary>
public sealed class UIFomoOfferPopup : OfferPopup
{
    readonly FomoOffer offer;
    string purchaseAttempt = "none";
    bool isPaid;

    public UIFomoOfferPopup(FomoImpression impression)
    {
        (offerData, offer) = (impression, impression.offer);
        // Slots without a known style drop out, so the ribbon below takes the theme of the first
        // styled slot.
        FomoSlotLook[] looks = [.. offer.slotItems.Select(static slot => FomoSlotLook.Of(slot.styleType)).OfType<FomoSlotLook>()];
        List<Node> rows = [ScrollingRows.Build(offer.layoutItems.Select(BuildItem).OfType<Node>())];
        if (!string.IsNullOrEmpty(offer.config.loc_string_description) && !looks.Any(static look => look.ReplacesDescription))
        {
            rows.Add(PopupParts.Text(MergeLocalization.Localized(offer.config.loc_string_description)));
        }

        // A group without an end gets no countdown, even if a look asks for one.
        if (looks.Any(static look => look.HasTimer) && impression.triggerGroup.End is { } end)
        {
            var countdown = new Countdown();
            countdown.CountTo(end);
            rows.Add(PopupParts.Countdown(countdown));
        }

        rows.Add(AppchargeSwitchView.Build([.. offer.slotItems.Select(static slot => slot.product?.storeProductId ?? "")]));
        Frame = PopupFrame.Column(MergeLocalization.Localized(offer.config.loc_string_header), TryClose, [.. rows]);
        if (looks is [var first, ..]) PaintRibbon(first.Theme);
    }

    public FomoImpression offerData { get; }

    /// <summary>
    /// Built anew on each read, so it carries the latest purchaseAttempt, or "none" before a click.
    /// </summary>
    TriggeredOfferReport Report => new(offerData.trigger.ToString(), offer.id)
    {
        SlotIds = string.Join(',', offer.slotItems.Select(static slot => slot.id)),
        LastClickedSlot = purchaseAttempt,
        Fomo = offer.config.fomo_popup.ToString(),
    };

    public override bool HandleBack()
    {
        if (IsHideBlocked) return false;
        TryClose();
        return true;
    }

    protected override void Hidden()
    {
        EventFomoOfferClose.Send(Report);
        base.Hidden();
        if (isPaid) offerData.Purchased();
        else offerData.Closed();
    }

    static Node BuildSeparator() => new("Separator", Layout.Top(52)) { new Label(Theme.Faint, MergeLocalization.Localized("fomo_or")) };

    Node? BuildItem(FomoLayoutItem item) =>
        item.slotData is { } slot ? UIFomoSlot.Build(slot, offerData, ended => Buy(slot, ended)) : BuildSeparator();

    void Buy(FomoSlot slot, Action ended)
    {
        // After a successful payment, further clicks start no second purchase.
        if (!IsShown || isPaid) return;
        // Set before the purchase starts, so the close report names the slot even if the payment
        // fails.
        purchaseAttempt = slot.id;
        slot.Purchase(offerData.triggerGroup.ID, offer.id, ended, Bought, Close);

        void Bought()
        {
            // Hidden reads this flag; were it not set before the popup hides, a sale would be
            // settled as Closed.
            isPaid = true;
            offerData.triggerGroup.Purchased(offer, slot);
            EventFomoOfferPurchase.Send(Report, slot.id);
        }
    }

    void TryClose()
    {
        if (IsHideBlocked) return;
        if (!offer.config.fomo_popup)
        {
            TryHide();
            return;
        }

        var question = new FomoPopup(Close);
        // Ties the question to this popup, so that it doesn't stay on screen when the offer closes
        // by other means.
        Closed += question.Close;
        question.OpenIn(Node.Parent!);
    }
}
