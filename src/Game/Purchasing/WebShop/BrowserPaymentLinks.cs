using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>Opens the checkout of a hosted web shop in the player's browser, which needs no start and reports no failures.</summary>
sealed class BrowserPaymentLinks : IPaymentLinksClient
{
    public event Action<CheckoutError>? onPurchaseFailed { add { } remove { } }

    public Task Init(string customerId) => Task.CompletedTask;

    public void OpenCheckout(string purchaseId, string parsedUrl)
    {
        var application = Stage.Current.Application;
        if (!PaymentPage.TryOpen(parsedUrl, () => application.Pause(false))) throw new IOException("The checkout page can't be opened.");

        application.Pause(true);
    }
}
