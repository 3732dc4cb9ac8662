namespace Kestova.Game.Shop;

/// <summary>The remote settings of the flash sale.</summary>
public sealed class FlashSaleConfig : ICheckedRecord
{
    public int levelFrom = 5;
    public float refreshAutoTimerH = 6;
    public int refreshPriceGem = 15;

    /// <summary>Orders that are at least this far get the prices of the first group.</summary>
    public float orderCompletionRatioThreshold = 0.15f;

    public int slotPurchaseLimitMax = 5;
    public int slotsPerChainMax = 2;

    /// <summary>With fewer slots than this, the next level's orders count too.</summary>
    public int slotsCountThreshold = 2;

    public bool useCoins;

    /// <summary>Only a price range that ends at or below this may be sold for coins.</summary>
    public int coinsSlotThreshold;

    /// <summary>One price range for each slot: first those for orders that are under way, then those for the others.</summary>
    public List<List<SlotPriceConfig>> slotGroups = [];

    public string? FindFault() => SectionTimer.FindFault(refreshAutoTimerH);
}

/// <summary>The gem prices that the item of one slot may have.</summary>
public sealed record SlotPriceConfig(int gemPriceMin, int gemPriceMax)
{
    public bool IsPriceFitting(int price) => gemPriceMin <= price && price <= gemPriceMax;

    public bool IsEligibleForCoinUsage(int maxPriceLimit) => maxPriceLimit >= gemPriceMax;

    public override string ToString() => $"[{gemPriceMin}-{gemPriceMax}]";
}
