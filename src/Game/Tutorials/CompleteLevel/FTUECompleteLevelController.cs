namespace Kestova.Game.Tutorials;

/// <summary>What the game asks the tutorial about the end of a level, and tells it, whichever version is on. While there is none, it counts as over.</summary>
public static class FTUECompleteLevelController
{
    public static bool FTUEIsCompleted => Tutorial is not { notCompleted: true };

    static CompleteLevelTutorial? Tutorial => FTUEManager.instance?.CompleteLevel;

    /// <summary>Comes after every count of the orders.</summary>
    /// <param name="goalsBarFtuePointer">The customer above the board who can be served, if there is one.</param>
    public static void TryCallStepAfterUpdateGoals(Node? goalsBarFtuePointer) => Tutorial?.PointAtCustomer(goalsBarFtuePointer);

    /// <summary>The card that tells of a ready order has come, and covers the customers.</summary>
    /// <param name="pointer">The button that completes the order.</param>
    public static void SetOrdersFtuePointer(Node pointer) => Tutorial?.PointAtLastOrder(pointer);

    /// <summary>The player has found what the hand pointed at, or has left.</summary>
    public static void HideMascotAndHand() => Tutorial?.Rest();

    /// <summary>The level is completed.</summary>
    public static void End() => Tutorial?.End();
}
