/*
 * Carries one purchase from the button press to the goods, by a route that depends on the slot's
 * pricing type. Each successful route ends in Deliver, which records a debt, claims it and reports
 * success; the others end in Fail. Free, resource and video purchases are counted here first,
 * while store purchases are not.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>Takes the price of a slot, counts the purchase and delivers the goods.</summary>
public sealed class LiveOpsPurchaseProcessor(OfferDebts debts)
{
    public OfferDebts Debts { get; } = debts;

    /// <param name="flyFrom">Where the rewards fly out of; null to show them in a chest.</param>
    /// <param name="completed">Hears whether it was bought.</param>
    public void PurchaseSlot(Offer offer, Slot slot, Node? flyFrom, Action<bool> completed)
    {
        switch (slot.pricingType)
        {
            // Stands first because the first matching case wins: a used-up slot reaches neither
            // the store, the video nor the player's balance.
            case var _ when !slot.isWithinPurchaseLimit:
                DebugEx.Log(LogModule.Offers, $"Purchase limit reached for slot {slot.id}");
                Fail();
                break;
            case PricingType.Iap:
                BuyInStore(offer, slot, Deliver, Fail);
                break;
            case PricingType.Free:
                EventOffering.SendBuyClickNonPaid(Slot.FreePrice, slot.id, offer.groupId, offer.id);
                CountAndDeliver();
                break;
            case PricingType.Resources:
                EventOffering.SendBuyClickNonPaid(slot.GetAltPrice()[0].id, slot.id, offer.groupId, offer.id);
                PayWithResources();
                break;
            case PricingType.Ads when Ads.Ads.GetAvailabilityAuctionable():
                Ads.Ads.GetAuctionable(slot.id).OnCompleted(CountAndDeliver).OnFailed(_ => Fail()).Start();
                break;
            // An Ads slot also lands here when no video is available, since the condition on its
            // case is then false.
            default:
                UIPoppingAlert.ShowText(Stage.Current.Pointer.Position, MergeLocalization.GetLocalization("ui_button_text_rv_no_ads"));
                Fail();
                break;
        }

        void PayWithResources()
        {
            if (ResourcePrice.TrySpend(slot.GetAltPrice())) CountAndDeliver();
            else Fail();
        }

        void CountAndDeliver()
        {
            // Store purchases go straight to Deliver, as counting them here too would count them
            // twice.
            slot.OnPurchased();
            Deliver(null);
        }

        void Deliver(string? snapshotId)
        {
            // Add saves the debt before the claim starts, so goods whose claim is cut short are
            // still owed and DistributeSavedDebt can hand them out later.
            var debt = Debts.Add(offer, slot);
            // The slot is already paid for, so an error while claiming must not keep the caller
            // from hearing true.
            Log.Guard(() => Debts.Claim(debt, flyFrom, snapshotId), slot.id);
            completed.Raise(true);
        }

        // Mostly the player has just changed their mind, so it is no error.
        void Fail()
        {
            DebugEx.LogWarning(LogModule.Offers, $"Purchase failed for slot {slot.id}");
            completed(false);
        }
    }

    /// <summary>The product counts the purchase itself.</summary>
    static void BuyInStore(Offer offer, Slot slot, Action<string?> deliver, Action fail)
    {
        var product = LotsManager.GetProductByLotId(slot.id);
        EventOffering.SendBuyClick(product, slot.id);
        // Set before Buy, so that it is in place when the store answers. The snapshot id it passes
        // on is marked as granted once the debt is settled.
        product.SetPurchaseCallback((isPaid, pair) =>
        {
            Log.Guard(() => EventFomoOfferPurchase.Send(isPaid, pair), nameof(EventFomoOfferPurchase));
            if (isPaid) deliver(AIOfferPurchaseSnapshots.OnIapSuccess(offer, slot, pair));
            else fail();
        });
        product.Buy();
    }
}
