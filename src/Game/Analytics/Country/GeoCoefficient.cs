using System.Text.Json;

namespace Kestova.Analytics;

/// <summary>What the revenue of a player in one country is divided by, to compare it with that of others.</summary>
public readonly record struct GeoCoefficient(
    string countryCode, float meanRvAdImpressionCoefficient, float totalRevenueCoefficient, float iapCoefficient)
{
    public static readonly GeoCoefficient defaultCoefficient = new("US", 1, 1, 1);
}

/// <summary>The coefficients of all countries that don't take the default ones.</summary>
public sealed class MonsterEventGeoCoefficientConfig(params IReadOnlyList<GeoCoefficient> rows)
{
    const string FileName = "country-coefficients.json";

    public IReadOnlyList<GeoCoefficient> geoCoefficients { get; } = rows;

    public static MonsterEventGeoCoefficientConfig Load() =>
        new(JsonSerializer.Deserialize<GeoCoefficient[]>(File.ReadAllText(Path.Combine(Stage.Current.Folders.Content, FileName)))!);

    /// <param name="coefficient">The default row when the country has none.</param>
    public bool TryGetCoefficientByCountryCode(string? countryCode, out GeoCoefficient coefficient)
    {
        coefficient = geoCoefficients.FirstOrDefault(row => row.countryCode == countryCode);
        if (!string.IsNullOrEmpty(coefficient.countryCode)) return true;

        coefficient = GeoCoefficient.defaultCoefficient;
        return false;
    }
}

/// <summary>The coefficients of the player's country.</summary>
public sealed class MonsterEventGeoCoefficientProvider
{
    GeoCoefficient current;

    public MonsterEventGeoCoefficientProvider(MonsterEventGeoCoefficientConfig config)
    {
        var country = new CountryCodeProviderKestova();
        config.TryGetCoefficientByCountryCode(country.code, out current);
        country.Init(new CountryCodeProviderDevice(), () =>
        {
            if (config.TryGetCoefficientByCountryCode(country.code, out current)) updated.Raise();
        });
    }

    /// <summary>Raised when a late answer about the country has brought another row.</summary>
    public event Action? updated;

    public GeoCoefficient geoCoefficient => current;
}
