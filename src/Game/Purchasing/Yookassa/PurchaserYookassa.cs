/*
 * Routes each purchase to YooKassa or to the fallback store, by the config, the client and the
 * currency at the moment of the request. A YooKassa purchase runs from InitiatePurchase, through
 * the e-mail question if needed, to StartYookassaPayment, OpenPage, CheckTrackedTransaction and
 * Conclude; a failure on the way ends in Fail. TrackedTransaction holds the payment in progress,
 * while transactionsToFinish and transactionsToCancel take over payments whose purchase has ended.
 * Init must run before the first purchase, because Fail calls the stored callback without a null
 * check.
 */
using Kestova.Game.Values;
using Kestova.Services;
using static Kestova.Services.YookassaRecords;

namespace Kestova.Purchasing;

/// <summary>
/// Sells through YooKassa in two steps: the player authorises a payment on its page, and the money is captured only when the goods
/// are granted. A payment that the player has left is cancelled, should it still be authorised later.
/// </summary>
public sealed partial class PurchaserYookassa : IPurchaseServiceCustom
{
    const string RETURN_URL = "cobbleford://mainactivity";

    readonly IPurchaseServiceCustom fallbackService;
    readonly PurchasingCurrencyProvider currencyProvider;
    readonly OverlayHold overlay = new();
    YookassaConfig yookassaConfig = new();
    YookassaApiClient? yookassaApiClient;
    IList<IProduct> productsCache = [];
    PurchaseSuccess? purchaseSucceeded;
    PurchaseFailed? purchaseFailed;

    /// <summary>From the request until the payment's outcome is known.</summary>
    bool isBuying;

    public PurchaserYookassa(
        IPurchaseServiceCustom fallbackService, RemoteConfigParameterProvider<YookassaConfig> configProvider, PurchasingCurrencyProvider currencyProvider)
    {
        (this.fallbackService, this.currencyProvider) = (fallbackService, currencyProvider);
        // Subscribing comes before the first Apply, so no update can fall between reading the
        // current config and listening for the next.
        configProvider.onUpdated += Apply;
        Apply(configProvider.GetCurrentConfig());
    }

    /// <summary>Whether receipts go to an address that the player has entered.</summary>
    public bool UsesEmail => IsActive && yookassaConfig.emailScreen;

    public bool IsBusy => isBuying || fallbackService.IsBusy;

    /// <summary>
    /// The switch is tested apart from the client, because Apply keeps an old client after the
    /// config is switched off.
    /// </summary>
    bool IsActive =>
        yookassaApiClient is not null && yookassaConfig.enabled && currencyProvider.IsCurrencyApplicable(yookassaConfig.currencyList);

    public void Init(
        IList<IProduct> products, PurchaseSuccess purchaseSucceeded, PurchaseFailed purchaseFailed, Action initialized, Action initializeFailed)
    {
        (productsCache, this.purchaseSucceeded, this.purchaseFailed) = (products, purchaseSucceeded, purchaseFailed);

        // A capture names the price, which is known only when the next store is ready.
        fallbackService.Init(products, purchaseSucceeded, purchaseFailed, initialized + ResumeEarlierPayments, initializeFailed);
    }

    /// <summary>
    /// True means only that the YooKassa path has begun; success or failure arrives later through
    /// the callbacks given to Init.
    /// </summary>
    public bool InitiatePurchase(IProduct product)
    {
        if (!IsActive) return fallbackService.InitiatePurchase(product);
        // Set before the e-mail question, so that IsBusy already holds while the player is typing.
        isBuying = true;
        // The question appears only if emailScreen is on and the stored address is empty; with
        // emailScreen off, the payment starts even without an address.
        if (!yookassaConfig.emailScreen || UserIdentifiers.userEmail.Length > 0) StartYookassaPayment(product);
        else YookassaEmailPopup.AskForEmail(() => StartYookassaPayment(product), () => Fail(product, StoreFailureReason.UserCancelled));
        return true;
    }

    public void Restore(RestorePurchasesCallback callback) => fallbackService.Restore(callback);

    public void UnsubscribeAll() => fallbackService.UnsubscribeAll();

    /// <summary>A client outlives the switch, so that open payments can be finished.</summary>
    void Apply(YookassaConfig config) =>
        (yookassaConfig, yookassaApiClient) = (config, config.CreateClient(Outside.Services.Settings.Yookassa) ?? yookassaApiClient);

    /// <summary>
    /// The client can't be null here: IsActive has checked it, and Apply never replaces a client
    /// with null.
    /// </summary>
    void StartYookassaPayment(IProduct product) => yookassaApiClient!.SendPurchaseRequest(RequestFor(product, capture: false)).Then(
        payment => OpenPage(product, payment),
        error => FailRequest(product, error));

    void OpenPage(IProduct product, PaymentResponse payment)
    {
        var transaction = new YookassaTransactionData(product.id, payment.Id, Stage.Current.Clock.UtcNow);
        TrackedTransaction = transaction;
        product.SetCheckout(payment.Id);
        // The page opens only from the callback of a successful save, so the player can't
        // authorise a payment before its record is stored.
        DataStorage.WhenSaved(Open, () => FailRequest(product, "The payment can't be saved."));

        void Open()
        {
            // The status and the address are tested first, so TryOpen runs only for a pending
            // payment that has a page. The overlay stays held exactly when the page has opened,
            // which is why the next line can read it as the result.
            overlay.IsHeld = payment is { Status: PaymentResponse.Pending, Confirmation.ConfirmationUrl: { } page }
                && PaymentPage.TryOpen(page, () => CheckTrackedTransaction(product, transaction));
            if (!overlay.IsHeld) FailRequest(product, $"Payment not pending or confirmation URL can't be opened; Response: {payment}");
        }
    }

    void CheckTrackedTransaction(IProduct product, YookassaTransactionData transaction)
    {
        // The overlay is released before the status request, but isBuying stays true until the
        // answer arrives.
        overlay.IsHeld = false;
        CheckStatus(transaction).Then(payment => Conclude(product, transaction, payment), error =>
        {
            // The player is told that it failed, so any money that is held must be released.
            DebugEx.LogException(LogModule.Yookassa, $"Failed to check payment status: {error}");
            transactionsToCancel.Add(transaction);
            Fail(product, StoreFailureReason.PaymentDeclined);
        });
    }

    /// <summary>
    /// WaitingForCapture and Succeeded lead to delivery, and any other status fails the purchase as
    /// cancelled by the player. For example, a payment that is still Pending is also queued for
    /// cancelling, since it could be authorised later, whereas a Canceled one needs no further
    /// request.
    /// </summary>
    void Conclude(IProduct product, YookassaTransactionData transaction, PaymentResponse payment)
    {
        if (payment.Status is not (PaymentResponse.WaitingForCapture or PaymentResponse.Succeeded))
        {
            if (payment.Status is not PaymentResponse.Canceled) transactionsToCancel.Add(transaction);
            Fail(product, StoreFailureReason.UserCancelled);
            return;
        }

        // Queued before TrackedTransaction is cleared, so that the payment is on record at every
        // moment until its goods are delivered.
        transactionsToFinish.Add(transaction);
        (TrackedTransaction, isBuying) = (null, false);
        Deliver(product, transaction, payment);
    }

    void FailRequest(IProduct product, string error)
    {
        DebugEx.LogError(LogModule.Yookassa, $"Payment request failed. Error: {error}");
        Fail(product, StoreFailureReason.PurchasingUnavailable);
    }

    /// <summary>
    /// The state is cleared before the callback runs, so a listener that starts another purchase at
    /// once doesn't have its new state overwritten.
    /// </summary>
    void Fail(IProduct product, StoreFailureReason reason)
    {
        (TrackedTransaction, isBuying) = (null, false);
        purchaseFailed!(new StoreProductYookassa(product), reason);
    }

    /// <summary>
    /// The amount comes from the product's current price and currency, so a request built before
    /// the store has loaded prices would name the wrong sum.
    /// </summary>
    PaymentRequest RequestFor(IProduct product, bool capture) => yookassaApiClient!.GeneratePaymentRequest(
        yookassaConfig.Describe(product),
        Amount.Of(product.priceNum, product.currency),
        RETURN_URL,
        capture,
        UserIdentifiers.userEmail);

    sealed class StoreProductYookassa : StoreProduct
    {
        /// <summary>
        /// Without a payment, as in Fail, the receipt and both ids are empty strings; otherwise the
        /// receipt is the text form of the response.
        /// </summary>
        public StoreProductYookassa(IProduct product, PaymentResponse? payment = null)
            : base(PurchaseValidatorYookassa.STORE_MARKER, product, payment?.Id ?? "") =>
                (receipt, checkoutId) = (payment?.ToString() ?? "", payment?.Id ?? "");
    }
}
