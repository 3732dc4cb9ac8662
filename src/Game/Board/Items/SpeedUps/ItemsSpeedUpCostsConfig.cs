namespace Kestova.Game.Board;

/// <summary>The speed-up prices, one row per item.</summary>
public sealed class ItemsSpeedUpCostsConfig(params IEnumerable<ItemSpeedUpCost> costs)
{
    readonly List<ItemSpeedUpCost> rows = [.. costs];

    /// <summary>The item's row; a row with unaffordable prices if it has none.</summary>
    public ItemSpeedUpCost GetCostData(int order, string chainType) =>
        GetElementIdx(order, chainType) is >= 0 and var index ? rows[index] : ItemSpeedUpCost.GetDefault();

    /// <summary>The place of the item's row, or -1.</summary>
    public int GetElementIdx(int order, string chainType) => Find(item => item.Order == order && item.ChainName == chainType);

    /// <inheritdoc cref="GetElementIdx(int, string)"/>
    public int GetElementIdx(string itemCode) => Find(item => item.itemCode == itemCode);

    /// <summary>Adds a row for an item that has none.</summary>
    public void TryAddRuntimeCostValue(ItemSpeedUpCost row)
    {
        if (row.itemObject is { } item && GetElementIdx(item.GetItemCode()) < 0) rows.Add(row);
    }

    public ItemsSpeedUpCostsConfig Clone() => new(rows);

    internal void Set(ItemSpeedUpCost row)
    {
        if (row.itemObject is { } item && GetElementIdx(item.GetItemCode()) is >= 0 and var index) rows[index] = row;
        else rows.Add(row);
    }

    int Find(Predicate<ItemData> matches) => rows.FindIndex(row => row.itemObject is { isLocked: false, isBoxed: false } item && matches(item.currentItemData));
}
