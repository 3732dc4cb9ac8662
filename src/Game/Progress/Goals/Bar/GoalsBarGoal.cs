/*
 * Builds one customer's card, glow sparks and order slot from a goal, and keeps them in step with
 * its progress. The constructor ends in Show, and UpdateValues calls it again for each update
 * until the goal is completed. Leave then shrinks the card away, and later updates are ignored. An
 * order whose targets all have zero amounts gets neither card nor slot, and noTargets keeps
 * updates away from them.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>One customer in the bar. An order without items is counted but not shown.</summary>
sealed class GoalsBarGoal
{
    const float SparkSize = 56;

    readonly Goal goal;
    readonly GoalsBarElement[] targets;
    readonly ReorderSlide settling = new();
    readonly FXGlowSpark[] sparks = [];
    readonly OrderCard? card;
    readonly Node? slot;
    readonly Node body;

    public GoalsBarGoal(Goal goal, Action<GoalsBarGoal> tap)
    {
        this.goal = goal;
        // Also true for an empty target list, since TrueForAll holds when there is nothing to
        // test.
        noTargets = goal.goalTarget.TrueForAll(static target => target is { currentAmount: 0, targetAmount: 0 });
        // One element per target in the same order, because Show pairs the two lists by index.
        targets = noTargets ? [] : [.. goal.goalTarget.Select(static _ => new GoalsBarElement())];
        body = new("Customer", Layout.Fill()) { settling, new Button(() => tap(this)) };
        if (noTargets) return;
        body.Add(card = new(goal.clientImage, [.. targets.Select(static target => target.Build())]));
        sparks = [FXGlowSpark.Build(Layout.At(0, 1, SparkSize, SparkSize).Move(4, 0)), FXGlowSpark.Build(Layout.At(1, 0, SparkSize, SparkSize))];
        slot = new("Order", OrderCard.Room(targets.Length)) { body };
        foreach (var spark in sparks) slot.Add(spark.Node);
        Show(goal);
    }

    public string goalId => goal.id;

    /// <summary>The customer's order.</summary>
    public Goal Goal => goal;

    public bool completed { get; private set; }

    public bool ready { get; private set; }

    public bool noTargets { get; }

    /// <summary>The customer's node; null if the order is not shown.</summary>
    public Node? Slot => slot;

    public void SetFlashSaleIndicationActive(bool isActive)
    {
        foreach (var target in targets) target.SetFlashSalesIndicatorActive(isActive);
    }

    /// <summary>Updates the counts and moves the card to the end of the row.</summary>
    public void UpdateValues(Goal newGoal)
    {
        // Past this check card and slot are set, which Show and Leave rely on.
        if (noTargets || completed) return;
        if (newGoal.Completed)
        {
            Leave();
        }
        else if (newGoal.goalTarget.Count != targets.Length)
        {
            // Show runs through the new targets by the old count, so on a mismatch the card keeps
            // its last values.
            Log.Error($"UI Goals count and data doesn't match! GoalID: {goalId}");
        }
        else
        {
            Show(newGoal);
            slot!.MoveToFront();
        }
    }

    /// <summary>Call it before the customers change places, and <see cref="Follow"/> afterwards.</summary>
    public void Remember() => settling.Remember();

    public void Follow()
    {
        // A completed customer has left the layout and shrinks where it is, so it must not slide
        // with the others.
        if (!completed) settling.Follow();
    }

    /// <summary>Animates in, delayed by its position in the row.</summary>
    public void Arrive(float delay)
    {
        body.Scale = default;
        body.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(delay);
    }

    void Show(Goal newGoal)
    {
        for (var i = 0; i < targets.Length; i++) targets[i].SetData(newGoal.goalTarget[i]);
        card!.IsReady = ready = newGoal.Ready;
        foreach (var spark in sparks)
        {
            if (ready) spark.Show();
            else spark.Hide();
        }
    }

    void Leave()
    {
        (completed, ready) = (true, false);
        foreach (var spark in sparks) spark.Hide();
        // Leaving the layout at once lets the neighbours close up during the 0.3 second shrink;
        // the slot is switched off only after it.
        slot!.IgnoresLayout = true;
        slot.MoveToBack();
        body.ScaleTo(0, 0.3f).Ease(Ease.InBack).OnDone(() => slot.Active = false);
    }
}
