namespace Kestova.Game.Tutorials;

/// <summary>Leads the player through the first merges. Without it, the game begins as if it were over.</summary>
public static class FTUEFirstController
{
    public static bool FTUEIsCompleted => true;

    public static bool isBlockedForPlaceItem => false;

    public static bool isBlockedForContainerSelection => false;

    public static bool isBlockedForOnPointerDownToCell => false;

    /// <summary>Whether the first rewards wait in their box from the start.</summary>
    public static bool FTUEFirstIsReady() => false;

    public static void TryCallAfterMergeItems(Int2 cell)
    {
    }

    public static void TryCallAfterSpawnItem()
    {
    }

    public static void TryCallAfterMoveItemToInventory()
    {
    }
}
