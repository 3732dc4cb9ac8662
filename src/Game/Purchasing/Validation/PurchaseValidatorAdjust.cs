/*
 * Sends a purchase to the attribution service and raises validationCompleted once the outcome is
 * accepted. ValidatePurchase starts the Validate routine, which waits for each attempt through
 * Await. The inProgress flag stays up through the retries and their pauses, and turns further
 * calls away until the routine ends.
 */
using Kestova.Game.Values;

namespace Kestova.Purchasing;

/// <summary>The last validator: has the attribution service verify a purchase with the platform's store.</summary>
public sealed class PurchaseValidatorAdjust(string purchaseEventToken, string storeMarker) : IPurchaseValidator
{
    const int MAX_RETRY_ATTEMPTS = 5, RETRY_DELAY = 10, WatchdogSeconds = 10;

    /// <summary>Nothing can be bought during a validation, so an unanswered one is given up.</summary>
    const int LongestWaitSeconds = 60;

    public event Action<PurchaseValidationArgs>? validationCompleted;

    public string validatingProductId { get; private set; } = "";

    public bool inProgress { get; private set; }

    public void ValidatePurchase(PurchaseValidationArgs args)
    {
        if (inProgress)
        {
            Log.Warning("[PurchaseValidatorAdjust] Purchase validation already in progress");
            return;
        }

        validatingProductId = args.Product.id;
        // Without a store product there is nothing to verify, so completion is raised at once and
        // inProgress stays false.
        if (args.StoreProduct is { } purchase) EngineEventsHelper.StartRoutine(Validate(args, purchase));
        else validationCompleted.Raise(args);
    }

    IEnumerator<Wait> Validate(PurchaseValidationArgs args, IStoreProduct purchase)
    {
        var price = FlexValues.GetBool("iap_taxes_included") ? purchase.localizedPrice : (decimal)args.Product.priceNum;
        // Counts from 5 down to 0, so a strict validation sends up to 6 requests, with a pause of
        // 10 seconds after each failed one but the last. When they run out, validationCompleted
        // isn't raised.
        for (var attemptsLeft = MAX_RETRY_ATTEMPTS; ; attemptsLeft--)
        {
            var answer = Outside.Services.Attribution.VerifyAndTrack(
                AdjustEventPurchase.GetFullEvent(purchaseEventToken, storeMarker, price, purchase));
            inProgress = true;
            yield return Wait.For(Await(answer));

            // Without StrictValidation the first attempt completes whatever came back, even
            // nothing. IsCompletedSuccessfully is tested before Result, which would block on a
            // running task and throw on a failed one.
            if (!args.StrictValidation || answer is { IsCompletedSuccessfully: true, Result.Status: "success" })
            {
                validationCompleted.Raise(args);
                break;
            }

            if (attemptsLeft == 0) break;

            yield return Wait.RealSeconds(RETRY_DELAY);
        }

        inProgress = false;
    }

    static IEnumerator<Wait> Await(Task answer)
    {
        var clock = Stage.Current.Clock;
        var start = clock.RealTime;
        yield return Wait.Until(() => answer.IsCompleted || clock.RealTime >= start + WatchdogSeconds);
        if (!answer.IsCompleted)
        {
            Log.Error(new InfoException($"No response from Adjust after {WatchdogSeconds} seconds"));
            // Both limits count from the same start, so this waits at most 50 seconds more. The
            // request itself isn't cancelled.
            yield return Wait.Until(() => answer.IsCompleted || clock.RealTime >= start + LongestWaitSeconds);
        }

        // Exception is null for a task that is still running or was cancelled, so only a real
        // failure is logged here.
        if (answer.Exception is { } failure) Log.Error("The verification of a purchase failed", failure);
    }
}
