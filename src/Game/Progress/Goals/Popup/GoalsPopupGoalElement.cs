using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>An order in the list: who placed it, what they want and pay, and the button that completes it.</summary>
public sealed class GoalsPopupGoalElement : Component
{
    const float Width = 1050, Height = 276, MaxTargets = 2;

    readonly Goal first;
    readonly Func<GoalsPopupGoalElement, bool> complete;
    readonly List<GoalsPopupGoalTargetElement> targets = [];
    readonly Panel plate = new(Surfaces.Card);
    readonly CustomerFace face;
    readonly ButtonFace completeFace = new("", Surfaces.Idle);
    readonly Button completeButton;
    readonly Group group = new();
    readonly ReorderSlide settling = new();
    readonly Node star = new("Star", Layout.At(0, 1, 76, 76).Move(-3, 14)) { new Picture("order star") { Touchable = false } };
    readonly Node slot = new("Order", Layout.At(0.5f, 1, Width, Height));
    Tween? scaleTween;

    /// <param name="complete">Called by the button; returns whether the order was completed.</param>
    /// <param name="givesStar">Whether the order brings a level forward.</param>
    public GoalsPopupGoalElement(Goal goal, Func<GoalsPopupGoalElement, bool> complete, Action<ItemData> showInfo, bool givesStar)
    {
        (first, this.complete, face, completeButton) = (goal, complete, new(goal.clientImage), new(Complete));
        for (var i = 0; i < Math.Min(goal.goalTarget.Count, MaxTargets); i++) targets.Add(new(showInfo));
        slot.Add(new Node("Card", Layout.Fill()) { settling, group, new ReadingOrder(), this });
        star.Active = givesStar;
        UpdateGoal(goal);
    }

    public string currentGoalId => first.id;

    public bool readyToComplete { get; private set; }

    /// <summary>The card's sort key in the list.</summary>
    public int Weight { get; private set; }

    public bool Completed { get; private set; }

    /// <summary>The world position from which the order's star flies.</summary>
    public Vector2 StarPos => star.WorldCenter;

    public Node FtueCompletePointer => completeButton.Node;

    /// <summary>The card's slot in the list. The card itself may still be animating towards it.</summary>
    internal Node Slot => slot;

    /// <summary>Whether the card accepts input.</summary>
    public bool interactive
    {
        set => group.BlocksInput = group.Interactable = value;
    }

    /// <summary>Updates the item counts.</summary>
    public void UpdateGoal(Goal newGoal)
    {
        (Completed, Weight, readyToComplete) = (newGoal.Completed, newGoal.Weight, newGoal.Ready);
        for (var i = 0; i < targets.Count; i++) targets[i].SetData(newGoal.goalTarget[i]);
        face.IsHappy = completeButton.Interactable = readyToComplete;
        plate.Style = readyToComplete ? Surfaces.ReadyCard : Surfaces.Card;
        completeFace.Surface = readyToComplete ? Surfaces.Go : Surfaces.Idle;
    }

    public void TryShow()
    {
        scaleTween?.Stop();
        Node.Scale = Vector2.One;
        slot.IgnoresLayout = false;
        slot.Active = !Completed;
    }

    /// <summary>Shrinks the card away and frees its slot at once.</summary>
    public void CompleteHide()
    {
        scaleTween?.Stop();
        slot.IgnoresLayout = true;
        scaleTween = Node.ScaleTo(0, 0.3f).Ease(Ease.InBack).OnDone(() => slot.Active = false);
    }

    /// <summary>Call it before the list changes, and <see cref="MoveToCurrentPos"/> afterwards.</summary>
    public void PrepareMove() => settling.Remember();

    public void MoveToCurrentPos(float delay) => settling.Follow(delay);

    protected override void Created()
    {
        completeFace.LocalizedText = MergeLocalization.Localized("ui_orders_button_complete");
        var wishes = new Node("Wishes", Layout.At(0, 0.5f, 330, 200).Move(238, 3)) { new Row { Spacing = 22, Align = new(0, 0.5f) } };
        foreach (var target in targets) wishes.Add(target.Build());
        Node.Add(plate);
        Node.Add(new Node("Customer", Layout.At(0, 0.5f, 184, 184).Move(32, 5)) { face });
        Node.Add(wishes);
        Node.Add(RewardRow.Build(first, Layout.At(1, 1, 430, 118).Move(-22, -20)));
        Node.Add(new Node("Complete", Layout.At(1, 0, 360, 106).Move(-56, 28)) { completeFace, completeButton });
        Node.Add(star);
    }

    /// <summary>Marked as complete before the callback, so that a second tap does nothing.</summary>
    void Complete()
    {
        if (Completed) return;
        Completed = true;
        Completed = complete(this);
        if (Completed) FlyingRewards.Fly(completeButton.Node, first.rewardsExp, first.rewardsData);
    }
}
