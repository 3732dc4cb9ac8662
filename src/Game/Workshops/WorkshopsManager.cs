namespace Kestova.Game.Workshops;

/// <summary>Knows the workshop that the player is in. None is open yet.</summary>
public static class WorkshopsManager
{
    /// <summary>How far the player has come in it; -1 when none is open.</summary>
    public static int GetCurrentOpenedWSMilestone() => -1;
}
