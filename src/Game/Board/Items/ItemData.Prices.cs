using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Game.Board;

public sealed partial class ItemData
{
    const string PricesKey = "items_prices";

    static PricesConfig[]? pricesConfigs;

    /// <summary>Reads the prices that remote values override, now and whenever those change. Later calls do nothing.</summary>
    public static void Init()
    {
        if (pricesConfigs is not null) return;
        pricesConfigs = [];
        FlexValues.onUpdated += FlexValuesUpdated;
        FlexValuesUpdated();
    }

    /// <summary>The item's key in price lists: its chain and level, such as xp3.</summary>
    public string GetIdKey() => string.Create(CultureInfo.InvariantCulture, $"{activeData.ChainName}{activeData.Order + 1}");

    public int GetCostCoins() => FindPrice() is { coins: >= 0 and var coins } ? coins : coinsCost;

    public int GetCostGems() => FindPrice() is { gems: >= 0 and var gems } ? gems : gemsCost;

    internal static void ResetAll() => pricesConfigs = null;

    PricesConfig? FindPrice()
    {
        if (pricesConfigs is not { Length: > 0 }) return null;
        var key = GetIdKey();
        return Array.FindLast(pricesConfigs, price => price.id == key);
    }

    static void FlexValuesUpdated() => pricesConfigs = FlexValues.GetObject<PricesConfig[]>(PricesKey, JsonUtil.SerializerMode.FastWithWrapper) ?? [];
}
