using System.Globalization;
using System.Text.Json;

namespace Kestova.Services;

/// <summary>The base prices in US dollars by store id. An id such as "usd_4.99" names its own price; the rest stand in a content file.</summary>
public sealed class PriceList
{
    const string FileName = "store-prices.json", TierPrefix = "usd_";

    Dictionary<string, decimal> Named => field ??=
        JsonSerializer.Deserialize<Dictionary<string, decimal>>(File.ReadAllText(Path.Combine(Stage.Current.Folders.Content, FileName)))!;

    /// <summary>Null for an unknown id.</summary>
    public decimal? Find(string productId)
    {
        if (!productId.StartsWith(TierPrefix, StringComparison.Ordinal)) return Named.TryGetValue(productId, out var named) ? named : null;

        var number = productId.AsSpan(TierPrefix.Length);
        return decimal.TryParse(number, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var price) ? price : null;
    }
}
