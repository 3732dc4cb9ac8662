using Kestova.LocalServer;

namespace Kestova.Services;

/// <summary>Stands in for the web shop: its checkout is a dialog that takes no money and tells the local game server of the payment.</summary>
public sealed class LocalPaymentLinks(InProcessServer server) : IPaymentLinksClient
{
    public event Action<CheckoutError>? onPurchaseFailed;

    /// <summary>Without one, no checkout opens.</summary>
    public TestPaymentPrompt? Prompt { get; set; }

    /// <summary>Lets the start fail.</summary>
    public bool IsFailing { get; set; }

    public async Task Init(string customerId)
    {
        await NetworkDelay.For(0);
        if (IsFailing) throw new IOException("The local web shop was told to fail.");
    }

    public void OpenCheckout(string purchaseId, string parsedUrl)
    {
        Checkout? checkout = null;
        server.Backend.Game.Change(world => checkout = WebShopFunctions.Find(world, purchaseId));
        if (checkout is null || Prompt is null) throw new IOException("The local web shop can't open this checkout.");

        Stage.Current.Application.Pause(true);
        Prompt(checkout.ProductSku, LocalStore.Format(checkout.PriceInCents / 100m, checkout.Currency), answer =>
        {
            if (answer is TestPayment.Paid) server.Backend.Game.Change(world => WebShopFunctions.Pay(world, purchaseId));
            else onPurchaseFailed?.Invoke(new(purchaseId, (int)answer, answer.ToString()));
            Stage.Current.Application.Pause(false);
        });
    }
}
