namespace Kestova.Services;

/// <summary>
/// Opens the web shop's checkout. It pauses the game while the page is open. A payment is announced by the game server, never by
/// this client.
/// </summary>
public interface IPaymentLinksClient
{
    event Action<CheckoutError>? onPurchaseFailed;

    Task Init(string customerId);

    /// <exception cref="IOException">The page can't be opened.</exception>
    void OpenCheckout(string purchaseId, string parsedUrl);
}

public sealed record CheckoutError(string PurchaseId, int Code, string Message);

public sealed record WebShopSettings
{
    /// <summary>Whether the game server of the settings has a web shop, whose checkout pages then open in the browser.</summary>
    public bool IsHosted { get; init; }

    /// <summary>The item's picture on the checkout page, unless the remote values name one.</summary>
    public Uri? DefaultIcon { get; init; }
}
