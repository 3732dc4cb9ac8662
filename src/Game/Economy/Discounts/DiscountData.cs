namespace Kestova.Game.Economy;

/// <summary>How much less something costs now.</summary>
/// <param name="discountTitle">In percent, for badges.</param>
public readonly record struct DiscountData(bool hasDiscount, int discountTitle, float priceMultiplier);
