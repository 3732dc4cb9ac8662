/*
 * Restores the sale's slots, the time of its last refresh and a usage flag from one stored object
 * when FlashSaleSave is constructed. Each public setter changes its part in memory and then has
 * Save write all three together. FlashSaleSlot works out its price from the item's data whenever a
 * slot is built, restored ones included.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Shop;

/// <summary>An item of the flash sale, at the price that the item itself names.</summary>
public sealed class FlashSaleSlot(ItemObject item, int productsCount, ShopCurrencyType currency)
    : ShopSlot(item, productsCount, new(currency, PriceOf(item.currentItemData, currency)))
{
    /// <summary>
    /// Static, because it runs for the base constructor's arguments, before the slot exists. A
    /// currency other than gems and coins gives 0.
    /// </summary>
    static int PriceOf(ItemData item, ShopCurrencyType currency) => currency switch
    {
        ShopCurrencyType.gems => item.flashSalesPriceGems,
        ShopCurrencyType.coins => item.flashSalesPriceCoins,
        _ => 0,
    };
}

/// <summary>Keeps the flash sale between runs. Prices aren't stored, so they follow the items.</summary>
sealed class FlashSaleSave : ISectionSave
{
    const string Key = "FlashSaleSave.data";

    DateTime lastRefreshTime;

    public FlashSaleSave()
    {
        // When nothing is stored, data is null, which gives the default DateTime, false and no
        // slots.
        var data = DataStorage.GetObject<FlashSaleSaveData>(Key, JsonUtil.SerializerMode.Default, deviceSpecific: false);
        (lastRefreshTime, isFeatureUsed) = (data?.lastRefreshTime ?? default, data?.isFeatureUsed ?? false);
        slots = [.. (data?.slots ?? []).Select(Restore)];
    }

    public List<FlashSaleSlot> slots { get; private set; }

    /// <summary>Whether the player has ever bought an item or a refresh.</summary>
    public bool isFeatureUsed { get; private set; }

    public DateTime GetLastRefreshTime() => lastRefreshTime;

    public void SetLastRefreshTime(DateTime time)
    {
        lastRefreshTime = time;
        Save();
    }

    public void SetFeatureUsed()
    {
        isFeatureUsed = true;
        Save();
    }

    public void UpdateSlots(List<FlashSaleSlot> newSlots)
    {
        // Keeps the caller's own list, so later changes to it show in slots but are stored only by
        // the next Save.
        slots = newSlots;
        Save();
    }

    static FlashSaleSlot Restore(FlashSaleSlotSaveData saved) => new(
        ResourcesPack.instance.GetItemObjectByCode(saved.itemCode)
            ?? ShopSlot.ReplaceMissing($"ItemObject not found from FlashSaleSave by code: {saved.itemCode}"),
        saved.productsCount,
        saved.currencyType);

    void Save()
    {
        // Uses the constructor's key and serializer mode, so that the next run can read the entry
        // back.
        var saved = slots.ConvertAll(static slot => new FlashSaleSlotSaveData(slot.GetItemCode(), slot.GetProductsCount(), slot.paymentType.currencyType));
        var data = new FlashSaleSaveData(saved, lastRefreshTime, isFeatureUsed);
        DataStorage.SetString(Key, JsonUtil.Serialize(data, JsonUtil.SerializerMode.Default), false);
        DataStorage.Save(false);
    }

    sealed record FlashSaleSaveData(List<FlashSaleSlotSaveData>? slots, DateTime lastRefreshTime, bool isFeatureUsed);

    sealed record FlashSaleSlotSaveData(string itemCode, int productsCount, ShopCurrencyType currencyType);
}
