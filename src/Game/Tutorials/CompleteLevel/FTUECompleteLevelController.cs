namespace Kestova.Game.Tutorials;

/// <summary>The game's facade for the complete-level tutorial, whichever version is on. Without one it counts as completed.</summary>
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

    /// <summary>Hides the hand after the player has tapped its target or left.</summary>
    public static void HideMascotAndHand() => Tutorial?.Rest();

    /// <summary>The level is completed.</summary>
    public static void End() => Tutorial?.End();
}
