using Kestova.Game.Economy;

namespace Kestova.Game.Offers;

/// <summary>A slot that is paid for and not granted yet, with its goods as they were bought.</summary>
public sealed class DebtSaveData
{
    public string offerId = "";
    public Slot slot = new();
    public PricingType pricingType;
}

/// <summary>
/// What the offers owe the player. A debt leaves the list in the same write as its goods, so one that a kill leaves behind is paid once.
/// </summary>
public sealed class OfferDebts(IRewardClaimHandler chestScreen)
{
    const string Key = "LiveOpsPurchaseProcessor.storageDebtData";

    readonly List<DebtSaveData> debts = Read();
    readonly HashSet<DebtSaveData> beingClaimed = [];

    /// <param name="isFromIap">A slot that others unlock counts as bought too.</param>
    public static RewardOrigin OriginOf(string offerId, bool isFromIap) =>
        new(EnumCurrencySourceType.ConfigurableOffer, EnumCurrencySource.Custom) { pathCustom = offerId, isFromIap = isFromIap };

    public bool Has(string offerId, string lotId) => debts.Exists(debt => debt.offerId == offerId && debt.slot.id == lotId);

    public DebtSaveData Add(Offer offer, Slot slot)
    {
        var debt = new DebtSaveData { offerId = offer.id, slot = slot, pricingType = slot.pricingType };
        debts.Add(debt);
        Save();
        return debt;
    }

    /// <summary>Shows a chest for each debt that has none yet.</summary>
    public void DistributeSavedDebt()
    {
        foreach (var debt in debts.Except(beingClaimed).ToArray()) Claim(debt, flyFrom: null, snapshotId: null);
    }

    /// <param name="flyFrom">Where the rewards fly out of; null to show them in a chest.</param>
    /// <param name="snapshotId">The purchase snapshot that is settled with it.</param>
    public void Claim(DebtSaveData debt, Node? flyFrom, string? snapshotId)
    {
        List<ItemPack> packs = [.. debt.slot.GetUnits().Select(static unit => new ItemPack(unit))];
        var origin = OriginOf(debt.offerId, debt.pricingType is PricingType.Iap || debt.slot.hasLockCondition) with
        {
            isFromAds = debt.pricingType is PricingType.Ads,
        };
        beingClaimed.Add(debt);
        if (flyFrom is { Exists: true }) RewardDistributor.GrantWithFlight(packs, origin, flyFrom, Settle);
        else chestScreen.Show(packs, new(origin.sourceType, origin.source), Grant, debt.slot.id);

        void Grant(bool isDoubled, string analyticsKey)
        {
            // The chest screen has opened the album chests itself.
            if (!isDoubled) RewardDistributor.GrantSilently(packs.Where(static pack => pack.Kind is not RewardType.AlbumChest), origin, Settle);
            else RewardDistributor.GrantSilently(packs.Where(CanBeDoubled), origin with { isFromIap = false });
        }

        void Settle()
        {
            debts.Remove(debt);
            beingClaimed.Remove(debt);
            Save();
            if (snapshotId is not null) AIOfferPurchaseSnapshots.MarkGranted(snapshotId);
        }
    }

    static bool CanBeDoubled(ItemPack pack) => pack.Kind is not RewardType.RandomChest;

    static List<DebtSaveData> Read() =>
        DataStorage.GetObject<List<DebtSaveData>>(Key, JsonUtil.SerializerMode.Default, deviceSpecific: true) ?? [];

    void Save()
    {
        DataStorage.SetString(Key, debts.Count == 0 ? "" : JsonUtil.Serialize(debts, JsonUtil.SerializerMode.Default), deviceSpecific: true);
        DataStorage.Save(true);
    }
}
