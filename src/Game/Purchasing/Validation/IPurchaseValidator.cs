namespace Kestova.Purchasing;

/// <summary>One link of the chain that reports purchases to the attribution service. It has no say in what the player gets.</summary>
public interface IPurchaseValidator
{
    event Action<PurchaseValidationArgs>? validationCompleted;

    string validatingProductId { get; }

    /// <summary>No purchase can begin meanwhile.</summary>
    bool inProgress { get; }

    void ValidatePurchase(PurchaseValidationArgs args);
}

/// <param name="StrictValidation">Whether a failed verification is tried again instead of being completed.</param>
public sealed record PurchaseValidationArgs(IStoreProduct? StoreProduct, IProduct Product, bool StrictValidation);
