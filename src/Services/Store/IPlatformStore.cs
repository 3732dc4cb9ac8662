namespace Kestova.Services;

/// <summary>The platform's own store. Its tasks and events end on the main thread; a task fails when the store can't be reached.</summary>
public interface IPlatformStore
{
    /// <summary>An order was paid and waits for <see cref="Confirm"/>.</summary>
    event Action<StoreOrder>? PurchasePending;

    /// <summary>Brings the product's id and why it wasn't bought.</summary>
    event Action<string, StoreFailureReason>? PurchaseFailed;

    /// <summary>Brings the reason. Nothing works until the next <see cref="Connect"/>.</summary>
    event Action<string>? Disconnected;

    Task Connect();

    /// <summary>Leaves out the products that the store doesn't know.</summary>
    Task<IReadOnlyList<StoreListing>> FetchProducts(IReadOnlyList<ProductDefinition> definitions);

    /// <summary>All orders that aren't confirmed yet, and the confirmed ones of products that are bought once.</summary>
    Task<IReadOnlyList<StoreOrder>> FetchOrders();

    /// <summary>Asks the player to pay. One of the two purchase events follows, unless the game ends first.</summary>
    /// <param name="tag">Any text, which comes back with the order.</param>
    void Buy(string productId, string tag);

    /// <summary>Tells the store that the player has the goods. Until then it reports the order again and again.</summary>
    Task Confirm(StoreOrder order);

    /// <summary>Has the store look for the account's orders from other devices.</summary>
    Task RestoreTransactions();
}

public sealed record ProductDefinition(string Id, bool IsConsumable);

/// <summary>A product as the store offers it.</summary>
/// <param name="Receipt">Empty unless the player owns it.</param>
public sealed record StoreListing(string Id, string Title, decimal Price, string Currency, string PriceText, string Receipt = "")
{
    public string Description { get; init; } = "";
    public bool IsAvailable { get; init; } = true;
}

/// <summary>A paid order.</summary>
public sealed record StoreOrder(string Id, string ProductId, string Tag, string Receipt, bool IsConfirmed = false);

public enum StoreFailureReason
{
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    ValidationFailure,
    StoreNotConnected,
    PurchaseMissing,
    Unknown,
}
