using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The popup that lists a level's orders, where the player completes them and then the level.</summary>
public sealed partial class GoalsPopup : FramedPopup
{
    Action<ItemData> showInfo = static _ => { };
    Func<string, bool> onGoalCompleted = static _ => false;
    Routine? flyingStarRoutine;
    Level? shownLevel;
    Level? nextLevel;
    bool hasBlockedTopPanel;

    /// <summary>Returns whether another level follows.</summary>
    public Func<bool> HasNextLevel { get; private set; } = static () => true;

    /// <summary>Whether only one order is left, and that one is ready.</summary>
    public bool HaveLastUncompletedGoal => list.Cards.Where(static card => !card.Completed).ToArray() is [{ readyToComplete: true }];

    /// <summary>Whether all orders are completed and another level follows.</summary>
    public bool CanFinishLevel => allGoalsCompleted && HasNextLevel();

    /// <summary>The button of the first order that can be completed.</summary>
    public Node? FtueOrderCompletePointer => list.Cards.FirstOrDefault(static card => card is { readyToComplete: true, Completed: false })?.FtueCompletePointer;

    /// <summary>The close button, which lies above everything else.</summary>
    public Node FtueClosePointer => Frame.AllBelow<Button>()[^1].Node;

    /// <summary>The button that finishes the level.</summary>
    public Node FtueLevelUpPointer => (completeLevelBtn.IsVisible ? completeLevelBtn : completeLevelSkipRewardedBtn).Node;

    protected override bool IsHideBlocked => base.IsHideBlocked || IsEndExplained || !FTUEFirstController.IsGoalsPopupCanBeHidden();

    bool allGoalsCompleted => list.IsDone;

    /// <summary>Whether a tutorial leads the player from here to the next level.</summary>
    bool IsEndExplained => FTUEFirstController.FTUEIsCompleted && !FTUECompleteLevelController.FTUEIsCompleted && (CanFinishLevel || HaveLastUncompletedGoal);

    int levelNum => shownLevel?.levelNum ?? ProfileStorage.numLevels;

    /// <param name="goalCompleted">Completes an order by its id and returns whether that succeeded.</param>
    /// <param name="levelCompleted">Completes the level; with true for double rewards.</param>
    public void Init(
        Level? level,
        Action<ItemData> showInfo,
        Func<string, bool> goalCompleted,
        Action<bool> levelCompleted,
        Func<bool> hasNextLevel,
        Action showComingSoon)
    {
        this.showInfo = showInfo;
        onGoalCompleted = goalCompleted;
        onLevelCompleted = levelCompleted;
        HasNextLevel = hasNextLevel;
        onShowComingSoon = showComingSoon;
        SetLevel(level);
    }

    /// <summary>Sets another level's orders, but not while the popup is visible.</summary>
    public void SetLevel(Level? level)
    {
        if (Frame.Active)
        {
            nextLevel = level;
            return;
        }

        shownLevel = level;
        list.SetGoals(level?.goals ?? [], Complete, showInfo, givesStars: true);
        rewardsContent.Clear();
        rewardsContent.Add(level is not null && HasNextLevel() ? RewardRow.Build(level, Layout.Size(900, 130)) : BuildOutlook());
    }

    public void SetLevelDelayed(Level? level, float delay) => Motions.After(delay, () => SetLevel(level)).Of(Node);

    public override bool Show()
    {
        if (!base.Show()) return false;
        FTUEManager.instance?.HideHand();
        FTUECompleteLevelController.HideMascotAndHand();
        levelCompletionTriggered = false;
        ShowTexts();
        list.Show();
        ShowProgress(0);
        UpdateGoals(null);
        return true;
    }

    public override bool TryHide(Action? hiddenAction)
    {
        if (!base.TryHide(hiddenAction)) return false;
        FTUEManager.instance?.HideHand();
        FTUECompleteLevelController.HideMascotAndHand();
        rvBtnStateCheckTween?.Stop();
        return true;
    }

    /// <summary>Updates the counts; without any it only refreshes the buttons.</summary>
    public void UpdateGoals(List<Goal>? newGoals)
    {
        list.UpdateGoals(newGoals ?? []);
        if (!IsShown || levelCompletionTriggered) return;
        list.ShowCheer();
        glowElements.Active = CanFinishLevel;
        UpdateFinishLevelButtons();
    }

    /// <summary>Locks the order cards for a tutorial: all of them, or all but the first.</summary>
    public void LockGoals(bool lockFirst)
    {
        for (var i = 0; i < list.Cards.Count; i++) list.Cards[i].interactive = i == 0 && !lockFirst;
    }

    public void UnlockGoals()
    {
        foreach (var card in list.Cards) card.interactive = true;
    }

    /// <summary>After the last order of the last level, tells the player that more is to come, and remembers to announce it.</summary>
    public void CheckEndOfContent()
    {
        if (HasNextLevel() || !allGoalsCompleted) return;
        DataStorage.SetBool(GameState.HAS_USER_FINISHED_ALL_CONTENT_ID, true, false);
        onShowComingSoon();
    }

    /// <summary>The currencies stay bright, since rewards fly to them from here.</summary>
    protected override void SetInactiveTopPanel()
    {
        CurrencyBar.SetShadows(false);
        hasBlockedTopPanel = !FTUEFirstController.FTUEIsCompleted;
        if (hasBlockedTopPanel) CurrencyBar.SetActiveRaycasts(false);
    }

    protected override void SetActiveTopPanel()
    {
        CurrencyBar.SetShadows(true);
        if (hasBlockedTopPanel) CurrencyBar.SetActiveRaycasts(true);
    }

    protected override void Shown()
    {
        FTUEFirstController.TryCallOnGoalsPopupShow();
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.OrdersPopupOpened);
    }

    protected override void Hidden()
    {
        levelCompletionTriggered = false;
        FTUEFirstController.TryCallOnGoalsPopupHide();
        if (nextLevel is not { } level) return;
        nextLevel = null;
        SetLevel(level);
    }

    bool Complete(GoalsPopupGoalElement card)
    {
        if (AnimationInProgress || !onGoalCompleted(card.currentGoalId)) return false;
        flyingStarRoutine?.Stop();
        flyingStarRoutine = Run(Celebrate(card));
        CheckEndOfContent();
        return true;
    }

    /// <summary>Removes the card, closes the gap and flies its star to the progress bar.</summary>
    IEnumerator<Wait> Celebrate(GoalsPopupGoalElement card)
    {
        FlyStar(card);
        list.Remove(card);
        yield return Wait.Seconds(0.5f);

        flyingStar.Active = false;
        ShowProgress(0.4f);
        yield return Wait.Seconds(0.3f);

        levelProgress.Node.PunchScale(new(0.06f), 0.2f, vibrato: 5);
        if (allGoalsCompleted) ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.OrdersPopupAllGoalsClear);
    }

    void FlyStar(GoalsPopupGoalElement card)
    {
        Stage.Tweens.StopAll(flyingStar);
        flyingStar.Active = true;
        flyingStar.WorldPosition = levelProgressStar.WorldPosition;
        var end = flyingStar.Position;
        flyingStar.WorldPosition = card.StarPos;
        flyingStar.Scale = new(0.72f);
        flyingStar.MoveXTo(end.X, 0.5f).Ease(Ease.InOutSine);
        flyingStar.MoveYTo(end.Y, 0.5f).Ease(Ease.InBack);
        flyingStar.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
    }
}
