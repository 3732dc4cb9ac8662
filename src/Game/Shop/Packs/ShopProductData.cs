using System.Text.Json.Serialization;
using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>A pack of gems, coins or energy that is sold for money. A remote value can replace its amount and its mark.</summary>
public sealed class ShopProductData
{
    const string REMOTE_VALUE_CONFIG = "iaps_config";

    static Config[] configs = [];

    /// <summary>The picture for a place that the chosen art set doesn't cover.</summary>
    public string icon = "";

    public int count;
    public bool isBestOffer;
    public string iapId = "";

    /// <summary>It has no card, but a purchase of it is still honoured.</summary>
    public bool hidden;

    public static event Action? configUpdated;

    [JsonIgnore]
    public CurrencyPackProduct productRef { get; internal set; } = null!;

    [JsonIgnore]
    public bool best => Override?.best ?? isBestOffer;

    Config? Override => Array.Find(configs, config => config.iap == iapId);

    public static void Init()
    {
        ParseConfig();
        FlexValues.onUpdated += ParseConfig;
    }

    public static void UnsubscribeAll() => (configs, configUpdated) = ([], null);

    public int GetAmount() => Override?.amount ?? count;

    /// <summary>An empty or unreadable value leaves the last good one in force.</summary>
    static void ParseConfig()
    {
        if (FlexValues.GetObject<Config[]>(REMOTE_VALUE_CONFIG) is not { } read) return;
        configs = read;
        configUpdated.Raise();
    }

    sealed record Config(string iap, int amount, bool best) : ICheckedRecord
    {
        public string? FindFault() => Amounts.FindFault(amount, iap);
    }
}
