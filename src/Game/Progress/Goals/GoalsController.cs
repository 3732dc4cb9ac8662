using System.Diagnostics.CodeAnalysis;

namespace Kestova.Game.Progress;

/// <summary>Tracks the current orders and recounts their progress after every board change. All orders are completed through it.</summary>
public sealed class GoalsController(GameState gameState)
{
    /// <summary>Raised when the orders have been replaced, before their items are counted.</summary>
    public event Action<List<Goal>>? onGoalListChanged;

    /// <summary>Raised when a recount has changed the progress or was forced.</summary>
    public event Action<List<Goal>>? onGoalsUpdated;

    /// <summary>Copies of the current orders, sorted by progress, highest first.</summary>
    public List<Goal> CurrentGoals { get; private set; } = [];

    public bool AllGoalsReady => CurrentGoals.TrueForAll(static goal => goal.Completed || goal.Ready);

    public void SetCurrentGoals(IEnumerable<Goal> goalsData)
    {
        CurrentGoals = [.. goalsData.Select(static goal => goal.Clone())];
        onGoalListChanged.Raise(CurrentGoals);
    }

    /// <summary>Counts what the player holds for every order that is still open.</summary>
    /// <param name="force">Raises the update event even if nothing has changed.</param>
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

    /// <summary>Removes the order's items and grants its rewards. Returns false if it isn't ready or is already completed.</summary>
    /// <param name="givingStars">Whether the order gives stars. Daily orders don't.</param>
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
