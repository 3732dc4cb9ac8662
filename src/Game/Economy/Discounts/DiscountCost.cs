namespace Kestova.Game.Economy;

/// <summary>A price in gems. Paying one with a discount uses the discount up.</summary>
public readonly record struct DiscountCost(bool hasDiscount, int cost);
