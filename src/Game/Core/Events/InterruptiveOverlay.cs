namespace Kestova.Game.Core;

/// <summary>Counts the open full-screen overlays: ads, offerwalls and web payments.</summary>
public static class InterruptiveOverlay
{
    static int depth;

    public static bool isActive => depth > 0;

    /// <summary>Whether an overlay was open when the game was last paused.</summary>
    public static bool lastPauseWasOverlay { get; set; }

    public static void Begin() => depth++;

    public static void End() => depth = Math.Max(0, depth - 1);

    public static void NotifyApplicationPaused() => lastPauseWasOverlay = isActive;

    public static void Reset()
    {
        depth = 0;
        lastPauseWasOverlay = false;
    }
}
