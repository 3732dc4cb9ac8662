namespace Kestova.Services;

/// <summary>Stands in for the attribution service: it sends nothing and verifies nothing.</summary>
public sealed class LocalAttribution : IAttribution
{
    public event Action<AttributionEvent>? Tracked;

    /// <summary>The seconds until a verification is answered.</summary>
    public double Delay { get; set; }

    public void Track(AttributionEvent attributionEvent)
    {
        Log.Info($"[Attribution] {attributionEvent.Token} {attributionEvent.Revenue} {attributionEvent.Currency}".TrimEnd());
        Tracked?.Invoke(attributionEvent);
    }

    public async Task<VerificationResult> VerifyAndTrack(AttributionEvent purchase)
    {
        Track(purchase);
        await Pause.For(Delay);
        return new("not_verified", 0, "The local attribution service can't ask a store.");
    }
}
