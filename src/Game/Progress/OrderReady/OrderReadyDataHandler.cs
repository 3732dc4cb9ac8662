using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Tells the player at the board that an order can be handed over, once each time that it becomes ready.</summary>
/// <param name="completeGoal">Completes an order by its id and returns whether that succeeded.</param>
/// <param name="orderReady">Called when an order becomes ready.</param>
public sealed class OrderReadyDataHandler(
    GameplayInterruptiveWindowsController windows,
    Func<string, bool> completeGoal,
    Action orderReady,
    Action showGoalsPopup)
{
    readonly HashSet<string> shownGoalIds = [];
    readonly List<OrderReadyPopup> activeOrderPopups = [];
    bool waitForFirstData = true;

    static bool IsPlayerAtBoard => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay && !OpenedPopupTracker.anyPopupsOpened;

    /// <summary>Called when the orders change. Orders that are ready already, or whose card is still showing, aren't announced.</summary>
    public void ResetShownGoals()
    {
        shownGoalIds.Clear();
        shownGoalIds.UnionWith(activeOrderPopups.Select(static popup => popup.GoalId));
        waitForFirstData = true;
    }

    /// <summary>Checks the orders after each count and announces at most one.</summary>
    public void CheckForGoals(List<Goal> goals)
    {
        if (!FTUEFirstController.IsCheckForGoalsAllowed()) return;
        foreach (var popup in activeOrderPopups.FindAll(popup => !goals.Exists(goal => goal.id == popup.GoalId && IsReady(goal)))) popup.Hide();
        foreach (var goal in goals)
        {
            if (!IsReady(goal)) shownGoalIds.Remove(goal.id);
            else if (waitForFirstData && FTUEFirstController.FTUEIsCompleted && FTUELvl1SecondOrder.isCompleted) shownGoalIds.Add(goal.id);
        }

        waitForFirstData = false;
        if (!IsPlayerAtBoard || goals.Find(goal => IsReady(goal) && !shownGoalIds.Contains(goal.id)) is not { } news) return;
        shownGoalIds.Add(news.id);
        ShowOrderReady(news);
        orderReady();
    }

    /// <summary>Closes the cards when the list of orders opens.</summary>
    public void CloseOrderPopups()
    {
        foreach (var popup in activeOrderPopups.ToArray()) popup.Hide();
    }

    static bool IsReady(Goal goal) => goal is { Ready: true, Completed: false };

    void ShowOrderReady(Goal goal)
    {
        var popup = new OrderReadyPopup(goal, completeGoal, showGoalsPopup);
        activeOrderPopups.Add(popup);
        popup.Hidden += () => activeOrderPopups.Remove(popup);
        windows.ShowInterruptiveWindow(popup);
    }
}
