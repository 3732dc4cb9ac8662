namespace Kestova.Game.Core;

/// <summary>Counts what stands in front of the whole game: ads, offerwalls, web payments.</summary>
public static class InterruptiveOverlay
{
    static int depth;

    public static bool isActive => depth > 0;

    /// <summary>Whether such a thing was open when the game was last put aside.</summary>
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
