using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Social;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Shows the orders on the screen of a board, and ends orders and levels when the player says so.</summary>
public sealed class BoardOrders(GameplayScene scene) : Component
{
    readonly GoalsBar bar = new();
    readonly GoalsPopup popup = new();
    readonly Particles confetti = new(Effects.Confetti);

    static bool IsSeason => GameplayInterfaceManager.state is GameplayInterfaceState.Main;

    /// <summary>Its orders come anew each day, and end no level.</summary>
    bool IsOldSeason => IsSeason && scene.gameState.selectedSeason is { } season && season != GameState.currentSeason;

    GoalsController Goals => scene.goalsController;

    protected override void Created()
    {
        scene.Orders.Add(new Node("Bar", Layout.Fill()) { bar });
        Node.Add(new Node("Orders", Layout.Fill()) { popup });
        Node.Add(new Node("Confetti", Layout.Top(20).Move(0, 60)) { confetti });
        bar.Init(ShowGoalsPopup, CompleteGoalAtBoard, GameState.HasNextLevel);
        Goals.onGoalListChanged += SetGoals;
        Goals.onGoalsUpdated += UpdateGoals;
    }

    /// <summary>The scene is complete by now.</summary>
    protected override void Started() => popup.Init(GameState.CurrentLevel, ShowInfo, CompleteGoal, CompleteLevel, GameState.HasNextLevel, static () => { });

    void SetGoals(List<Goal> goals)
    {
        bar.HideTimerForChallenges();
        bar.SetupGoals(goals);
        bar.SetFlashSaleIndicationActive(IsSeason);
    }

    void UpdateGoals(List<Goal> goals)
    {
        if (IsSeason && !IsOldSeason) popup.UpdateGoals(goals);
        bar.UpdateGoals(goals, IsOldSeason);
    }

    void ShowGoalsPopup()
    {
        if (!IsSeason || IsOldSeason) return;
        popup.UpdateGoals(Goals.CurrentGoals);
        popup.Show();
    }

    void ShowInfo(ItemData item) => Node.Get<InfoPopupInit>()?.ShowInfoForCurrentEpisode(item);

    bool CompleteGoal(string goalId)
    {
        if (!Goals.CompleteGoal(goalId, givingStars: !IsOldSeason)) return false;
        SoundController.PlaySound(Tracks.ID15);
        SoundController.PlaySound(Tracks.ID16);
        Haptic.Play(Haptic.HapticType.Success);
        return true;
    }

    /// <summary>After the last order the player finds the way to the end of the level.</summary>
    bool CompleteGoalAtBoard(string goalId)
    {
        var isCompleted = CompleteGoal(goalId);
        if (!isCompleted || Goals.CurrentGoals.TrueForAll(static goal => goal.Completed)) ShowGoalsPopup();
        return isCompleted;
    }

    /// <summary>Where every level of a season ends, and all that celebrates it begins.</summary>
    void CompleteLevel(bool doubleReward)
    {
        if (doubleReward) SoundController.PlaySound(Tracks.ID15);
        scene.gameState.CompleteLevel(doubleReward);
        RemoteSavesManager.Save();
        confetti.Node.MoveToFront();
        confetti.Play();
        popup.SetLevelDelayed(GameState.CurrentLevel, 0.5f);
        Goals.SetCurrentGoals(scene.gameState.GetGoals());
        Goals.UpdateGoals(true);
    }
}
