/*
 * Decides by the paymentSystem of the store product whether a purchase is reported as validated at
 * once or passed to the wrapped validator. The result of the wrapped one comes back through the
 * event that the constructor subscribes to, so layers can be nested and a listener needs only the
 * outermost. The sealed classes supply just their marker.
 */
namespace Kestova.Purchasing;

/// <summary>Reports the purchases of one web store at once, without a verification, and hands all others to the next validator.</summary>
public abstract class WebPurchaseValidator : IPurchaseValidator
{
    readonly IPurchaseValidator fallbackValidator;
    readonly string eventToken;
    readonly string storeMarker;

    protected WebPurchaseValidator(IPurchaseValidator fallbackValidator, string eventToken, string storeMarker)
    {
        (this.fallbackValidator, this.eventToken, this.storeMarker) = (fallbackValidator, eventToken, storeMarker);
        // Without this subscription a purchase that was handed on would not be reported to this
        // validator's listeners.
        fallbackValidator.validationCompleted += Complete;
    }

    public event Action<PurchaseValidationArgs>? validationCompleted;

    public string validatingProductId => fallbackValidator.validatingProductId;

    /// <summary>
    /// Own purchases complete inside ValidatePurchase, so only the fallback can have one under way.
    /// </summary>
    public bool inProgress => fallbackValidator.inProgress;

    public void ValidatePurchase(PurchaseValidationArgs args)
    {
        // A null StoreProduct differs from the marker too, so it also goes to the fallback.
        if (args.StoreProduct?.paymentSystem != storeMarker)
        {
            fallbackValidator.ValidatePurchase(args);
            return;
        }

        Log.Info($"[{GetType().Name}] ValidatePurchase: {args.Product.id}");
        Outside.Services.Attribution.Track(AdjustEventPurchase.GetShortEvent(eventToken, storeMarker, args.StoreProduct));
        Complete(args);
    }

    void Complete(PurchaseValidationArgs args) => validationCompleted.Raise(args);
}

public sealed class PurchaseValidatorAppcharge(IPurchaseValidator fallbackValidator, string eventToken)
    : WebPurchaseValidator(fallbackValidator, eventToken, STORE_MARKER)
{
    public const string STORE_MARKER = "appcharge";
}

public sealed class PurchaseValidatorYookassa(IPurchaseValidator fallbackValidator, string eventToken)
    : WebPurchaseValidator(fallbackValidator, eventToken, STORE_MARKER)
{
    public const string STORE_MARKER = "yookassa";
}
