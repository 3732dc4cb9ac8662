using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>
/// Writes down what a store purchase gave under a segment, until it is granted. Unlike a debt, a snapshot travels with the cloud
/// save, so that another device can pay it.
/// </summary>
public static class AIOfferPurchaseSnapshots
{
    const string Key = "AIOfferPurchaseSnapshotSave.pending";

    public enum AIOfferPurchaseSnapshotStatus
    {
        pending_grant,
        granted,
    }

    /// <summary>Returns the snapshot's id; null for a purchase without a segment or a transaction id.</summary>
    public static string? OnIapSuccess(Offer offer, Slot slot, PurchasePair purchase)
    {
        if (AIOfferSegmentationInitializer.AssignmentSource?.Current is not { } assignment) return null;
        if (purchase.storeProduct?.transactionId is not { Length: > 0 } id) return null;
        var pending = Read();
        pending[id] = new()
        {
            transactionId = id,
            offerId = offer.id,
            poolSlotId = slot.id,
            segmentId = assignment.segmentId,
            batchId = assignment.batchId,
            iap = slot.iap,
            discount = slot.discount ?? 0,
            items = slot.items,
            purchasedAtUtc = LiveOpsOffersSystem.currentDateTime.ToString("O", CultureInfo.InvariantCulture),
        };
        Write(pending);
        return id;
    }

    public static void MarkGranted(string transactionId)
    {
        var pending = Read();
        if (pending.Remove(transactionId)) Write(pending);
    }

    /// <summary>Grants what is left from earlier runs, unless a debt pays it. It needs the main scene, where chests can be opened.</summary>
    public static void ProcessPending(OfferDebts debts)
    {
        foreach (var (id, snapshot) in Read())
        {
            if (snapshot.status is not AIOfferPurchaseSnapshotStatus.pending_grant) continue;
            var units = debts.Has(snapshot.offerId, snapshot.poolSlotId)
                ? []
                : new Lot(snapshot.poolSlotId, snapshot.iap, snapshot.items).GetUnits();
            RewardDistributor.Grant(
                units.Select(static unit => new ItemPack(unit)), OfferDebts.OriginOf(snapshot.offerId, true), () => MarkGranted(id));
        }
    }

    static Dictionary<string, AIOfferPurchaseSnapshotData> Read() =>
        DataStorage.GetObject<Dictionary<string, AIOfferPurchaseSnapshotData>>(Key, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? [];

    static void Write(Dictionary<string, AIOfferPurchaseSnapshotData> pending)
    {
        DataStorage.SetString(Key, JsonUtil.Serialize(pending, JsonUtil.SerializerMode.Default), deviceSpecific: false);
        DataStorage.Save(true);
    }

    public sealed class AIOfferPurchaseSnapshotData
    {
        public string transactionId = "", offerId = "", poolSlotId = "", segmentId = "", batchId = "", iap = "";
        public int discount;
        public LotUnitData[]? items;
        public string purchasedAtUtc = "";
        public AIOfferPurchaseSnapshotStatus status;
    }
}
