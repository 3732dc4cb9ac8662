using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The card that announces a ready order and lets the player complete it.</summary>
public sealed class OrderReadyPopup : GameplayInfoInterruptiveWindow
{
    const float ButtonWidth = 310, SignSize = 70, StarSize = 76, Margin = 36;

    /// <summary>The seconds that it stays; longer in the first two levels.</summary>
    const int COOLDOWN = 5, COOLDOWN_2_LEVEL = 10;

    /// <summary>The number of items and rewards that fit side by side. The order list shows more.</summary>
    const int MaxThings = 4;

    readonly Goal goal;
    readonly Func<string, bool> completeGoal;
    readonly Label closeTimer = new(Theme.Faint) { Touchable = false };
    readonly Button completeBtn;
    readonly Node star = new("Star", Layout.At(0, 1, StarSize, StarSize).Move(-3, 14)) { new Picture("order star") { Touchable = false } };
    bool shown;

    /// <param name="completeGoal">Completes an order by its id and returns whether that succeeded.</param>
    /// <param name="onClick">What a touch beside the buttons does.</param>
    public OrderReadyPopup(Goal goal, Func<string, bool> completeGoal, Action onClick)
    {
        (this.goal, this.completeGoal) = (goal, completeGoal);
        cooldown = TimeSpan.FromSeconds(FTUEOrderReadySoftReminder.NotCompleted ? COOLDOWN_2_LEVEL : COOLDOWN);
        completeBtn = new(CompleteGoal);
        _ = new Node("Order ready", Layout.Fill())
        {
            new OrderCard(goal.clientImage, [.. goal.goalTarget.Select(BuildWish)]) { IsReady = true },
            new Button(onClick) { Role = ButtonRole.Continue, Interactable = FTUECompleteLevelController.FTUEIsCompleted },
            this,
        };
    }

    /// <summary>Raised when the card has been removed.</summary>
    public event Action? Hidden;

    public string GoalId => goal.id;

    public Node CompleteButton => completeBtn.Node;

    public override void Show()
    {
        shown = true;
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.OrderReadyPopupShown);
        SoundController.PlaySound(Tracks.WindowSlideIn);
    }

    /// <summary>For new players the card doesn't time out, since it teaches them to complete an order.</summary>
    public override void OnAppearance()
    {
        if (FTUECompleteLevelController.FTUEIsCompleted) base.OnAppearance();
        FTUEFirstController.ShowHandOnOrderReadyInterruptiveWindow(completeBtn.Node);
        FTUELvl1SecondOrder.ShowHandOnOrderReadyInterruptiveWindow(completeBtn.Node);
        FTUEOrderReadySoftReminder.SetCurrentFtuePointerReference(completeBtn.Node);
        FTUECompleteLevelController.SetOrdersFtuePointer(completeBtn.Node);
    }

    public override void Hide()
    {
        if (!shown) return;
        shown = false;
        base.Hide();
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.OrderReadyPopupHidden);
        SoundController.PlaySound(Tracks.WindowSlideOut);
    }

    public override void OnHidden()
    {
        base.OnHidden();
        Hidden?.Invoke();
        Node.Destroy();
    }

    protected override void UpdateCountdown(TimeSpan timeLeft) => closeTimer.Text = timeLeft.FormatDynamicFromDoubleIncludeZero();

    protected override void Created()
    {
        base.Created();
        Node.Add(star);
        if (goal.goalTarget.Count + goal.rewardsData.Count < MaxThings) Node.Add(BuildRewards());
        Node.Add(new Node("Complete", Layout.At(1, 0.5f, ButtonWidth, 106).Move(-Margin, -14))
        {
            new ButtonFace(MergeLocalization.Localized("ui_orders_button_complete"), Surfaces.Go),
            completeBtn,
        });
        if (!FTUECompleteLevelController.FTUEIsCompleted) return;
        Node.Add(new Node("Time", Layout.At(1, 1, 120, 50).Move(-78, -8)) { closeTimer });
        Node.Add(Buttons.Close(Layout.At(1, 1, SignSize, SignSize + 4).Move(10, 12), Hide));
    }

    static Node BuildWish(GoalTarget target)
    {
        var wish = new GoalsBarElement();
        wish.SetData(target);
        return wish.Build();
    }

    /// <summary>Builds the rewards shown between the wanted items and the button.</summary>
    Node BuildRewards()
    {
        var (left, right) = (OrderCard.Room(goal.goalTarget.Count).SizeDelta.X, ButtonWidth + Margin);
        return RewardRow.Build(goal, new(new(0, 0.5f), new(1, 0.5f), new(0.5f), new((left - right) / 2, 4), new(-left - right, 112)));
    }

    void CompleteGoal()
    {
        FTUELvl1SecondOrder.End();
        if (completeGoal(goal.id))
        {
            FlyingRewards.Fly(completeBtn.Node, goal.rewardsExp, goal.rewardsData);
            FlyStar();
        }

        Hide();
    }

    /// <summary>The star leaves the card and sinks into the middle of the customers behind it.</summary>
    void FlyStar()
    {
        if (Queue?.Node.Parent is not { } starTargetContainer) return;
        var start = star.WorldCenter;
        starTargetContainer.Add(star);
        star.Layout = Layout.Size(StarSize, StarSize);
        star.WorldPosition = start;
        star.MoveXTo(0, 0.5f).Ease(Ease.InExpo);
        star.MoveYTo(0, 0.5f).Ease(Ease.InOutSine);
        star.ScaleTo(0, 0.6f).Ease(Ease.InBack).OnDone(star.Destroy);
    }
}
