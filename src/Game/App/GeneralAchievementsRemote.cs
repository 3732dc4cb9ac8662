namespace Kestova.Game.App;

/// <summary>Tells the platform what the player has achieved. No platform listens yet.</summary>
public static class GeneralAchievementsRemote
{
    public static void OnStarEarned()
    {
    }

    public static void OnInventoryExpanded()
    {
    }

    public static void OnFtuePassed()
    {
    }

    public static void OnXpLevelUp(int level)
    {
    }
}
