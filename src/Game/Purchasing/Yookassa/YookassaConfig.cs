using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>The remote value that switches YooKassa on and words its receipts.</summary>
public sealed class YookassaConfig
{
    public const string YOOKASSA_CONFIG_KEY = "yookassa_config";

    public bool enabled;

    /// <summary>Whether the player is asked for an e-mail address when none is stored.</summary>
    public bool emailScreen;

    public string[] currencyList = [];
    public string? account;

    /// <summary>Holds "{0}" where the product's own description goes.</summary>
    public string? descriptionBase;

    /// <summary>By store id.</summary>
    public Dictionary<string, string>? russianDescriptions;

    public int vatCode;

    /// <summary>Null when it is switched off, or when the settings lack the account.</summary>
    public YookassaApiClient? CreateClient(YookassaSettings? settings)
    {
        if (!enabled || settings is null) return null;
        if (account is not ("Teallis" or "Kestova"))
        {
            Log.Warning("[YOOKASSA] No account type specified in yookassa_config! Falling back to Kestova");
        }

        return (account == "Teallis" ? settings.Teallis : settings.Kestova) is { } shop ? new(settings.Host, shop, vatCode) : null;
    }

    public string Describe(IProduct product)
    {
        var description = descriptionBase ?? "";
        if (russianDescriptions?.GetValueOrDefault(product.storeProductId) is { } own)
        {
            description = description.Length > 0 ? description.Replace("{0}", own, StringComparison.Ordinal) : own;
        }
        else if (russianDescriptions is not null)
        {
            DebugEx.LogException(LogModule.Yookassa, $"[YOOKASSA] No localized description found for product {product.id}");
        }

        return description.Length > 0 ? description : product.id;
    }
}
