using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>Leads from a buy button, or from a store order that nobody was waiting for, to the goods and on to the trigger groups.</summary>
public sealed class LiveOpsOffersPurchaseCoordinator(LiveOpsOffersSystem system, LiveOpsPurchaseProcessor processor)
    : IUnprocessedPurchaseProcessor
{
    /// <param name="flyFrom">Where the rewards fly out of; null to show them in a chest.</param>
    /// <param name="completed">Hears exactly once whether it was bought, whatever comes of the request.</param>
    public void PurchaseSlot(TriggeredOfferData data, int slotIndex, Node? flyFrom, Action<bool> completed)
    {
        var (offer, slot) = (data.offer, data.offer.slots[slotIndex]);
        if (!Purchaser.canMakePurchases || offer.IsSlotLocked(slotIndex) || offer.IsFullyPurchased || system.Groups.Holding(offer.id) is [])
        {
            completed(false);
            return;
        }

        var parameters = data.analyticData.DescribePurchase(slot);
        if (slot.isValidProduct && LotsManager.TryGetProduct(slot.id, out var product))
        {
            data.analyticData.lastClickedSlot = slot.id;
            product.FillAnalyticData(parameters);
        }

        processor.PurchaseSlot(offer, slot, flyFrom, isBought =>
        {
            if (isBought) WelcomeOfferRules.SellOutOtherChoices(offer);
            Log.Guard(() => completed(isBought), this);
            if (isBought)
            {
                Log.Guard(() => ReportLockedSlot(slot, parameters), slot.id);
                system.OnOfferPurchased(offer, data.Group);
            }

            // A segment that came during the payment has had to leave this slot alone.
            AIOfferSegmentationInitializer.Rebinder?.Apply();
        });
    }

    public bool Handles(ConsumableLot product) => FindOffer(product.id) is not null;

    public void ProcessUnprocessed(ConsumableLot product)
    {
        var offer = FindOffer(product.id)!;
        var slot = AsBought(offer.slots.First(slot => slot.id == product.id));

        // Settling the order counts the purchase, which decides whether the offer is used up.
        Purchaser.GetUnProcessedPurchases().FirstOrDefault(pair => pair.product == product)?.ProcessPurchase();
        processor.Debts.Add(offer, slot);
        WelcomeOfferRules.SellOutOtherChoices(offer);
        RunInternalDebtDistribution();
        system.OnOfferPurchased(offer, system.Groups.All.FirstOrDefault(group => group.currentOfferId == offer.id));
        system.RefreshPopup(offer);
    }

    public void RunInternalDebtDistribution()
    {
        AIOfferPurchaseSnapshots.ProcessPending(processor.Debts);
        processor.Debts.DistributeSavedDebt();
    }

    static void ReportLockedSlot(Slot slot, Dictionary<string, object> parameters)
    {
        if (!slot.hasLockCondition) return;
        EventFomoOfferPurchase.SendOfferLockSlot(slot.id, parameters);
        if (!slot.isValidProduct) EventPurchase.SendForFreeOfferSlot(slot.id, parameters);
    }

    /// <summary>The pool or the segment may have changed since the player paid.</summary>
    static Slot AsBought(Slot slot)
    {
        if (!TransactionsContainer.TryGetPurchasedUnits(slot.id, out var units)) return slot;
        var bought = slot.With(units);
        return bought.Check() && bought.GetUnits().Count == units.Length ? bought : slot;
    }

    /// <summary>Of several offers with such a slot, one that is up comes first.</summary>
    Offer? FindOffer(string lotId) => system.offersPool
        .Where(offer => offer.slots.Any(slot => slot.id == lotId))
        .OrderBy(offer => system.Groups.Holding(offer.id).Count == 0)
        .FirstOrDefault();
}
