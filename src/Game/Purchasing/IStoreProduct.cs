namespace Kestova.Purchasing;

/// <summary>A store's record of a product or of a purchase.</summary>
public interface IStoreProduct
{
    string productId { get; }
    string localizedPriceString { get; }
    string isoCurrencyCode { get; }
    string localizedTitle { get; }
    string localizedDescription { get; }
    string transactionId { get; }

    /// <summary>The store's order id.</summary>
    string originalTransactionId { get; }

    /// <summary>The checkout in which it was paid; empty for a store that opens none.</summary>
    string checkoutId { get; }

    /// <summary>Empty when the product was never bought.</summary>
    string receipt { get; }

    decimal localizedPrice { get; }
    bool availableToPurchase { get; }
    string signature { get; }
    string purchaseData { get; }
    string payload { get; }

    /// <summary>0 while no exchange rate is known.</summary>
    double usdPrice { get; }

    string? purchaseToken { get; }

    /// <summary>The marker of the store that made the record.</summary>
    string paymentSystem { get; }
}

/// <summary>What the records of all stores have in common.</summary>
public abstract class StoreProduct(string store, string id, decimal price, string currency, string priceText) : IStoreProduct
{
    /// <summary>For a store without a catalogue, which sells at the platform store's price.</summary>
    protected StoreProduct(string store, IProduct product, string orderId)
        : this(store, product.id, (decimal)product.priceNum, product.currency, product.price) =>
            transactionId = originalTransactionId = orderId;

    public string productId { get; } = id;
    public string localizedPriceString => priceText;
    public string isoCurrencyCode => currency;
    public string localizedTitle { get; protected init; } = id;
    public string localizedDescription { get; protected init; } = id;
    public string transactionId { get; protected init; } = "";
    public string originalTransactionId { get; protected init; } = "";
    public string checkoutId { get; protected init; } = "";
    public string receipt { get; protected init; } = "";
    public decimal localizedPrice => price;
    public bool availableToPurchase { get; protected init; } = true;
    public string signature { get; protected init; } = "";
    public string purchaseData { get; protected init; } = "";
    public string payload { get; protected init; } = "";
    public double usdPrice => CurrencyConverter.TryConvertToUsd(currency, (double)price, out var dollars) ? dollars : 0;
    public string? purchaseToken { get; protected init; }
    public string paymentSystem => store;
}
