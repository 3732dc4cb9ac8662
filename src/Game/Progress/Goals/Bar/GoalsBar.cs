using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>
/// The customers above the board, sorted by progress. A tap completes a ready order, or otherwise opens the list of all orders.
/// </summary>
public sealed class GoalsBar : Component
{
    /// <summary>Padding inside the mask for the cards' glow.</summary>
    const float Room = 30;

    /// <summary>On the right the cards are cut off sooner, before they reach the rewards box.</summary>
    const float Overhang = 14;

    const float ArrowHeight = OrderCard.Height + 16;

    readonly List<GoalsBarGoal> uiGoals = [];
    readonly Node content = new("Content", Layout.Left(0)) { new Row { Spacing = 16, Padding = new(Room, 0) }, new Fit(height: false) };
    readonly ScrollView scrollRect;
    readonly Label allClearText = new(Theme.OnColor(Theme.Heading.Size, Surfaces.Go)) { Touchable = false };
    readonly Label timerText = new(Theme.Body) { Touchable = false };
    readonly Node allClear;
    readonly Node timer;
    Action showGoalsPopup = static () => { };
    Func<string, bool> completeGoal = static _ => false;
    Func<bool> hasNextLevel = static () => true;

    public GoalsBar()
    {
        scrollRect = new(content) { IsHorizontal = true, IsVertical = false };
        allClear = new("All clear", Layout.Fill(0, 24, 20, 24))
        {
            new Node("Glow", Layout.Fill(-40)) { new Picture("glow") { Touchable = false }, IdleMotion.Breathe(0.02f, 0.06f, 0.8f) },
            new Node("Plate", Layout.Fill()) { new Panel(Surfaces.Go) },
            new Node("Sign", Layout.At(0, 0.5f, 120, 120).Move(50, 6)) { new Picture("🎉") { Touchable = false } },
            new Node("Text", Layout.Fill(190, 10, 60, 24)) { allClearText },
            new Button(OpenList),
        };
        timer = new("Next orders", Layout.Fill(0, 40, 20, 40))
        {
            new Panel(Surfaces.Card),
            new Node("Time", Layout.Fill(40, 10, 40, 20)) { new AnimatedTimerView(timerText) },
            new Button(OpenList),
        };
        allClear.Active = timer.Active = false;
    }

    /// <summary>The first customer who can be served.</summary>
    public Node? FtuePointer => uiGoals.Find(static customer => customer.ready)?.Slot;

    /// <summary>The customer at the head of the row, or else the sign that stands in for them all.</summary>
    public Node FirstCustomer => content.Children.FirstOrDefault(static order => order.Active) ?? (timer.Active ? timer : allClear);

    /// <param name="completeGoal">Completes an order by its id and returns whether that succeeded.</param>
    public void Init(Action showGoalsPopup, Func<string, bool> completeGoal, Func<bool> hasNextLevel) =>
        (this.showGoalsPopup, this.completeGoal, this.hasNextLevel) = (showGoalsPopup, completeGoal, hasNextLevel);

    /// <summary>Replaces the orders.</summary>
    public void SetupGoals(IEnumerable<Goal> goals)
    {
        content.Clear();
        uiGoals.Clear();
        foreach (var goal in goals)
        {
            if (goal.Completed) continue;
            var customer = new GoalsBarGoal(goal, OnCustomerTapped);
            uiGoals.Add(customer);
            if (customer.Slot is null) continue;
            content.Add(customer.Slot);
            customer.Arrive(0.1f * uiGoals.Count);
        }

        content.Rebuild();
    }

    /// <param name="isOldSeason">Whether the season is completed, so that its orders renew daily and end no level.</param>
    public void UpdateGoals(List<Goal> goalsToUpdate, bool isOldSeason)
    {
        foreach (var customer in uiGoals) customer.Remember();
        foreach (var goal in goalsToUpdate) uiGoals.Find(customer => customer.goalId == goal.id)?.UpdateValues(goal);
        content.Rebuild();
        foreach (var customer in uiGoals) customer.Follow();

        var isAllDone = uiGoals.TrueForAll(static customer => customer.completed);
        allClear.Active = isAllDone && !isOldSeason;
        timer.Active = isAllDone && isOldSeason;
        if (allClear.Active) allClearText.LocalizedText = AllClearText;
        if (uiGoals.Exists(static customer => customer.ready)) scrollRect.ScrollTo(default, 0.2f);
    }

    /// <summary>Marks what the flash sale offers.</summary>
    public void SetFlashSaleIndicationActive(bool isActive)
    {
        foreach (var customer in uiGoals) customer.SetFlashSaleIndicationActive(isActive);
    }

    /// <summary>Shows the time until a completed season's next orders.</summary>
    public void UpdateTime(TimeSpan left) =>
        timerText.Text = MergeLocalization.GetLocalization("ui_challenges_timer_refresh", left.FormatDynamicFromDoubleIncludeZero());

    public void HideTimerForChallenges() => timer.Active = false;

    protected override void Created()
    {
        // The room for the glow takes no touches, since the event widgets reach into it.
        var viewport = new Node("Viewport", Layout.Fill(0, Room, 0, Room)) { scrollRect, content };
        Node.Add(new Node("Customers", Layout.Fill(-Room, -Room, -Overhang, -Room)) { new Mask(), viewport });
        Node.Add(new Node("Scroll arrows", new(new(0, 0.5f), new(1, 0.5f), new(0.5f), new((Overhang - Room) / 2, 0), new(Room + Overhang, ArrowHeight)))
        {
            new ScrollArrows(scrollRect),
        });
        Node.Add(allClear);
        Node.Add(timer);
    }

    LocalizedText AllClearText => hasNextLevel()
        ? MergeLocalization.Localized("ui_orders_button_finish_level", GameState.CurrentLevel?.levelNum)
        : MergeLocalization.Localized("ui_seasons_card_future");

    void OnCustomerTapped(GoalsBarGoal customer)
    {
        if (!customer.ready || FTUEFirstController.IsGoalsPopupWanted()) OpenList();
        else if (completeGoal(customer.goalId)) PlayCompletionEffect(customer);
    }

    void OpenList()
    {
        if (FTUEFirstController.FTUEIsCompleted && FTUECompleteLevelController.FTUEIsCompleted)
        {
            EventUiFirstUsedOutsideFtue.Send(EventUiFirstUsedOutsideFtue.UiId.orders_button);
        }

        showGoalsPopup();
    }

    void PlayCompletionEffect(GoalsBarGoal customer)
    {
        var sparks = new Particles(Effects.Merge("#8FD158"));
        var thanks = new Node("Thanks", Layout.Size(200, 100)) { sparks };
        Node.Add(thanks);
        thanks.WorldPosition = customer.Slot!.WorldCenter;
        sparks.Play();
        Motions.After(2, thanks.Destroy).Of(thanks);
        FlyingRewards.Fly(thanks, customer.Goal.rewardsExp, customer.Goal.rewardsData);
    }
}
