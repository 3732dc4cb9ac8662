namespace Kestova.Services;

public sealed record StoreSettings
{
    /// <summary>The currency in which the local store names its prices.</summary>
    public string Currency { get; init; } = "USD";

    public decimal UnitsPerDollar { get; init; } = 1;

    /// <summary>The backend that knows exchange rates. Without it, only dollar prices count as revenue.</summary>
    public Uri? ConversionHost { get; init; }

    public IPlatformStore CreateStore() => new LocalStore { Currency = Currency, UnitsPerDollar = UnitsPerDollar };
}
