using Kestova.Game.Board;

namespace Kestova.Game.Tutorials;

/// <summary>Explains that waits can be ended. Without it, players find it themselves.</summary>
public static class FTUESpeedUp
{
    public static bool notCompleted => false;

    public static int currentProgress => 0;

    public static void TriggerFTUE(ItemType itemType, int order, int capacity, Int2 containerPos)
    {
    }

    public static void End()
    {
    }
}
