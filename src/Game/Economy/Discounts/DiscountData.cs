namespace Kestova.Game.Economy;

/// <summary>The current discount on a price.</summary>
/// <param name="discountTitle">In percent, for badges.</param>
public readonly record struct DiscountData(bool hasDiscount, int discountTitle, float priceMultiplier);
