namespace Kestova.Game.Economy;

/// <summary>Knows which prices in gems are lower for a while. No discounts are offered yet.</summary>
public static class DiscountManager
{
    public static DiscountData GetDiscountForPlace(string place) => new(hasDiscount: false, discountTitle: 0, priceMultiplier: 1);
}

/// <summary>How much less something costs now.</summary>
/// <param name="discountTitle">In percent, for badges.</param>
public readonly record struct DiscountData(bool hasDiscount, int discountTitle, float priceMultiplier);

/// <summary>A price in gems, and whether a discount has made it.</summary>
public readonly record struct DiscountCost(bool hasDiscount, int cost);
