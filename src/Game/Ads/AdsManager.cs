namespace Kestova.Ads;

/// <summary>Shows ads that players ask for, and tells whoever asked how it went. There are none to show.</summary>
public static class AdsManager
{
    public static Action? onAdSuccess { get; set; }

    public static Action? onAdFailure { get; set; }

    public static bool IsAdAvailable(AdsPlacement placement) => false;

    /// <summary>Each request has the outcome of its ad to itself.</summary>
    public static void ClearCallbacks() => onAdSuccess = onAdFailure = null;
}
