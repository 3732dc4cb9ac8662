namespace Kestova.Ads;

/// <summary>The pause after a fullscreen ad, in real time. The rules may refuse ads while it runs.</summary>
public static class FullscreenAdsTimer
{
    static double timeFullscreenAds, timeFullscreenAdsLast;

    /// <summary>The whole seconds that are left.</summary>
    public static int cooldown => (int)Math.Max(0, timeFullscreenAds - Now);

    /// <summary>The whole seconds since it was last restarted.</summary>
    public static int timePassed => (int)(Now - timeFullscreenAdsLast);

    static double Now => Stage.Current.Clock.RealTime;

    public static void Reset(int delay) => (timeFullscreenAds, timeFullscreenAdsLast) = (Now + delay, Now);

    public static void ResetAll() => timeFullscreenAds = timeFullscreenAdsLast = 0;

    /// <summary>Restarts the pause with the cooldown that a completion signal carries.</summary>
    public static void OnSignalReceived(string text)
    {
        var signal = new AdSignal(text);
        if (signal.OnlyParameter is not null) Reset(signal.GetNumber("cooldown") ?? 0);
    }
}
