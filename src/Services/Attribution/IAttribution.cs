namespace Kestova.Services;

/// <summary>The service that tells which campaign brought a player, and is told what that player achieves and pays.</summary>
public interface IAttribution
{
    void Track(AttributionEvent attributionEvent);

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

/// <param name="Status">"success" for a purchase that the store knows.</param>
public sealed record VerificationResult(string Status, int Code, string Message);
