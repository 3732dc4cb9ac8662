using Kestova.Game.Platform;

namespace Kestova.Game.Economy;

/// <summary>The inventory's capacity and the purchase of slots.</summary>
public sealed class InventorySlots(InventoryConfigObject config)
{
    /// <summary>The number of slots in a row.</summary>
    public const int Row = 6;

    const string KEY_BOUGHT_BY_COINS = "InventoryPopup_boughtByCoins";
    const string KEY_BOUGHT_BY_GEMS = "InventoryPopup_boughtByGems";

    /// <summary>Raised when slots have been added.</summary>
    public event Action? Grown;

    public static int Capacity => ProfileStorage.inventoryCapacity;

    /// <summary>The last row is sold as a whole.</summary>
    public bool IsSlotForSale => Capacity < config.maxSlotsAmount && Capacity + Row != config.maxSlotsAmount;

    public bool IsRowForSale => Capacity <= config.maxSlotsAmount - Row;

    public int SlotPrice => config.slotPrice[Math.Min(BoughtByCoins, config.slotPrice.Count - 1)];

    public int RowPrice => config.slotPriceGems[Math.Min(BoughtByGems, config.slotPriceGems.Count - 1)];

    static int BoughtByCoins => DataStorage.GetCount(KEY_BOUGHT_BY_COINS, deviceSpecific: false);

    static int BoughtByGems => DataStorage.GetCount(KEY_BOUGHT_BY_GEMS, deviceSpecific: false);

    /// <summary>Gives a new player the initial slots, and derives the purchase count for saves that lack it.</summary>
    public void Init()
    {
        ProfileStorage.inventoryCapacity = Math.Clamp(Capacity, config.initialSlotsAmount, config.maxSlotsAmount);
        if (!DataStorage.HasKey(KEY_BOUGHT_BY_COINS)) DataStorage.SetInt(KEY_BOUGHT_BY_COINS, Capacity - config.initialSlotsAmount, false);
    }

    /// <summary>Buys a slot for coins; returns false if it can't.</summary>
    public bool TryBuySlot()
    {
        if (Capacity >= config.maxSlotsAmount) return false;
        var sink = SinkOf(default);
        if (!CurrencyManager.instance.coinsSystem.SpendCoins(SlotPrice, sink.sourceType, sink.source)) return false;
        DataStorage.SetInt(KEY_BOUGHT_BY_COINS, Math.Min(BoughtByCoins + 1, config.slotPrice.Count - 1), false);
        Grow(1);
        return true;
    }

    /// <summary>Buys a row for gems. The payment may complete later.</summary>
    public void BuyRow()
    {
        if (!IsRowForSale) return;
        CurrencyManager.instance.gemsSystem.SpendGems(
            RowPrice,
            isPaid =>
            {
                if (!isPaid) return;
                DataStorage.SetInt(KEY_BOUGHT_BY_GEMS, Math.Min(BoughtByGems + 1, config.slotPriceGems.Count - 1), false);
                Grow(Row);
            },
            "",
            SinkOf(EnumNotEnoughTrigger.not_enough_gems_inventory_buy_row));
    }

    void Grow(int places)
    {
        ProfileStorage.inventoryCapacity += places;
        DataStorage.Save(false);
        GeneralAchievementsRemote.OnInventoryExpanded();
        Grown.Raise();
    }

    static CurrencySinkDataContainer SinkOf(EnumNotEnoughTrigger trigger) =>
        new(trigger, EnumCurrencySink.GF_StorageExpansion, EnumCurrencySink.Q_StorageExpansion, EnumCurrencySink.W_StorageExpansion);
}
