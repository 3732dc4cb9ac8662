using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>A vertical list of order cards. When all orders are completed, it shows the hedgehog and the customers cheering.</summary>
public sealed class OrderList : Component
{
    readonly List<GoalsPopupGoalElement> cards = [];
    readonly Node content = new("Orders", Layout.Top(0)) { new Column { Spacing = 26, Padding = new(0, 18) }, new Fit(width: false) };
    readonly Node guests = new("Guests", Layout.Top(190)) { new Row { Spacing = 24 } };
    readonly Hedgehog hedgehog = Hedgehog.Cheerful(Layout.At(0.5f, 0, 420, 420));
    readonly Node cheer;
    readonly ScrollView scrollView;

    public OrderList()
    {
        scrollView = new(content);
        cheer = new("All served", Layout.Size(1000, 660).Move(0, -80)) { guests, hedgehog.Node };
        cheer.Active = false;
    }

    public IReadOnlyList<GoalsPopupGoalElement> Cards => cards;

    /// <summary>Whether all orders are completed.</summary>
    public bool IsDone => cards.TrueForAll(static card => card.Completed);

    /// <summary>Replaces the orders.</summary>
    /// <param name="complete">Called by a card's button; returns whether the order was completed.</param>
    public void SetGoals(IReadOnlyList<Goal> goals, Func<GoalsPopupGoalElement, bool> complete, Action<ItemData> showInfo, bool givesStars)
    {
        cards.Clear();
        content.Clear();
        guests.Clear();
        foreach (var goal in goals)
        {
            var card = new GoalsPopupGoalElement(goal, complete, showInfo, givesStars);
            cards.Add(card);
            content.Add(card.Slot);
            guests.Add(new Node("Guest", Layout.Size(184, 184)) { new CustomerFace(goal.clientImage) { IsHappy = true } });
        }
    }

    /// <summary>Updates the item counts.</summary>
    public void UpdateGoals(List<Goal> newGoals)
    {
        foreach (var goal in newGoals) cards.Find(card => card.currentGoalId == goal.id)?.UpdateGoal(goal);
    }

    /// <summary>Shows the open orders, sorted by progress, and scrolls to the top.</summary>
    public void Show()
    {
        var sorted = cards.OrderByDescending(static card => card.Weight).ToArray();
        cards.Clear();
        cards.AddRange(sorted);
        foreach (var card in sorted)
        {
            card.Slot.MoveToFront();
            card.TryShow();
        }

        scrollView.Position = new(0, 1);
        ShowCheer();
    }

    public void ShowCheer()
    {
        if (cheer.Active == IsDone) return;
        cheer.Active = IsDone;
        if (IsDone) cheer.Appear(delay: 0.4f).OnDone(() => hedgehog.Animator.SetTrigger("Happy1"));
    }

    /// <summary>Removes a card and moves up the ones below it.</summary>
    public void Remove(GoalsPopupGoalElement card)
    {
        var first = cards.IndexOf(card);
        for (var i = first; i < cards.Count; i++) cards[i].PrepareMove();
        card.CompleteHide();
        content.Rebuild();
        for (var i = first + 1; i < cards.Count; i++) cards[i].MoveToCurrentPos(0.1f + 0.05f * (i - first));
    }

    protected override void Created()
    {
        Node.Add(new Mask());
        Node.Add(scrollView);
        Node.Add(content);
        Node.Add(cheer);
    }
}
