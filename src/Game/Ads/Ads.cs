namespace Kestova.Ads;

/// <summary>Tells when an ad covers the screen. There are none yet, so it never does.</summary>
public static class Ads
{
    public static event Action? onShow;

    public static event Action? onHidden;

    /// <summary>Whether anybody offers an ad now.</summary>
    public static bool GetAvailabilityAuctionable() => false;

    /// <summary>Lets an ad cover the screen, or take its leave.</summary>
    internal static void Cover(bool isShown) => (isShown ? onShow : onHidden)?.Invoke();

    public static void UnsubscribeAll() => onShow = onHidden = null;
}
