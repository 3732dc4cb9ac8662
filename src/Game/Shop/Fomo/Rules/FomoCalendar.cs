using System.Globalization;
using System.Text.Json;

namespace Kestova.Game.Shop;

/// <summary>Writes this year's holiday sales, as an operator would. Each is a chain of the holiday's two offers in the pool.</summary>
public static class FomoCalendar
{
    public const string Key = "fomo_triggers_config_2";

    const int Days = 4, LevelFrom = 8;

    static readonly (string Name, int Month, int Day)[] holidays =
        [("valentine", 2, 12), ("shamrock", 3, 15), ("ss", 4, 2), ("earth", 4, 20), ("mother", 5, 8), ("new_year", 12, 28)];

    /// <summary>The badge must open the offer whenever it is tapped, so the groups set no limits of their own.</summary>
    public static string Write(DateTime now) => JsonSerializer.Serialize(
        from holiday in holidays
        select new FomoTriggerGroup.Config(
            id: $"{holiday.Name}_sale",
            triggers: [nameof(EnumNotEnoughTrigger.fomo_offer)],
            sequence_purchase_limit: 2,
            trigger_date_time: new DateTime(now.Year, holiday.Month, holiday.Day).ToString(CultureInfo.InvariantCulture),
            level_from: LevelFrom,
            duration: Days,
            trigger_session_limit: int.MaxValue,
            offers: [$"{holiday.Name}_common", $"{holiday.Name}_super"],
            offers_selection_type: nameof(FomoTriggerGroup.EnumSelectionType.sequence_purchase)));
}
