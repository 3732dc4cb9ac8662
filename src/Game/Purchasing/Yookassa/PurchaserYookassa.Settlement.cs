/*
 * Settles payments that an earlier run left open, working from two lists. ResumeEarlierPayments
 * moves the interrupted payment into transactionsToFinish, asks the payment service for the status
 * of each entry, and passes the answer to ForceFinalize or Cancel. Paid entries go on to Deliver,
 * which has the goods granted through PurchaseLedger and then captures the money. Entries whose
 * check, capture or cancellation fails stay listed, so a later pass can try them again.
 */
using static Kestova.Services.YookassaRecords;

namespace Kestova.Purchasing;

/// <summary>Brings every payment to an end, also over several runs: it is either granted and captured, or cancelled.</summary>
public sealed partial class PurchaserYookassa
{
    const string TRACKED_TRANSACTION_KEY = "PurchaserYookassa.trackedTransaction";

    readonly TransactionDataList transactionsToCancel = new("PurchaserYookassa.transactionsToCancel");

    /// <summary>Payments that are or may be authorised, and aren't captured yet.</summary>
    readonly TransactionDataList transactionsToFinish = new("PurchaserYookassa.transactionsToFinish");

    /// <summary>The payment whose page is open.</summary>
    static YookassaTransactionData? TrackedTransaction
    {
        get => DataStorage.GetObject<YookassaTransactionData>(TRACKED_TRANSACTION_KEY, JsonUtil.SerializerMode.Default, deviceSpecific: true);
        set => DataStorage.SetString(
            TRACKED_TRANSACTION_KEY, value is null ? "" : JsonUtil.Serialize(value, JsonUtil.SerializerMode.Default), true);
    }

    /// <summary>An entry whose check fails stays for the next start.</summary>
    void ResumeEarlierPayments()
    {
        // During a purchase TrackedTransaction may belong to the page that is open now, and must
        // not be moved.
        if (isBuying) return;
        if (TrackedTransaction is { } interrupted)
        {
            // Adding comes before clearing, so that the payment is held in at least one of the two
            // places throughout.
            transactionsToFinish.Add(interrupted);
            TrackedTransaction = null;
        }

        // The interrupted payment is moved even without a client; only the checks below need one.
        if (yookassaApiClient is null) return;

        foreach (var transaction in transactionsToCancel.Prune())
        {
            CheckStatus(transaction).Then(payment => Cancel(transaction, payment), Report);
        }
        foreach (var transaction in transactionsToFinish.Prune())
        {
            CheckStatus(transaction).Then(payment => ForceFinalize(transaction, payment), Report);
        }

        static void Report(string error) => DebugEx.LogException(LogModule.Yookassa, $"Failed to check payment status: {error}");
    }

    async Task<PaymentResponse> CheckStatus(YookassaTransactionData transaction)
    {
        var payment = await yookassaApiClient!.CheckPaymentStatus(transaction.id);
        // An answer about another payment must not decide this one, so a differing id becomes an
        // error and changes neither list.
        return payment.Id == transaction.id
            ? payment
            : throw new IOException($"Received payment status for untracked transaction: {payment.Id}");
    }

    void ForceFinalize(YookassaTransactionData transaction, PaymentResponse payment)
    {
        switch (payment.Status)
        {
            // Succeeded means already captured, but the goods may still be owed, so both statuses
            // go to Deliver. If the product isn't found, the entry stays listed.
            case PaymentResponse.WaitingForCapture or PaymentResponse.Succeeded:
                if (productsCache.FindByAnyId(transaction.productId) is { } product) Deliver(product, transaction, payment);
                else DebugEx.LogException(LogModule.Yookassa, $"Product not found: {transaction.productId}");
                break;
            case PaymentResponse.Pending:
                // Not paid yet, so the payment is to be cancelled. Cancel sends its request only
                // at WaitingForCapture, so the entry waits in the other list for a later pass to
                // find that status.
                transactionsToCancel.Add(transaction);
                transactionsToFinish.Remove(transaction);
                break;
            case PaymentResponse.Canceled:
                transactionsToFinish.Remove(transaction);
                break;
            default:
                DebugEx.LogException(LogModule.Yookassa, $"Unknown transaction status: {payment.Status}");
                break;
        }
    }

    void Deliver(IProduct product, YookassaTransactionData transaction, PaymentResponse payment)
    {
        var record = new StoreProductYookassa(product, payment);
        // The goods were granted earlier, so only the capture is left; going through the ledger
        // again would risk granting them twice.
        if (transaction.isRewardProcessed)
        {
            // The money is taken only once the stored data, with the mark that the goods were
            // given, is saved.
            DataStorage.WhenSaved(Capture);
            return;
        }

        // The last callback marks the entry as rewarded, so a run that stops before the capture
        // can be resumed through the branch above.
        PurchaseLedger.Deliver(
            product,
            record,
            () => purchaseSucceeded!(product, record),
            Capture,
            () => transactionsToFinish.Add(transaction with { isRewardProcessed = true }));

        void Capture()
        {
            // A payment that has Succeeded needs no second capture request, and its entry can go
            // at once.
            if (payment.Status is PaymentResponse.Succeeded) transactionsToFinish.Remove(transaction);
            else CapturePayment(transaction, product);
        }
    }

    /// <summary>
    /// The entry is removed only when the service confirms the capture. After an error it stays,
    /// and the next ResumeEarlierPayments can try again.
    /// </summary>
    void CapturePayment(YookassaTransactionData transaction, IProduct product) =>
        yookassaApiClient!.CapturePayment(RequestFor(product, capture: true), transaction.id).Then(_ => transactionsToFinish.Remove(transaction), error =>
        {
            DebugEx.LogException(LogModule.Yookassa, $"Payment capture failed. Error: {error}");
            EventYookassaCaptureFail.Send(transaction.id);
        });

    void Cancel(YookassaTransactionData transaction, PaymentResponse payment)
    {
        // Succeeded and Canceled are final, so the entry goes without a request. Pending passes
        // both tests and stays listed.
        if (payment.Status is PaymentResponse.Succeeded or PaymentResponse.Canceled) transactionsToCancel.Remove(transaction);
        if (payment.Status is not PaymentResponse.WaitingForCapture) return;

        yookassaApiClient!.CancelPayment(transaction.id).Then(
            () => transactionsToCancel.Remove(transaction),
            error => DebugEx.LogException(LogModule.Yookassa, $"Payment cancellation failed: {transaction.id} \nError: {error}"));
    }
}
