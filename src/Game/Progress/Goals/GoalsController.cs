using System.Diagnostics.CodeAnalysis;

namespace Kestova.Game.Progress;

/// <summary>
/// Keeps the orders that the player works on, and recounts after every change of the board how far they have come.
/// Orders are completed through it only.
/// </summary>
public sealed class GoalsController(GameState gameState)
{
    /// <summary>Raised when there are other orders, whose items haven't been counted yet.</summary>
    public event Action<List<Goal>>? onGoalListChanged;

    /// <summary>Raised when a count has brought something new, or was forced.</summary>
    public event Action<List<Goal>>? onGoalsUpdated;

    /// <summary>Copies of the orders that were set: those that are furthest come first.</summary>
    public List<Goal> CurrentGoals { get; private set; } = [];

    public bool AllGoalsReady => CurrentGoals.TrueForAll(static goal => goal.Completed || goal.Ready);

    public void SetCurrentGoals(IEnumerable<Goal> goalsData)
    {
        CurrentGoals = [.. goalsData.Select(static goal => goal.Clone())];
        onGoalListChanged.Raise(CurrentGoals);
    }

    /// <summary>Counts what the player holds for every order that is still open.</summary>
    /// <param name="force">Tells everyone, even if nothing has changed.</param>
    public void UpdateGoals(bool force)
    {
        List<GoalTarget> wanted = [];
        var hasChanged = false;
        foreach (var goal in CurrentGoals)
        {
            if (goal.Completed) continue;
            foreach (var target in goal.goalTarget)
            {
                if (target.item is null)
                {
                    Log.Error("Target is null");
                    continue;
                }

                var amount = gameState.CountInAllSavedData(target.item.currentItemData);
                hasChanged |= amount != target.currentAmount;
                target.currentAmount = amount;
                wanted.Add(target);
            }
        }

        if (hasChanged) Sort();
        if (!hasChanged && !force) return;
        gameState.SetGoalsCheck(wanted);
        onGoalsUpdated.Raise(CurrentGoals);
    }

    public bool HasValidGoal(string goalId, [NotNullWhen(true)] out Goal? goal)
    {
        goal = CurrentGoals.Find(goal => goal.id == goalId);
        if (goal is null) Log.Error($"Can't find goal with id {goalId} in current goals!");
        return goal is not null;
    }

    /// <summary>Takes the order's items and pays for them; false when it isn't ready, or was completed before.</summary>
    /// <param name="givingStars">The orders of the day give none.</param>
    public bool CompleteGoal(string goalId, bool givingStars)
    {
        if (!HasValidGoal(goalId, out var goal) || goal.Completed || !goal.Ready) return false;
        gameState.CompleteGoal(goal, givingStars);
        return true;
    }

    /// <summary>A stable sort, so that cards with equal progress don't move.</summary>
    void Sort()
    {
        foreach (var goal in CurrentGoals)
        {
            if (!goal.Completed) goal.goalTarget = [.. goal.goalTarget.OrderByDescending(static target => target.Weight)];
        }

        CurrentGoals = [.. CurrentGoals.OrderByDescending(static goal => goal.Weight)];
    }
}
