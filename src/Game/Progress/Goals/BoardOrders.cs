using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Shows the orders on the screen of a board, and completes them when the player says so.</summary>
public sealed class BoardOrders(GameplayScene scene) : Component
{
    readonly GoalsBar bar = new();
    readonly Group customers = new();
    readonly ComingSoonPopupInit comingSoon = new();
    OrderReadyDataHandler orderReady = null!;
    ChallengesPopup challenges = null!;

    /// <summary>Raised when the player finishes the level; true for double rewards.</summary>
    public event Action<bool>? levelCompleted;

    /// <summary>Raised instead of opening the list of orders, when the field is an activity's.</summary>
    public event Action? activityGoalsPressed;

    /// <summary>The customers above the board.</summary>
    public Node Bar { get; } = new("Bar", Layout.Fill());

    /// <summary>The queue of cards that slide in over the customers; events show theirs here too.</summary>
    public GameplayInterruptiveWindowsController windows { get; } =
        GameplayInterruptiveWindowsController.Build(FTUEFirstController.IsInterruptiveWindowsAllowed);

    /// <summary>The list of all orders.</summary>
    public GoalsPopup Popup { get; } = new();

    /// <summary>The first customer who can be served.</summary>
    public Node? FtuePointer => bar.FtuePointer;

    /// <summary>Where a tutorial has the player open the list of orders.</summary>
    public Node FirstCustomer => Substitute ?? bar.FirstCustomer;

    /// <summary>Stands in for the customers on a field that has no orders.</summary>
    public Node? Substitute
    {
        get;
        set
        {
            field = value;
            (customers.Opacity, customers.BlocksInput) = value is null ? (1, true) : (0, false);
            if (value is not null) Bar.Add(value);
        }
    }

    static bool IsSeason => GameplayInterfaceManager.state is GameplayInterfaceState.Main;

    /// <summary>Whether the selected season is completed, so that its orders renew daily and end no level.</summary>
    bool IsOldSeason => IsSeason && scene.gameState.selectedSeason is { } season && season != GameState.currentSeason;

    GoalsController Goals => scene.goalsController;

    public void ShowGoalsPopup()
    {
        if (!IsSeason)
        {
            activityGoalsPressed.Raise();
            return;
        }
        if (IsOldSeason)
        {
            challenges.Show(Goals.CurrentGoals);
        }
        else
        {
            Popup.UpdateGoals(Goals.CurrentGoals);
            Popup.Show();
        }

        orderReady.CloseOrderPopups();
    }

    /// <summary>Grants the level's rewards and switches to the next level's orders.</summary>
    /// <returns>The episode that the player has reached, or else the one to come.</returns>
    public Episodes? CompleteLevel(bool doubleReward)
    {
        var next = scene.gameState.CompleteLevel(doubleReward);
        RemoteSavesManager.Save();
        Popup.SetLevelDelayed(GameState.CurrentLevel, 0.5f);
        Goals.SetCurrentGoals(scene.gameState.GetGoals());
        Goals.UpdateGoals(true);
        return next;
    }

    /// <summary>Shows or hides the notification cards together with the field.</summary>
    public void SetWindowsShown(bool areShown)
    {
        if (areShown) windows.Show();
        else windows.Hide();
    }

    /// <summary>Shows the time until a completed season's next orders.</summary>
    public void ShowTimeLeft(TimeSpan left)
    {
        bar.UpdateTime(left);
        challenges.UpdateTime(left);
    }

    protected override void Created()
    {
        Bar.Add(new Node("Customers", Layout.Fill()) { customers, bar });
        scene.Orders.Add(Bar);
        scene.Orders.Add(windows.Node);
        Node.Add(new Node("Orders", Layout.Fill()) { Popup });
        Node.Add(new Node("Challenges", Layout.Fill()) { (challenges = new(scene.itemInformation.Popup.ShowInfoForCurrentEpisode, CompleteGoal)) });
        Node.Add(new Node("Coming soon", Layout.Fill()) { comingSoon });
        bar.Init(ShowGoalsPopup, goalId => CompleteGoalAtBoard(goalId, givingStars: !IsOldSeason), GameState.HasNextLevel);
        orderReady = new(windows, goalId => CompleteGoalAtBoard(goalId, givingStars: true), scene.mascot.StartHappy, ShowGoalsPopup);
        Goals.onGoalListChanged += SetGoals;
        Goals.onGoalsUpdated += UpdateGoals;
        scene.locks.Add(windows.SetCurrentLockState);
        scene.locks.Add(LockUIFlags.GoalsSmallWindow, Bar);
        scene.locks.Add(LockUIFlags.OrderReadyPopup, windows.Node);
        scene.locks.Add(LockUIFlags.GoalsPopup, Popup.Node);
    }

    /// <summary>Runs once the rest of the scene has been created.</summary>
    protected override void Started() =>
        Popup.Init(
            GameState.CurrentLevel,
            scene.itemInformation.Popup.ShowInfoForCurrentEpisode,
            CompleteGoal,
            doubleReward => levelCompleted.Raise(doubleReward),
            GameState.HasNextLevel,
            comingSoon.Show);

    void SetGoals(List<Goal> goals)
    {
        if (IsOldSeason) challenges.SetGoals(goals);
        else if (IsSeason) Popup.SetLevel(GameState.CurrentLevel);
        bar.HideTimerForChallenges();
        bar.SetupGoals(goals);
        bar.SetFlashSaleIndicationActive(IsSeason);
        orderReady.ResetShownGoals();
    }

    void UpdateGoals(List<Goal> goals)
    {
        bar.UpdateGoals(goals, IsOldSeason);
        scene.board.UpdateMergeHelper();
        if (!IsSeason) return;
        if (IsOldSeason) challenges.UpdateGoals(goals);
        else Popup.UpdateGoals(goals);
        orderReady.CheckForGoals(goals);
        FTUECompleteLevelController.TryCallStepAfterUpdateGoals(bar.FtuePointer);
    }

    bool CompleteGoal(string goalId) => CompleteGoal(goalId, givingStars: !IsOldSeason);

    bool CompleteGoal(string goalId, bool givingStars)
    {
        if (!Goals.CompleteGoal(goalId, givingStars)) return false;
        if (IsOldSeason) AnalyticsHub.SendEvent("season_challenge_complete", new Dictionary<string, object> { ["season"] = "1" });
        SoundController.PlaySound(Tracks.Confirm);
        SoundController.PlaySound(Tracks.OrderDone);
        Haptic.Play(Haptic.HapticType.Success);
        FTUECompleteLevelController.HideMascotAndHand();
        return true;
    }

    /// <summary>After the last order, leads on to the end of the level. An activity's order is handed over on its own screen.</summary>
    bool CompleteGoalAtBoard(string goalId, bool givingStars)
    {
        var isCompleted = IsSeason && CompleteGoal(goalId, givingStars);
        if (!isCompleted || Goals.CurrentGoals.TrueForAll(static goal => goal.Completed)) ShowGoalsPopup();
        if (isCompleted && !IsOldSeason) Popup.CheckEndOfContent();
        return isCompleted;
    }
}
