using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>The checkout, and the orders that the game server announces.</summary>
public sealed partial class PurchaserAppcharge
{
    /// <summary>Set by the first checkout, so that its order is fetched even when the web shop has been switched off since.</summary>
    const string WasUsedKey = "PurchaserAppcharge.wasUsed";
    const float RetrySeconds = 60;

    readonly OverlayHold checkout = new();
    readonly List<WebShopOrder> deferredNotifications = [];

    /// <summary>From the request until the player is back from the checkout.</summary>
    IProduct? pendingProduct;

    /// <summary>The checkout that was opened for it; empty until the server has created one.</summary>
    string pendingPurchaseId = "";

    Tween? retry;

    /// <summary>
    /// Fetches the paid orders that aren't claimed yet, and tries again until that works. It reaches the game server only where the web shop
    /// is or was in use.
    /// </summary>
    public void VerifyNotifications()
    {
        if (UseFallback && !DataStorage.GetBool(WasUsedKey, false, false)) return;

        retry?.Stop();
        server.CheckNotificationList().Then(static () => { }, error =>
        {
            Log.Warning($"{DEBUG_PREFIX}The orders can't be fetched now: {error}");
            retry?.Stop();
            retry = Motions.After(RetrySeconds, VerifyNotifications);
        });
    }

    /// <summary>Coming back to the game is the only thing that closes a checkout.</summary>
    public void OnAppResumed()
    {
        if (checkout.IsHeld) (checkout.IsHeld, pendingProduct) = (false, null);

        WebShopOrder[] held = [.. deferredNotifications];
        deferredNotifications.Clear();
        foreach (var order in held) HandlePurchaseNotification(order);

        // The socket may have been down while the player paid.
        VerifyNotifications();
    }

    void StartCheckout(IProduct product)
    {
        (pendingProduct, pendingPurchaseId) = (product, "");
        DataStorage.SetBool(WasUsedKey, true, false);
        DataStorage.Save(true);
        server.CreateSession(backendId => CheckoutSessionRequestBuilder.Build(product, Config, backendId)).Then(Open, Fail);

        void Open((string PurchaseId, string Url) session)
        {
            pendingPurchaseId = session.PurchaseId;
            product.SetCheckout(session.PurchaseId);
            DataStorage.WhenSaved(() => OpenPage(session), () => Fail("The checkout can't be saved."));
        }

        void OpenPage((string PurchaseId, string Url) session)
        {
            checkout.IsHeld = true;
            try
            {
                paymentLinksClient!.OpenCheckout(session.PurchaseId, session.Url);
            }
            catch (IOException exception)
            {
                Fail(exception.Message);
            }
        }

        void Fail(string error)
        {
            Report($"Create session failed: {error}");
            (checkout.IsHeld, pendingProduct) = (false, null);
            purchaseFailed!(new StoreProductAppcharge(product), StoreFailureReason.PurchasingUnavailable);
        }
    }

    /// <summary>The checkout page has told the player why, so the game doesn't.</summary>
    void OnCheckoutFailed(CheckoutError error)
    {
        Log.Info($"{DEBUG_PREFIX}Purchase failed: {error.Message}");
        if (error.PurchaseId.Length > 0)
        {
            server.FailPurchase(error.PurchaseId, error.Code, error.Message).Then(
                static () => { }, static why => Report($"Fail report failed: {why}"));
        }

        // A page that stayed open in the browser may fail while something else is being bought.
        if (pendingProduct is not { } product || (error.PurchaseId.Length > 0 && error.PurchaseId != pendingPurchaseId)) return;

        pendingProduct = null;
        purchaseFailed!(new StoreProductAppcharge(product), StoreFailureReason.UserCancelled);
    }

    void HandlePurchaseNotification(WebShopOrder order)
    {
        if (string.IsNullOrEmpty(order.purchaseId) || string.IsNullOrEmpty(order.productSku))
        {
            Report($"Invalid notification: purchaseId={order.purchaseId}, productSku={order.productSku}");
            return;
        }

        if (productsCache!.FindByAnyId(order.productSku) is not { } product) Report($"Product not found for notification: {order.productSku}");
        else if (checkout.IsHeld) deferredNotifications.Add(order);
        else Award(product, order);
    }

    void Award(IProduct product, WebShopOrder order)
    {
        var record = new StoreProductAppcharge(product, order);
        PurchaseLedger.Deliver(product, record, () => purchaseSucceeded!(product, record), () => Claim(order), () => onPurchaseCompleted.Raise());
    }

    /// <summary>After a failure the server lists the order again, and it is then only claimed.</summary>
    void Claim(WebShopOrder order)
    {
        if (string.IsNullOrEmpty(order.notificationId)) return;

        server.ClaimPurchase(order.purchaseId, order.notificationId).Then(
            () => Log.Info($"{DEBUG_PREFIX}Claim succeeded: {order.purchaseId}"),
            static error => Report($"Claim failed: {error}"));
    }
}
