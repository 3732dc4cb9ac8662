using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Tells the player at the board that an order can be handed over, once each time that it becomes ready.</summary>
/// <param name="completeGoal">Completes an order by its id, and answers whether it could.</param>
/// <param name="orderReady">Somebody may be glad about it.</param>
public sealed class OrderReadyDataHandler(GameplayInterruptiveWindowsController windows, Func<string, bool> completeGoal, Action orderReady, Action showGoalsPopup)
{
    readonly HashSet<string> shownGoalIds = [];
    readonly List<OrderReadyPopup> activeOrderPopups = [];
    bool waitForFirstData = true;

    static bool IsPlayerAtBoard => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay && !OpenedPopupTracker.anyPopupsOpened;

    /// <summary>There are other orders. Those among them that are ready need no telling, nor do those whose card is still there.</summary>
    public void ResetShownGoals()
    {
        shownGoalIds.Clear();
        shownGoalIds.UnionWith(activeOrderPopups.Select(static popup => popup.GoalId));
        waitForFirstData = true;
    }

    /// <summary>Looks at the orders after each count, and tells of one at most.</summary>
    public void CheckForGoals(List<Goal> goals)
    {
        if (!FTUEFirstController.IsCheckForGoalsAllowed()) return;
        foreach (var popup in activeOrderPopups.FindAll(popup => !goals.Exists(goal => goal.id == popup.GoalId && IsReady(goal)))) popup.Hide();
        foreach (var goal in goals)
        {
            if (!IsReady(goal)) shownGoalIds.Remove(goal.id);
            else if (waitForFirstData && FTUEFirstController.FTUEIsCompleted) shownGoalIds.Add(goal.id);
        }

        waitForFirstData = false;
        if (!IsPlayerAtBoard || goals.Find(goal => IsReady(goal) && !shownGoalIds.Contains(goal.id)) is not { } news) return;
        shownGoalIds.Add(news.id);
        Tell(news);
        orderReady();
    }

    /// <summary>The orders themselves are open now.</summary>
    public void CloseOrderPopups()
    {
        foreach (var popup in activeOrderPopups.ToArray()) popup.Hide();
    }

    static bool IsReady(Goal goal) => goal is { Ready: true, Completed: false };

    void Tell(Goal goal)
    {
        var popup = new OrderReadyPopup(goal, completeGoal, showGoalsPopup);
        activeOrderPopups.Add(popup);
        popup.Hidden += () => activeOrderPopups.Remove(popup);
        windows.ShowInterruptiveWindow(popup);
    }
}
