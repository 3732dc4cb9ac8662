namespace Kestova.Game.Tutorials;

/// <summary>Leads the player through the first level's end. Without it, players find the way.</summary>
public static class FTUECompleteLevel
{
    public static bool NotCompleted => false;
}
