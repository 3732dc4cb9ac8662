namespace Kestova.Game.Economy;

/// <summary>How large the inventory is, and what more of it costs.</summary>
public sealed record InventoryConfigObject
{
    /// <summary>The slots that every player starts with.</summary>
    public int initialSlotsAmount { get; init; } = 6;

    /// <summary>Whole rows, since the last one is sold as a whole.</summary>
    public int maxSlotsAmount { get; init; } = 54;

    /// <summary>The coin price of a slot, by the number already bought; the last price repeats.</summary>
    public IReadOnlyList<int> slotPrice { get; init; } = [50, 100, 150, 200, 300, 400, 500, 750, 1000];

    /// <summary>Gems for one more row, likewise.</summary>
    public IReadOnlyList<int> slotPriceGems { get; init; } = [50, 80, 120, 160, 200];
}
