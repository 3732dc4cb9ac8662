using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>A board with tutorials, wired as in the main scene, and a player who does what the hand shows.</summary>
public abstract class TutorialFixture() : PlayingFixture(keepsData: true)
{
    protected FTUEManager Tutorials { get; private set; } = null!;

    protected AnalyticsReader Reports { get; } = new();

    protected IEnumerable<object> Steps => Reports.Details.Where(static data => data.ContainsKey("step_id")).Select(static data => data["step_id"]);

    protected LockUIFlags Locked { get; private set; }

    protected GoalsPopup Orders => Scene.View.GetBelow<GoalsPopup>()!;

    GuidingHand Hand => Tutorials.Hand;

    protected void SetUpTutorials()
    {
        Analytics.Connect(Reports);
        Tutorials = new();
        Scene.View.Parent!.Add(new Node("Tutorials", Layout.Fill()) { Tutorials });
        Tutorials.SetupInstance(Scene.board, Scene.mascot, Orders, Lock);
        Tutorials.SetupPriorityWindows();
        var cards = GameplayInterruptiveWindowsController.Build();
        Scene.Orders.Add(cards.Node);
        var news = new OrderReadyDataHandler(cards, Serve, static () => { }, () => Orders.Show());
        Scene.goalsController.onGoalsUpdated += goals =>
        {
            FTUECompleteLevelController.TryCallStepAfterUpdateGoals(Scene.View.GetBelow<GoalsBar>()!.FtuePointer);
            news.CheckForGoals(goals);
        };
        FTUEFirstController.PrepareForFTUEStart();
    }

    /// <summary>Starts as for a new player.</summary>
    /// <param name="openField">Opens another field than the first one.</param>
    protected void Play(Action? openField = null)
    {
        SetUpTutorials();
        (openField ?? OpenSeason)();
        Host.Wait(1);
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.ReadyForFirstFtue);
        Host.Wait(0.5);
    }

    /// <summary>Does what the hand shows, until it has nothing more to show.</summary>
    /// <param name="before">What the player does before each step.</param>
    protected void Follow(Action? before = null)
    {
        for (var steps = 0; Hand.Start is not null; steps++)
        {
            Assert.True(steps < 20, $"The hand never leaves {Hand.Start}.");
            before?.Invoke();
            FollowOnce();
        }
    }

    protected void FollowOnce()
    {
        if (Hand.End is { } end) Host.Drag(Hand.Start!, end);
        else Host.Tap(Hand.Start!);
        Host.Wait(1.5);
    }

    bool Serve(string order)
    {
        var isServed = Scene.goalsController.CompleteGoal(order, givingStars: true);
        if (Orders.CanFinishLevel) Orders.Show();
        return isServed;
    }

    void Lock(LockUIFlags flags)
    {
        Locked = flags;
        InventorySmallWindow.SetBlock(flags.HasFlag(LockUIFlags.InventorySmall));
        Switch(Scene.Orders, LockUIFlags.GoalsSmallWindow);
        Switch(Scene.Information, LockUIFlags.InfoWindow);
        Switch(Orders.Node, LockUIFlags.GoalsPopup);

        void Switch(Node part, LockUIFlags flag) => (part.Get<Group>() ?? part.With(new Group())).Interactable = !flags.HasFlag(flag);
    }
}
