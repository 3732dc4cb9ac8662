namespace Kestova.Game.Economy;

/// <summary>The inventory's size and the prices of more slots.</summary>
public sealed record InventoryConfigObject
{
    /// <summary>The slots that every player starts with.</summary>
    public int initialSlotsAmount { get; init; } = 6;

    /// <summary>The maximum number of slots. It must be a whole number of rows, since the last row is sold at once.</summary>
    public int maxSlotsAmount { get; init; } = 54;

    /// <summary>The coin price of a slot, by the number already bought; the last price repeats.</summary>
    public IReadOnlyList<int> slotPrice { get; init; } = [50, 100, 150, 200, 300, 400, 500, 750, 1000];

    /// <summary>The gem price of each further row.</summary>
    public IReadOnlyList<int> slotPriceGems { get; init; } = [50, 80, 120, 160, 200];
}
