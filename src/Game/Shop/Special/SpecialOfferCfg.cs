using Kestova.Game.Economy;

namespace Kestova.Game.Shop;

/// <summary>One entry of the pool of special offers. A limit or level of -1 is no bound.</summary>
/// <param name="gems">One entry for each episode, like <paramref name="items"/>.</param>
/// <param name="duration">In hours.</param>
public sealed record SpecialOfferCfg(
    string id = "", string iapName = "", string style = "", int[]? gems = null, ItemPack[][]? items = null,
    int showLimit = 0, int purchaseLimit = 0, int levelStart = 0, int levelEnd = 0, float duration = 0)
{
    static readonly Dictionary<string, SpecialOfferStyle> styles = new()
    {
        ["basic"] = new(SpecialOfferType.Basic, OfferTheme.Basic),
        ["welcome"] = new(SpecialOfferType.Welcome, OfferTheme.Welcome),
        ["premium"] = new(SpecialOfferType.Premium, OfferTheme.Premium),
        ["new_year"] = new(SpecialOfferType.NewYear, OfferTheme.NewYear, HasHolidayJob: true),
        ["valentine_day"] = new(SpecialOfferType.Valentine, OfferTheme.Valentine, HasHolidayJob: true),
        ["shamrock_day"] = new(SpecialOfferType.Shamrock, OfferTheme.Shamrock, HasHolidayJob: true),
        ["easter_day"] = new(SpecialOfferType.Easter, OfferTheme.Easter, HasHolidayJob: true),
        ["halloween"] = new(SpecialOfferType.Halloween, OfferTheme.Halloween, HasHolidayJob: true),
        ["spring_sales"] = new(SpecialOfferType.SpringSales, OfferTheme.Spring),
        ["earth_day"] = new(SpecialOfferType.EarthDay, OfferTheme.Earth),
        ["mother_day"] = new(SpecialOfferType.MotherDay, OfferTheme.Mother),
    };

    /// <summary>Null for an unknown style: such an offer has neither badge nor popup.</summary>
    public SpecialOfferStyle? GetStyle() => styles.GetValueOrDefault(style ?? "");
}

/// <param name="HasHolidayJob">Whether its reports name the holiday side jobs in progress.</param>
public sealed record SpecialOfferStyle(SpecialOfferType Type, OfferTheme Theme, bool HasHolidayJob = false);

public enum SpecialOfferType
{
    None,
    Basic,
    Welcome,
    Premium,
    NewYear,
    Valentine,
    Shamrock,
    Easter,
    Halloween,
    SpringSales,
    EarthDay,
    MotherDay,
}
