namespace Kestova.Services;

/// <summary>The service that tells which campaign brought a player, and is told what that player achieves and pays.</summary>
public interface IAttribution
{
    /// <summary>The service's name in analytics.</summary>
    string Name { get; }

    /// <param name="attributed">Gets the current result and each later change, on any thread.</param>
    void Start(string externalDeviceId, Action<AttributionResult> attributed);

    /// <summary>Adds a parameter to every later event.</summary>
    void AddGlobalCallbackParameter(string name, string value);

    void SetMeasurementConsent(bool isGiven);

    void Track(AttributionEvent attributionEvent);

    void TrackAdRevenue(AttributionAdRevenue revenue);

    /// <summary>Has a purchase of the platform's store checked with that store, and tracks it.</summary>
    Task<VerificationResult> VerifyAndTrack(AttributionEvent purchase);
}

/// <param name="Token">Names the event; the service issues it, see <see cref="AttributionSettings.TokenOf"/>.</param>
public sealed record AttributionEvent(string Token)
{
    public double? Revenue { get; init; }
    public string? Currency { get; init; }
    public string? ProductId { get; init; }
    public string? PurchaseToken { get; init; }

    /// <summary>Each is sent both as a callback parameter and as a partner parameter.</summary>
    public IReadOnlyList<(string Key, string Value)> Parameters { get; init; } = [];
}

public sealed record AttributionAdRevenue(string Source, double Revenue, string Currency)
{
    public int Impressions { get; init; } = 1;
    public string? Network { get; init; }
    public string? Unit { get; init; }
    public string? Placement { get; init; }
    public IReadOnlyList<(string Key, string Value)> Parameters { get; init; } = [];
}

public sealed record AttributionResult(string Network, string Campaign = "", string TrackerName = "");

/// <param name="Status">"success" for a purchase that the store knows.</param>
public sealed record VerificationResult(string Status, int Code, string Message);
