namespace Kestova.Analytics;

/// <summary>The part of the game that something was spent in.</summary>
public enum EnumCurrencySinkType
{
    Unknown,
    GameField,
    Shop = 3,
    Workshop,
    HotPlates,
    big_order,
    dirty_plates,
    golden_fever,
    surprise_egg,
    burger,
    Social,
    wax,
    music,
    new_year,
    valentine,
    shamrock,
    easter,
}
