namespace Kestova.Purchasing;

/// <summary>The currency of the platform store's prices, which decides whether the other stores may sell.</summary>
public sealed class PurchasingCurrencyProvider
{
    public PurchasingCurrencyProvider()
    {
        if (!Purchaser.initialized) Purchaser.onInitialized += UpdateCurrency;
        UpdateCurrency();
    }

    public event Action<string>? onUpdated;

    /// <summary>Empty until there are products.</summary>
    public string Currency { get; private set; } = "";

    public void UpdateCurrency()
    {
        // A product that the store doesn't know keeps the placeholder currency.
        var products = Purchaser.GetProducts();
        if ((products.FirstOrDefault(static product => product.priceNum > 0) ?? products.FirstOrDefault()) is { } first)
        {
            Currency = first.currency;
        }
        onUpdated.Raise(Currency);
    }

    public bool IsCurrencyApplicable(string[]? currencies) => Currency.Length > 0 && currencies is not null && currencies.Contains(Currency);
}
