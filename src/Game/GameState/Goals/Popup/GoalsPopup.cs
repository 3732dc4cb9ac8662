using Kestova.Game.Board;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The list of a level's orders, in which they are completed, and the level after them.</summary>
public sealed partial class GoalsPopup : FramedPopup
{
    readonly List<GoalsPopupGoalElement> elements = [];
    Action<ItemData> showInfo = static _ => { };
    Func<string, bool> onGoalCompleted = static _ => false;
    Routine? flyingStarRoutine;
    Level? shownLevel;
    Level? nextLevel;

    /// <summary>Answers whether another level follows.</summary>
    public Func<bool> HasNextLevel { get; private set; } = static () => true;

    /// <summary>Whether only one order is left, and that one is ready.</summary>
    public bool HaveLastUncompletedGoal => elements.FindAll(static card => !card.Completed) is [{ readyToComplete: true }];

    /// <summary>Whether everybody is served, and another level follows.</summary>
    public bool CanFinishLevel => allGoalsCompleted && HasNextLevel();

    /// <summary>The button of the first order that can be completed.</summary>
    public Node? FtueOrderCompletePointer => elements.Find(static card => card is { readyToComplete: true, Completed: false })?.FtueCompletePointer;

    /// <summary>Where the level is finished.</summary>
    public Node FtueLevelUpPointer => (completeLevelBtn.IsVisible ? completeLevelBtn : completeLevelSkipRewardedBtn).Node;

    protected override bool IsHideBlocked => base.IsHideBlocked || IsEndExplained;

    bool allGoalsCompleted => elements.TrueForAll(static card => card.Completed);

    /// <summary>Whether a tutorial leads the player from here to the next level.</summary>
    bool IsEndExplained => FTUEFirstController.FTUEIsCompleted && !FTUECompleteLevelController.FTUEIsCompleted && (CanFinishLevel || HaveLastUncompletedGoal);

    int levelNum => shownLevel?.levelNum ?? 0;

    /// <param name="goalCompleted">Completes an order by its id, and answers whether it could.</param>
    /// <param name="levelCompleted">Completes the level; with true for double rewards.</param>
    public void Init(Level? level, Action<ItemData> showInfo, Func<string, bool> goalCompleted, Action<bool> levelCompleted, Func<bool> hasNextLevel, Action showComingSoon)
    {
        (this.showInfo, onGoalCompleted, onLevelCompleted, HasNextLevel, onShowComingSoon) = (showInfo, goalCompleted, levelCompleted, hasNextLevel, showComingSoon);
        SetLevel(level);
    }

    /// <summary>Takes the orders of another level, but never under the eyes of the player.</summary>
    public void SetLevel(Level? level)
    {
        if (Frame.Active)
        {
            nextLevel = level;
            return;
        }

        elements.Clear();
        baseGoalsParent.Clear();
        rewardsContent.Clear();
        guests.Clear();
        shownLevel = level;
        if (level is null) return;
        foreach (var goal in level.goals)
        {
            var card = new GoalsPopupGoalElement(goal, Complete, item => showInfo(item));
            elements.Add(card);
            baseGoalsParent.Add(card.Place);
            guests.Add(new Node("Guest", Layout.Size(184, 184)) { new CustomerFace(goal.clientImage) { IsHappy = true } });
        }

        rewardsContent.Add(RewardRow.Build(level, Layout.Size(900, 130)));
    }

    public void SetLevelDelayed(Level? level, float delay) => Motions.After(delay, () => SetLevel(level)).Of(Node);

    public override bool Show()
    {
        if (!base.Show()) return false;
        FTUECompleteLevelController.HideMascotAndHand();
        levelCompletionTriggered = false;
        ShowTexts();
        ResortGoals();
        foreach (var card in elements) card.TryShow();
        ShowProgress(0);
        UpdateGoals(null);
        scrollView.Position = new(0, 1);
        return true;
    }

    public override bool TryHide(Action? hiddenAction)
    {
        if (!base.TryHide(hiddenAction)) return false;
        FTUECompleteLevelController.HideMascotAndHand();
        rvBtnStateCheckTween?.Stop();
        return true;
    }

    /// <summary>Takes new counts; without any it only shows anew what can be done.</summary>
    public void UpdateGoals(List<Goal>? newGoals)
    {
        foreach (var goal in newGoals ?? []) elements.Find(card => card.currentGoalId == goal.id)?.UpdateGoal(goal);
        if (!IsShown || levelCompletionTriggered) return;
        ShowCheer();
        UpdateFinishLevelButtons();
    }

    /// <summary>For tutorials, which leave only one card to touch, or none.</summary>
    public void LockGoals(bool lockFirst)
    {
        for (var i = 0; i < elements.Count; i++) elements[i].interactive = i == 0 && !lockFirst;
    }

    public void UnlockGoals() => elements.ForEach(static card => card.interactive = true);

    protected override void Shown() => ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.OrdersPopupOpened);

    protected override void Hidden()
    {
        levelCompletionTriggered = false;
        if (nextLevel is not { } level) return;
        nextLevel = null;
        SetLevel(level);
    }

    /// <summary>The hedgehog and his guests are glad when nobody has to wait any more.</summary>
    void ShowCheer()
    {
        glowElements.Active = allGoalsCompleted && HasNextLevel();
        if (goalsEmptyIcon.Active == allGoalsCompleted) return;
        goalsEmptyIcon.Active = allGoalsCompleted;
        if (!allGoalsCompleted) return;
        goalsEmptyIcon.Scale = default;
        goalsEmptyIcon.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(0.4f).OnDone(() => hedgehog.Animator.SetTrigger("Happy1"));
    }

    void ResortGoals()
    {
        var sorted = elements.OrderByDescending(static card => card.Weight).ToArray();
        elements.Clear();
        elements.AddRange(sorted);
        foreach (var card in sorted) card.Place.MoveToFront();
    }

    bool Complete(GoalsPopupGoalElement card)
    {
        if (AnimationInProgress || !onGoalCompleted(card.currentGoalId)) return false;
        FTUECompleteLevelController.HideMascotAndHand();
        flyingStarRoutine?.Stop();
        flyingStarRoutine = Run(Celebrate(card));
        if (!HasNextLevel() && allGoalsCompleted)
        {
            DataStorage.SetBool(GameState.HAS_USER_FINISHED_ALL_CONTENT_ID, true, false);
            onShowComingSoon();
        }

        return true;
    }

    /// <summary>The card goes, the others close up, and its star brings the level forward.</summary>
    IEnumerator<Wait> Celebrate(GoalsPopupGoalElement card)
    {
        var first = elements.IndexOf(card);
        for (var i = first; i < elements.Count; i++) elements[i].PrepareMove();
        FlyStar(card);
        card.CompleteHide();
        baseGoalsParent.Rebuild();
        for (var i = first + 1; i < elements.Count; i++) elements[i].MoveToCurrentPos(0.1f + 0.05f * (i - first));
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
