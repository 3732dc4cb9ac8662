namespace Kestova.Purchasing;

/// <summary>The remote value that switches the web shop on and sets what the player gets for using it.</summary>
public sealed class AppchargeRemoteConfig
{
    public const string Key = "appcharge_config";

    public bool enabled;

    /// <summary>How the player's switch stands at first.</summary>
    public bool userSwitchEnabledDefault;

    public string[] currencyList = [];
    public string? checkoutTitle;
    public string? defaultIconUrl;

    /// <summary>The gems for a purchase in the web shop.</summary>
    public int hardCurrencyRewardAmount;

    /// <summary>After this many purchases the switch stands only in the settings.</summary>
    public int visibleSwitchMaxPurchases;

    /// <summary>How often the gems are given; -1 for always.</summary>
    public int giveRewardMaxPurchases;

    /// <summary>The store ids that the web shop sells; empty for all.</summary>
    public string[]? availablePricePoints = [];

    /// <summary>By store id.</summary>
    public Dictionary<string, string>? descriptions = [];

    public bool IsProductInAvailablePricePoints(string storeProductId) =>
        availablePricePoints is null or [] || availablePricePoints.Contains(storeProductId);
}
