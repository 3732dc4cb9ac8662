using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The list of a level's orders, in which they are completed, and the level after them.</summary>
public sealed partial class GoalsPopup : UIPopup
{
    readonly List<GoalsPopupGoalElement> elements = [];
    Action<ItemData> showInfo = static _ => { };
    Func<string, bool> onGoalCompleted = static _ => false;
    Routine? flyingStarRoutine;
    Level? shownLevel;
    Level? nextLevel;

    /// <summary>Answers whether another level follows.</summary>
    public Func<bool> HasNextLevel { get; private set; } = static () => true;

    public bool IsShown { get; private set; }

    /// <summary>Whether only one order is left, and that one is ready.</summary>
    public bool HaveLastUncompletedGoal => elements.FindAll(static card => !card.Completed) is [{ readyToComplete: true }];

    /// <summary>Whether it comes or goes.</summary>
    public bool AnimationInProgress => presenter.inProgress;

    protected override bool IsShowBlocked => presenter.inProgress || popup.Active;

    protected override bool IsHideBlocked => presenter.inProgress || !popup.Active;

    bool allGoalsCompleted => elements.TrueForAll(static card => card.Completed);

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
        if (popup.Active)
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
        levelCompletionTriggered = false;
        IsShown = popup.Active = true;
        ShowTexts();
        SoundController.PlaySound(Tracks.ID6);
        OpenedPopupTracker.PopupOpened(Node, transparentPopup: false);
        ResortGoals();
        foreach (var card in elements) card.TryShow();
        ShowProgress(0);
        UpdateGoals(null);
        scrollView.Position = new(0, 1);
        presenter.Show(static () => ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.OrdersPopupOpened));
        return true;
    }

    public override bool TryHide()
    {
        if (!base.TryHide()) return false;
        IsShown = false;
        SoundController.PlaySound(Tracks.ID21);
        rvBtnStateCheckTween?.Stop();
        presenter.Hide(() =>
        {
            popup.Active = levelCompletionTriggered = false;
            OpenedPopupTracker.PopupHidden();
            if (nextLevel is not { } level) return;
            nextLevel = null;
            SetLevel(level);
        });
        return true;
    }

    /// <summary>Takes new counts; without any it only shows anew what can be done.</summary>
    public void UpdateGoals(List<Goal>? newGoals)
    {
        foreach (var goal in newGoals ?? []) elements.Find(card => card.currentGoalId == goal.id)?.UpdateGoal(goal);
        if (!IsShown) return;
        ShowCheer();
        UpdateFinishLevelButtons();
    }

    /// <summary>For tutorials, which leave only one card to touch, or none.</summary>
    public void LockGoals(bool lockFirst)
    {
        for (var i = 0; i < elements.Count; i++) elements[i].interactive = i == 0 && !lockFirst;
    }

    public void UnlockGoals() => elements.ForEach(static card => card.interactive = true);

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
        if (presenter.inProgress || !onGoalCompleted(card.currentGoalId)) return false;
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
