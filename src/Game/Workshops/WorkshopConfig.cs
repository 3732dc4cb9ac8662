namespace Kestova.Game.Workshops;

/// <summary>The workshops that the game knows. None are configured yet.</summary>
public static class WorkshopConfig
{
    /// <summary>The workshop's title; empty when there is no such workshop.</summary>
    public static string GetTitleByIdx(int idx)
    {
        ReportMissing();
        return "";
    }

    public static bool TryGetIdxByTitle(string subtype, out int idx)
    {
        ReportMissing();
        idx = -1;
        return false;
    }

    /// <summary>Whether bubbles that burst there leave something behind.</summary>
    public static bool HasBubblesReward(int idx) => false;

    /// <summary>Whether a container that is new to the player is introduced there.</summary>
    public static bool HasNewContainerPopup(int idx) => false;

    static void ReportMissing() => DebugEx.LogException(LogModule.Activity, new InfoException("Workshop Config isn't initialized!"));
}
