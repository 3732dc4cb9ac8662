using Kestova.Game.Board;

namespace Kestova.Game.Tutorials;

/// <summary>Explains bubbles with the first one. Without it, bubbles explain themselves.</summary>
public static class FTUEBubbles
{
    public static bool notCompleted => false;

    public static bool inProgress => false;

    /// <summary>Whether it runs, or would begin with the next bubble.</summary>
    public static bool isReadyOrInProgress => false;

    public static void TryStart(Cell?[,] cells)
    {
    }
}
