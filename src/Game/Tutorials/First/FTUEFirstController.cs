namespace Kestova.Game.Tutorials;

/// <summary>The game's facade for the first tutorial, whichever version is on. Without one it counts as completed.</summary>
public static class FTUEFirstController
{
    public static bool FTUEIsCompleted => Tutorial is not { NotCompleted: true };

    static FirstTutorial? Tutorial => FTUEManager.instance?.First;

    /// <summary>Whether the first field must be reset for the tutorial.</summary>
    public static bool CanStartForced() => !FTUEIsCompleted;

    /// <summary>Whether the game starts at the board, and not in the village.</summary>
    public static bool CanOpenGamefield() => ProfileStorage.numLevels < 2 || Tutorial is not { IsOn: true };

    /// <summary>Whether the tutorial starts with items in the rewards box.</summary>
    public static bool FTUEFirstIsReady() => Tutorial is FTUEFirst { NotCompleted: true };

    /// <summary>Whether the order-ready card, which covers the customers, may be shown.</summary>
    public static bool IsCheckForGoalsAllowed() => Tutorial is not { AllowsNews: false };

    /// <summary>Whether new cards above the board take input even while the whole interface is locked.</summary>
    public static bool IsInterruptiveWindowsAllowed() => Tutorial is not FTUEFirst { NotCompleted: false } || ProfileStorage.numLevels < 2;

    /// <summary>Whether the next touch on a customer opens the list of orders in any case.</summary>
    public static bool IsGoalsPopupWanted() => FTUEManager.instance is { ShowsList: true };

    public static bool IsGoalsPopupCanBeHidden() => Tutorial is not { KeepsList: true };

    /// <summary>Locks input until the tutorial begins.</summary>
    public static void PrepareForFTUEStart() => Tutorial?.Prepare();

    public static void TryCallAfterDropReward() => Tutorial?.Continue(PlayerAction.TakeReward);

    public static void TryCallAfterMergeItems(Int2 cell) => Tutorial?.Continue(PlayerAction.Merge, cell);

    public static void TryCallAfterSpawnItem() => Tutorial?.Continue(PlayerAction.TakeOut);

    public static void TryCallAfterMoveItemToInventory() => Tutorial?.Continue(PlayerAction.Store);

    public static void TryCallOnGoalsPopupShow() => Tutorial?.Continue(PlayerAction.OpenList);

    public static void TryCallOnGoalsPopupHide() => Tutorial?.Continue(PlayerAction.CloseList);

    public static void TryCallAfterCompleteGoal() => Tutorial?.Continue(PlayerAction.Serve);

    /// <param name="pointer">The button that completes the order.</param>
    public static void ShowHandOnOrderReadyInterruptiveWindow(Node pointer) => Tutorial?.PointAtOrder(pointer);
}
