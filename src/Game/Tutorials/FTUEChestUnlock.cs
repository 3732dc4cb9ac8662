namespace Kestova.Game.Tutorials;

/// <summary>Explains the first chest that takes its time. Without it, chests explain themselves.</summary>
public static class FTUEChestUnlock
{
    public static bool NotCompleted => false;

    public static void SetChestPosition(Int2 position)
    {
    }

    public static void Step2()
    {
    }

    public static void End()
    {
    }
}
