namespace Kestova.Game.Tutorials;

/// <summary>What the game asks the first tutorial, and tells it. While there is none, it counts as over.</summary>
public static class FTUEFirstController
{
    public static bool FTUEIsCompleted => Tutorial is not { NotCompleted: true };

    static FTUEFirstV2? Tutorial => FTUEManager.instance?.First;

    /// <summary>Whether the first field has to begin anew for it.</summary>
    public static bool CanStartForced() => !FTUEIsCompleted;

    /// <summary>Whether the game starts at the board, and not in the village.</summary>
    public static bool CanOpenGamefield() => ProfileStorage.numLevels < 2 || Tutorial is not { IsOn: true };

    /// <summary>Keeps a new player's finger off everything until the tutorial begins.</summary>
    public static void PrepareForFTUEStart() => Tutorial?.Prepare();

    public static void TryCallAfterMergeItems(Int2 cell) => Tutorial?.GoOnAfterMerge(cell);

    public static void TryCallAfterSpawnItem() => Tutorial?.GoOnAfterSpawn();

    /// <param name="pointer">The button that completes the order.</param>
    public static void ShowHandOnOrderReadyInterruptiveWindow(Node pointer) => Tutorial?.PointAtOrder(pointer);

    public static void TryCallAfterCompleteGoal() => Tutorial?.End();
}
