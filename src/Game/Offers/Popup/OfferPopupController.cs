using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>
/// Opens one offer at a time and decides what closing it means. A popup is built for each opening, so it always shows current data.
/// </summary>
/// <param name="isCovered">Whether the rewards of a purchase are on the screen.</param>
public sealed class OfferPopupController(Node popupParent, Action<ItemData> showInfoAction, Func<bool> isCovered)
{
    PopupOpener<OfferCloseFomoPopup>? closeFomoPopup;

    public event Action<Offer>? offerDeclined;
    public event Action? offerwallOpened;

    /// <summary>Takes the offer, the slot's index, where its rewards fly from, and what hears at its end whether it was bought.</summary>
    public Action<TriggeredOfferData, int, Node?, Action<bool>>? purchaseSlot { get; set; }

    /// <summary>From the opening until the closing animation has ended.</summary>
    public OfferViewBase? Popup { get; private set; }

    public TriggeredOfferData? Shown => Popup?.Data;

    /// <summary>Whether the next offer has to wait.</summary>
    public bool IsBusy => Popup is not null || isCovered();

    /// <summary>Returns whether it has opened.</summary>
    public bool ShowOffer(TriggeredOfferData data)
    {
        if (Popup is not null) return false;
        var offer = data.offer;
        if (!OfferStylesConfig.CanBeDisplayed(offer))
        {
            DebugEx.LogWarning(LogModule.Offers, $"Offer {offer.id} style {offer.styleId} cannot be displayed");
            return false;
        }

        var scene = new OfferScene(data)
        {
            Buy = Buy,
            AttemptClose = AttemptClose,
            LeaveForOfferwall = LeaveForOfferwall,
            ShowInfo = showInfoAction,
            IsCovered = isCovered,
        };
        Log.Guard(() => Popup = OfferStylesConfig.TemplateOf(offer).Build(scene), $"The popup of the offer {offer.id}");
        if (Popup is null) return false;

        popupParent.Add(new Node("Offer", Layout.Fill()) { Popup });
        (data.analyticData.aiImageId, data.analyticData.lastClickedSlot) = (AIOfferDownloadScheduler.ImageIdOf(offer), "");
        EventOffering.SendShow(offer.groupId, offer.id, data.analyticData.lastClickedTrigger, data.analyticData.aiImageId);
        Popup.onHidden += OnHidden;
        data.Group.IsOpen = true;
        return Popup.Show();
    }

    /// <summary>Builds an open popup anew, for an offer whose slots have changed. Behind a chest, it only closes.</summary>
    public void RefreshOffer(Offer offer)
    {
        if (Popup is not { IsLeaving: false } popup || popup.Data.offer != offer) return;
        popup.onHidden -= OnHidden;
        popup.onHidden += () =>
        {
            Release();
            if (!popup.Data.Group.saveData.isActive || isCovered() || !ShowOffer(popup.Data)) ReportHidden(popup.Data);
        };
        popup.Leave();
    }

    void Buy(int slotIndex)
    {
        var (popup, offer) = (Popup!, Popup!.Data.offer);
        purchaseSlot?.Invoke(popup.Data, slotIndex, popup.GetFlightStart(slotIndex), isBought =>
        {
            if (!popup.Exists)
            {
                if (isBought) RefreshOffer(offer);
                return;
            }

            popup.OnSlotPurchaseFinished();
            var hasMore = offer.hasAvailableFreeSlots || offer.slots.Any(slot => slot.CouldBeUnlockedWithSlot(offer.slots[slotIndex]));
            if (popup.closeAfterPurchase && (offer.chooseOne || !hasMore)) popup.Leave();
        });
    }

    /// <summary>An offer that was closed after the question stays up. A close that the popup refuses is no decline.</summary>
    void AttemptClose()
    {
        if (Popup is not { CanHideOfferPopup: true, IsLeaving: false } popup) return;
        if (popup.Data.offer.fomoPopupEnabled)
        {
            closeFomoPopup ??= popupParent.With(new PopupOpener<OfferCloseFomoPopup>(static () => new()));
            closeFomoPopup.Show(question => question.SetCallback(popup.Leave));
        }
        else if (popup.TryHide() && popup.Data.IsDeclinedByClosing)
        {
            offerDeclined.Raise(popup.Data.offer);
        }
    }

    void LeaveForOfferwall()
    {
        offerwallOpened.Raise();
        Popup!.Leave();
    }

    void OnHidden()
    {
        var data = Popup!.Data;
        Release();
        ReportHidden(data);
        if (data.HasRunOut) offerDeclined.Raise(data.offer);
    }

    void Release()
    {
        Popup!.Data.Group.IsOpen = false;
        Popup.Node.Destroy();
        Popup = null;
    }

    static void ReportHidden(TriggeredOfferData data)
    {
        EventFomoOfferClose.Send(data.analyticData.ToReport());
        data.OfferHidden();
    }
}
