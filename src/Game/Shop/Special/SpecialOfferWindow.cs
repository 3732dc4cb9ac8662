/*
 * Decides whether the offer of its sequence may open by itself, and opens it through the feature.
 * IsReadyToShow picks the offer and ShowWindow uses that pick, so ShowWindow may only follow a
 * true answer.
 */
using Kestova.Game.Offers;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>Lets the running offer of one sequence open by itself in the village.</summary>
sealed class SpecialOfferWindow(int sequence, SpecialOffersFeature feature) : IPriorityWindow
{
    Action<ModalWindowsTriggerType>? windowHide;
    SpecialOffer? offer;

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => sequence == 0 ? ModalWindows.SpecialOfferPopup : ModalWindows.special_offer_2;

    /// <summary>
    /// Not a mere query: the manager's checks end expired offers and may start new ones.
    /// </summary>
    public bool IsReadyToShow(ModalWindowsTriggerType triggerType)
    {
        if (!OfferPopup.MayOpenInVillage) return false;
        var running = triggerType switch
        {
            ModalWindowsTriggerType.LevelComplete => SpecialOfferManager.CheckForLevelTrigger(),
            ModalWindowsTriggerType.EnteredHomeTab when SpecialOfferManager.specialOfferOnAppStartShown => [],
            _ => SpecialOfferManager.CheckForAppStartTrigger(),
        };
        // An offer without a style is left out because the feature would open nothing for it.
        offer = running.FirstOrDefault(offer => offer.config.GetStyle() is not null && SpecialOfferManager.GetOfferSequence(offer) == sequence);
        return offer is not null;
    }

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        SelfOpeningOffers.CountOpened();
        // Moves the sequence's place on, so the next search begins behind this offer.
        SpecialOfferManager.IncrementStartIndexForOffer(offer!.id);
        feature.Open(offer, "config", () => windowHide?.Invoke(triggerType));
    }

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => windowHide = onHide;
}
