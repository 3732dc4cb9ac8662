/*
 * Opens a popup for an offer that FomoOffersManager reports, unless one is open already, and
 * pauses the board's bubbles until it closes. Init ties the manager to late payments and to the
 * shop's shortages. ShowBadges refreshes the campaign badges, and a badge whose time is up closes
 * a popup of the same group.
 */
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Connects the shortage offers to the board, the village and the popup layer.</summary>
public sealed class FomoOffersFeature : Feature
{
    FomoBadgePrerollInitializer announcements = null!;
    UIFomoOfferPopup? popup;

    public TriggerFomoOffersOperator Triggers { get; private set; } = null!;

    public void Init()
    {
        Triggers = Node.With(new TriggerFomoOffersOperator(Scene.GameState, Scene.Get<EnergyFeature>().BuyPopup));
        FomoOffersManager.OnOfferShown += ShowOfferPopup;
        FomoOffersManager.FillConfigValues();
        IAPDebtClaimManager.onPaidLate += FomoOffersManager.CountLatePurchase;
        Scene.Get<ShopFeature>().Shortages.FomoOffer =
            static (missing, sinkData, complete) => FomoOffersManager.TriggerCurrency(missing, complete.Invoke, sinkData);
        announcements = new(Scene.Badges, TryHideByTriggerGroup);
        // Must follow FillConfigValues, because it goes through the manager's Groups, which are
        // filled there.
        announcements.Init();
    }

    /// <summary>Comes when the stores have their prices.</summary>
    public void ShowBadges() => announcements.UpdateBadges();

    void ShowOfferPopup(FomoImpression impression)
    {
        if (popup is not null)
        {
            // Answers the caller with "not shown", since the manager leaves it to the listener to
            // end the impression.
            impression.Dropped();
            return;
        }

        popup = new(impression);
        popup.Closed += () =>
        {
            popup = null;
            Scene.GameState.SetBubblesPauseState(false);
        };
        popup.OpenIn(Scene.Popups);
        Scene.GameState.SetBubblesPauseState(true);
    }

    void TryHideByTriggerGroup(FomoTriggerGroup group)
    {
        if (popup?.offerData.triggerGroup == group) popup.Close();
    }
}
