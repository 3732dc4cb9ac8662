using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>
/// Puts a segment's slots into the pool. A slot changes only together with its store product, so the player is always charged the
/// price that the popup shows. Without an assignment the pool stays as it is.
/// </summary>
public sealed class AIOfferSegmentRebinder(OfferPoolConfig pool, AIOfferAssignmentSource source)
{
    public event Action<Offer>? OfferChanged;

    /// <summary>May be called at any time: it changes what isn't as the segment wants it, and can be changed now.</summary>
    public void Apply()
    {
        if (source.Current is not { } assignment || !Purchaser.initialized) return;
        foreach (var offer in pool)
        {
            var changed = Enumerable.Range(0, offer.slots.Length).Count(index => TryApply(assignment, offer, index));
            if (changed > 0) OfferChanged.Raise(offer);
        }
    }

    static bool TryApply(AIOfferSegmentAssignment assignment, Offer offer, int index)
    {
        var slot = offer.slots[index];
        if (slot.pricingType is not (PricingType.Iap or PricingType.Free)) return false;
        if (assignment.FindPatch(offer, slot) is not { iap.Length: > 0 } patch) return false;

        var effective = patch.BuildEffectiveSlot(slot);
        if (!OfferPoolConfig.IsValid(effective) || (slot.isValidProduct && !effective.isValidProduct))
        {
            return Skip(offer, slot, "The segment's slot is not valid");
        }

        if ((effective.iap, effective.discount) == (slot.iap, slot.discount) && effective.CompareItems(slot)) return false;
        if (effective.isValidProduct && !TryBind(offer, effective)) return false;

        offer.slots[index] = effective;
        DebugEx.Log(
            LogModule.Segmentation,
            $"[SegmentationV2-apply] batch={assignment.batchId} segment={assignment.segmentId} "
            + $"{offer.groupId}/{offer.id}/{slot.id} iap={patch.iap} discount={patch.discount}");
        return true;
    }

    static bool TryBind(Offer offer, Slot effective)
    {
        // The answer to a payment that is under way must find the product that began it.
        if (LotsManager.TryGetProduct(effective.id, out var old) && old.hasPurchaseCallback) return false;
        if (Purchaser.FindProduct(effective.iap) is not { } priceSource)
        {
            return Skip(offer, effective, $"Segment IAP '{effective.iap}' is not a registered store product");
        }

        var product = new ConsumableLot(effective);
        product.SyncPriceFrom(priceSource);
        if (!Purchaser.TryReplaceProduct(old, product) && !Purchaser.AddProduct(product))
        {
            return Skip(offer, effective, $"Failed to register product for {effective.id} (iap={effective.iap})");
        }

        // The old price must stay known, for other slots that name it and for the next segment.
        if (old is not null && Purchaser.FindProduct(old.storeProductId) is null)
        {
            var price = new ProductMock(old.storeProductId);
            price.SyncPriceFrom(old);
            Purchaser.AddProduct(price);
        }

        LotsManager.OverrideProduct(effective.id, product, effective);
        return true;
    }

    static bool Skip(Offer offer, Slot slot, string reason)
    {
        DebugEx.LogWarning(LogModule.Segmentation, $"[AIOfferSegmentRebinder] {reason}; skipping {offer.id}/{slot.id}.");
        return false;
    }
}
