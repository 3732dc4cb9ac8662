using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>The discount settings from the remote values.</summary>
/// <param name="Values">Shares of the price, for one use after the other; the last one stays.</param>
/// <param name="Placements">The places whose prices fall.</param>
/// <param name="LastLevel">-1 when there is none.</param>
/// <param name="Count">How many discounts a player gets before the pause.</param>
/// <param name="Pause">The pause in hours.</param>
sealed record DiscountsConfig(
    bool IsEnabled,
    IReadOnlyList<float> Values,
    IReadOnlyCollection<string> Placements,
    int FirstLevel,
    int LastLevel,
    int Count,
    int Pause)
{
    const int UNLIMITED_LEVEL_INDEX = -1;

    public static readonly DiscountsConfig None = new(false, [], [], 0, UNLIMITED_LEVEL_INDEX, 0, 0);

    public static DiscountsConfig Read() => new(
        FlexValues.GetBool("gems_discounts_enabled"),
        FlexValues.GetObject<DiscountsValuesConfig>("gems_discounts_values_config")?.values ?? [],
        [
            .. (FlexValues.GetObject<Dictionary<string, int>>("gems_discounts_placements") ?? [])
                .Where(static placement => placement.Value == 1)
                .Select(static placement => placement.Key),
        ],
        (int)FlexValues.GetLong("gems_discounts_level_start"),
        (int)FlexValues.GetLong("gems_discounts_level_end"),
        (int)FlexValues.GetLong("gems_discounts_count"),
        (int)FlexValues.GetLong("gems_discounts_cooldown"));

    public bool Covers(string placement, int level) =>
        IsEnabled && level >= FirstLevel && (level <= LastLevel || LastLevel == UNLIMITED_LEVEL_INDEX) && Placements.Contains(placement);

    sealed class DiscountsValuesConfig
    {
        public float[] values = [];
    }
}
