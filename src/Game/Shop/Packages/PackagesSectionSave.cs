/*
 * Holds the crates on sale, the time of their last refresh and the mode they were made in, and
 * mirrors all three in one stored record. The constructor reads that record once, and each setter
 * replaces its part in memory and then writes the whole record through Save. Items are stored by
 * code, so loading looks each one up again and attaches a price multiplier that is worked out
 * anew.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Shop;

/// <summary>A crate that is on sale. A negative stock stands for no limit.</summary>
public sealed class PackagesSectionSlot(ItemObject item, int productsCount, ShopPaymentType paymentType)
    : ShopSlot(item, productsCount, paymentType);

/// <summary>Keeps the packages between runs.</summary>
sealed class PackagesSectionSave : ISectionSave
{
    const string Key = "PackagesSectionSave.data";

    DateTime lastRefreshTime;

    public PackagesSectionSave()
    {
        // Without stored data this starts with the default time, the fixed mode and no slots.
        var data = DataStorage.GetObject<PackagesSectionSaveData>(Key, JsonUtil.SerializerMode.Default, deviceSpecific: false);
        (lastRefreshTime, useEarthquakeLogic) = (data?.lastRefreshTime ?? default, data?.useEarthquakeLogic ?? false);
        // Restore reads useEarthquakeLogic, so the mode has to be assigned before the slots are
        // rebuilt. With a crate percentage of 80, a fixed crate stored at 100 comes back as 100
        // with a multiplier of 0.8.
        slots = [.. (data?.slots ?? []).Select(Restore)];
    }

    public List<PackagesSectionSlot> slots { get; private set; }

    /// <summary>The mode in which the slots were made.</summary>
    public bool useEarthquakeLogic { get; private set; }

    public DateTime GetLastRefreshTime() => lastRefreshTime;

    public void SetLastRefreshTime(DateTime time)
    {
        lastRefreshTime = time;
        Save();
    }

    /// <summary>
    /// Keeps the given list itself, not a copy, so later changes to it show in slots but reach
    /// storage only with the next save.
    /// </summary>
    public void UpdateSlots(List<PackagesSectionSlot> newSlots, bool areGenerated)
    {
        (slots, useEarthquakeLogic) = (newSlots, areGenerated);
        Save();
    }

    public void Save()
    {
        var saved = slots.ConvertAll(static slot =>
            new PackagesSectionSlotSaveData(slot.GetItemCode(), slot.GetProductsCount(), slot.paymentType.currencyType, slot.paymentType.value));
        var data = new PackagesSectionSaveData(saved, lastRefreshTime, useEarthquakeLogic);
        DataStorage.SetString(Key, JsonUtil.Serialize(data, JsonUtil.SerializerMode.Default), false);
        DataStorage.Save(false);
    }

    /// <summary>Only base prices are stored, so the fixed crates get their multiplier again.</summary>
    PackagesSectionSlot Restore(PackagesSectionSlotSaveData saved) => new(
        ResourcesPack.instance.GetItemObjectByCode(saved.itemCode)
            ?? ShopSlot.ReplaceMissing($"ItemObject not found from PackagesSectionSave by code: {saved.itemCode}"),
        saved.productsCount,
        new(saved.currencyType, saved.price, useEarthquakeLogic ? 1 : ShopConifg.GetSectionMultiplier(ShopSection.crates)));

    sealed record PackagesSectionSaveData(List<PackagesSectionSlotSaveData>? slots, DateTime lastRefreshTime, bool useEarthquakeLogic);

    sealed record PackagesSectionSlotSaveData(string itemCode, int productsCount, ShopCurrencyType currencyType, int price);
}
