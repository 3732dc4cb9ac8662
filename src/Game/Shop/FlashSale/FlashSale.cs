/*
 * Holds the goods of the flash sale and replaces them as a whole. Each new set comes from a fresh
 * FlashSaleGeneration and goes into flashSaleSave, which GetSlots and the stock lookup read. The
 * constructor starts the timer and fills an empty sale; later sets come through RefreshSlots or,
 * for the tutorial, GenerateFtueSlots. Below the level in the config, none of these paths changes
 * the goods.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Ads;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>Sells a few of the items that the player's orders still need.</summary>
public sealed class FlashSale : RefreshableSection
{
    public const string FLASH_SALE_CONFIG_KEY = "shop_flash_sales_config";
    const string FLASH_SALE_OBSOLETE_SAVE_KEY = "ShopConifg_flash_sale_Save";

    readonly FlashSaleConfig flashSaleConfig = FlexValues.GetObject<FlashSaleConfig>(FLASH_SALE_CONFIG_KEY) ?? new();
    readonly FlashSaleSave flashSaleSave = new();
    readonly Func<List<Goal>> getCurrentGoals;
    readonly Func<List<Goal>?> getNextLevelGoals;
    readonly Func<string, int> flashSaleItemValueStored;

    /// <param name="flashSaleItemValueStored">How much of a chain the player holds, counted in its first item.</param>
    public FlashSale(Func<List<Goal>> getCurrentGoals, Func<List<Goal>?> getNextLevelGoals, Func<string, int> flashSaleItemValueStored)
        : base(AdsPlacement.RefreshFlashSale, EnumCurrencySink.S_FlashSaleRefresh)
    {
        (this.getCurrentGoals, this.getNextLevelGoals, this.flashSaleItemValueStored) = (getCurrentGoals, getNextLevelGoals, flashSaleItemValueStored);
        // Comes before the first filling, which resets this timer.
        StartTimer(new("FlashSaleTimer", flashSaleConfig.refreshAutoTimerH, flashSaleSave));
        TryInitializeSlots();
        ProfileStorage.RemoveObsoleteShopSectionSave(FLASH_SALE_OBSOLETE_SAVE_KEY);
    }

    public override int RefreshPriceGem => flashSaleConfig.refreshPriceGem;

    public override bool IsFeatureEnabled() => ProfileStorage.numLevels >= flashSaleConfig.levelFrom;

    public bool IsFeatureUsed() => flashSaleSave.isFeatureUsed;

    public override IReadOnlyList<ShopSlot> GetSlots() => flashSaleSave.slots;

    public bool IsAvailableForSale(ItemData itemData) => TryGetProductData(itemData, out _);

    /// <summary>Finds an item that is in stock.</summary>
    public bool TryGetProductData(ItemData itemData, [NotNullWhen(true)] out IShopProductData? productData)
    {
        // A slot that is sold out is still found here, but its count of 0 fails the next check; so
        // does a missing slot, as null >= 1 is false.
        var slot = IsFeatureEnabled() ? flashSaleSave.slots.Find(slot => slot.GetItemCode() == itemData.itemCode) : null;
        productData = slot?.GetProductsCount() >= 1 ? slot : null;
        return productData is not null;
    }

    /// <summary>Fills a sale that has just opened.</summary>
    public void TryInitializeSlots()
    {
        if (!IsFeatureEnabled() || flashSaleSave.slots.Count > 0) return;
        RefreshSlots(RefreshType.Auto);
        Timer.ResetTimer();
    }

    public override void RefreshSlots(RefreshType type)
    {
        if (!IsFeatureEnabled()) return;
        flashSaleSave.UpdateSlots(GenerateFlashSaleSlots());
        // An automatic refresh doesn't count as use, so FTUEFlashSale, which needs an unused sale,
        // can still become due after it.
        if (type is not RefreshType.Auto) flashSaleSave.SetFeatureUsed();
        UpdateState();
    }

    /// <summary>New goods, of which the first is a gift.</summary>
    public void GenerateFtueSlots()
    {
        // If nothing could be generated, the old slots and the running timer stay as they are.
        if (!IsFeatureEnabled() || GenerateFlashSaleSlots() is not [var first, .. var others]) return;
        flashSaleSave.UpdateSlots([new(first.GetItemObject(), 1, ShopCurrencyType.free), .. others]);
        UpdateState();
        Timer.ResetTimer();
    }

    internal void BuyItem(FlashSaleSlot slot) => TakeFromStock(slot, "flash sale", flashSaleSave.SetFeatureUsed);

    /// <summary>
    /// The slots on sale go in as the previous ones, so a new set avoids their items except as a
    /// last resort. The next level's goals are passed as a function, called only when the current
    /// goals fill too few slots.
    /// </summary>
    List<FlashSaleSlot> GenerateFlashSaleSlots() =>
        new FlashSaleGeneration(flashSaleConfig, flashSaleSave.slots, flashSaleItemValueStored).Run(getCurrentGoals(), getNextLevelGoals);
}
