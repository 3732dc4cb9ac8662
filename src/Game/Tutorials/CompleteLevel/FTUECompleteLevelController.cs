namespace Kestova.Game.Tutorials;

/// <summary>The game's facade for the complete-level tutorial, whichever version is on. Without one it counts as completed.</summary>
public static class FTUECompleteLevelController
{
    public static bool FTUEIsCompleted => Tutorial is not { notCompleted: true };

    static CompleteLevelTutorial? Tutorial => FTUEManager.instance?.CompleteLevel;

    /// <summary>Called after every recount of the orders.</summary>
    /// <param name="goalsBarFtuePointer">The customer above the board who can be served, if there is one.</param>
    public static void TryCallStepAfterUpdateGoals(Node? goalsBarFtuePointer) => Tutorial?.PointAtCustomer(goalsBarFtuePointer);

    /// <summary>Called when the order-ready card appears and covers the customers.</summary>
    /// <param name="pointer">The button that completes the order.</param>
    public static void SetOrdersFtuePointer(Node pointer) => Tutorial?.PointAtLastOrder(pointer);

    /// <summary>Hides the hand after the player has tapped its target or left.</summary>
    public static void HideMascotAndHand() => Tutorial?.Rest();

    /// <summary>Ends the tutorial when the level is completed.</summary>
    public static void End() => Tutorial?.End();
}
