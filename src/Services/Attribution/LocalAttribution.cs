namespace Kestova.Services;

/// <summary>
/// Stands in for the attribution service: it sends nothing and verifies nothing. With the player's consent it writes what it gets to
/// "reports/attribution.jsonl".
/// </summary>
public sealed class LocalAttribution : IAttribution
{
    readonly Dictionary<string, object> globalParameters = [];
    Action<AttributionResult>? attributed;
    bool hasConsent;

    public event Action<AttributionEvent>? Tracked;

    public string Name => "local";

    /// <summary>What the service answers once it may measure.</summary>
    public AttributionResult Result { get; init; } = new("Organic");

    public JsonLinesFile File => field ??= new("attribution");

    /// <summary>The seconds until a verification is answered.</summary>
    public double Delay { get; set; }

    public void Start(string externalDeviceId, Action<AttributionResult> attributed) => this.attributed = attributed;

    public void AddGlobalCallbackParameter(string name, string value) => globalParameters[name] = value;

    public void SetMeasurementConsent(bool isGiven)
    {
        hasConsent = isGiven;
        attributed?.Invoke(isGiven ? Result : new("No User Consent"));
    }

    public void Track(AttributionEvent attributionEvent)
    {
        Tracked?.Invoke(attributionEvent);
        if (!hasConsent) return;

        // The purchase token stays out of the file, since it is the proof of a purchase.
        File.Append(
            new("event", attributionEvent.Token), new("parameters", WithGlobals(attributionEvent.Parameters)),
            new("revenue", attributionEvent.Revenue), new("currency", attributionEvent.Currency), new("product", attributionEvent.ProductId));
    }

    public void TrackAdRevenue(AttributionAdRevenue revenue)
    {
        if (!hasConsent) return;

        File.Append(
            new("adRevenue", revenue.Revenue), new("currency", revenue.Currency), new("source", revenue.Source),
            new("impressions", revenue.Impressions), new("network", revenue.Network), new("unit", revenue.Unit),
            new("placement", revenue.Placement), new("parameters", WithGlobals(revenue.Parameters)));
    }

    public async Task<VerificationResult> VerifyAndTrack(AttributionEvent purchase)
    {
        Track(purchase);
        await NetworkDelay.For(Delay);
        return new("not_verified", 0, "The local attribution service can't ask a store.");
    }

    Dictionary<string, object> WithGlobals(IEnumerable<(string Key, string Value)> parameters)
    {
        var all = new Dictionary<string, object>(globalParameters);
        foreach (var (key, value) in parameters) all[key] = value;
        return all;
    }
}
