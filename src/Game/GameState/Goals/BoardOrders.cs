using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Social;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Shows the orders on the screen of a board, and ends orders and levels when the player says so.</summary>
public sealed class BoardOrders(GameplayScene scene) : Component
{
    readonly GoalsBar bar = new();

    GoalsController Goals => scene.goalsController;

    static bool IsSeason => GameplayInterfaceManager.state is GameplayInterfaceState.Main;

    bool IsOldSeason => IsSeason && scene.gameState.selectedSeason is { } season && season != GameState.currentSeason;

    protected override void Created()
    {
        scene.Orders.Add(new Node("Bar", Layout.Fill()) { bar });
        bar.Init(FinishLevel, CompleteGoal, GameState.HasNextLevel);
        Goals.onGoalListChanged += SetGoals;
        Goals.onGoalsUpdated += UpdateGoals;
    }

    void SetGoals(List<Goal> goals)
    {
        bar.HideTimerForChallenges();
        bar.SetupGoals(goals);
        bar.SetFlashSaleIndicationActive(IsSeason);
    }

    void UpdateGoals(List<Goal> goals) => bar.UpdateGoals(goals, IsOldSeason);

    bool CompleteGoal(string goalId)
    {
        if (!Goals.CompleteGoal(goalId, givingStars: !IsOldSeason)) return false;
        SoundController.PlaySound(Tracks.ID15);
        SoundController.PlaySound(Tracks.ID16);
        Haptic.Play(Haptic.HapticType.Success);
        return true;
    }

    void FinishLevel()
    {
        if (Goals.CurrentGoals.TrueForAll(static goal => goal.Completed) && GameState.HasNextLevel() && !IsOldSeason) CompleteLevel(doubleReward: false);
    }

    /// <summary>Where every level ends.</summary>
    void CompleteLevel(bool doubleReward)
    {
        if (doubleReward) SoundController.PlaySound(Tracks.ID15);
        scene.gameState.CompleteLevel(doubleReward);
        RemoteSavesManager.Save();
        Goals.SetCurrentGoals(scene.gameState.GetGoals());
        Goals.UpdateGoals(true);
    }
}
