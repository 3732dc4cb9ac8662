/*
 * Adapts one campaign offer to a priority window: readiness needs both the village rule and the
 * offer's own check, and hiding is passed on to the stored listener.
 */
using Kestova.Game.Offers;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>Lets one offer of a campaign open by itself in the village.</summary>
sealed class FomoPriorityWindow(ModalWindows modalWindow, FomoTriggerGroup triggerGroup, FomoOffer offer) : IPriorityWindow
{
    Action<ModalWindowsTriggerType>? popupHide;

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => modalWindow;

    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) => OfferPopup.MayOpenInVillage && FomoOffersManager.CanShow(triggerGroup, offer);

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        SelfOpeningOffers.CountOpened();
        // The lambda reads popupHide when it runs, so a listener set after the offer was triggered
        // is still told.
        FomoOffersManager.TriggerFomoOffer((_, _) => popupHide?.Invoke(triggerType), triggerGroup);
    }

    /// <summary>
    /// Holds one listener; a later call replaces the earlier one.
    /// </summary>
    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => popupHide = onHide;
}
