namespace Kestova.Game.Activities;

/// <summary>Hears what the player does, and would give tickets for it if merge treasures were to be won.</summary>
public static class MergeTreasuresPlayerActionsManager
{
    public static void ReportPlayerAction(MTPlayerAction action)
    {
    }
}
